/*
 * Edits the fee type of a competition and up to four amounts, all held in `panes.fees`. The
 * component decides little itself: `fees.isShown` says which groups and fields appear,
 * `fees.amounts` holds the numbers and `fees.invalid` the names of the fields whose input is not
 * valid. A change of type goes through `fees.setType`, while the amount fields write to the map
 * and the set directly.
 */
import { CompetitionFeeType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { AmountField } from '~/components/forms';
import { BaseStyles, scale, Text } from '~/components/ui';
import { Segments } from '../../formControls';
import type { FeeField, FeeValues } from './FeeValues';
import type { PaneValues } from './PaneValues';

export const UpsertCompetitionRegistrationFeeComponent = observer(
  ({ panes: { fees, draft } }: { panes: PaneValues }) => {
    // One text serves as the visible heading and as the accessible name of the group. The labels
    // inside repeat those of the regular pair, so the group name is what tells the two pairs apart
    // for a screen reader.
    const freeAgent = i18n.s('CompetitionDetailParticipantsComponent:free_agent');
    return (
      <>
        <Segments
          label={i18n.s('UpsertCompetitionOverlay:registration_fee')}
          options={[
            {
              value: CompetitionFeeType.PerParticipant,
              label: i18n.s(`UpsertCompetitionOverlay:${draft.isSinglePlayer ? 'per_player' : 'per_team'}`),
            },
            { value: CompetitionFeeType.Free, label: i18n.s('common:free') },
          ]}
          value={fees.feeType}
          onChange={(type) => fees.setType(type)}
        />
        {fees.isShown('feeAmount') && (
          <View style={styles.pair}>
            <Amount
              fees={fees}
              field="feeEarlyBirdAmount"
              label={i18n.s('UpsertCompetitionOverlay:early_bird_fee')}
            />
            <Amount fees={fees} field="feeAmount" label={i18n.s('UpsertCompetitionOverlay:regular_fee')} />
          </View>
        )}
        {fees.isShown('feeFreeAgentAmount') && (
          <>
            <Text type="groupLabel" role="heading">
              {freeAgent}
            </Text>
            <View role="group" aria-label={freeAgent} style={styles.pair}>
              <Amount
                fees={fees}
                field="feeFreeAgentEarlyBirdAmount"
                label={i18n.s('UpsertCompetitionOverlay:early_bird_fee')}
              />
              <Amount
                fees={fees}
                field="feeFreeAgentAmount"
                label={i18n.s('UpsertCompetitionOverlay:regular_fee')}
              />
            </View>
          </>
        )}
      </>
    );
  },
);

/**
 * Each field checks `isShown` again for itself, so an early-bird amount can be absent while the
 * regular one beside it stays. Validity is recorded as soon as it changes, but its message waits
 * for `showErrors`. A field without an entry in the map gets null as its value.
 */
const Amount = observer(({ fees, field, label }: { fees: FeeValues; field: FeeField; label: string }) =>
  fees.isShown(field) ? (
    <View style={BaseStyles.flex1}>
      <AmountField
        label={label}
        locale={fees.draft.community?.locale ?? ''}
        value={fees.amounts.get(field) ?? null}
        error={fees.showErrors && fees.invalid.has(field) ? i18n.s('kit:invalid_amount') : undefined}
        onChange={(amount) => fees.amounts.set(field, amount)}
        onValidityChange={(isValid) => (isValid ? fees.invalid.delete(field) : fees.invalid.add(field))}
      />
    </View>
  ) : null,
);

const styles = StyleSheet.create({
  pair: { flexDirection: 'row', gap: scale(12) },
});
