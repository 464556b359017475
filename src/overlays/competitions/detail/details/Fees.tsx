import { CompetitionFeeType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { currencyFormat } from '~/common/utilities';
import { Band } from '~/components/details/Band';
import { Colors, scale, Text } from '~/components/ui';
import stores from '~/stores';
import type { Competition } from '~/stores/competitions';
import { feeRows } from './information';

/** The entry fees. The early-bird column is highlighted until its deadline. */
export const Fees = observer(({ competition }: { competition: Competition }) => {
  const { feeType, community, registrationEarlyBirdDeadline: deadline } = competition;
  const rows = feeRows(competition);
  const isFree = feeType === CompetitionFeeType.Free;
  if (!isFree && !rows.length) return null;
  const isEarly = (deadline ?? 0) > stores.states.app.currentTimestamp;
  const hasEarly = rows.some(({ early }) => early);
  const price = (amount: number | null) => (amount ? currencyFormat(community?.locale ?? '', amount) : '–');
  const earlyCell = [styles.cell, isEarly && styles.current];
  return (
    <Band>
      <Text type="section" role="heading">
        {i18n.s('UpsertCompetitionOverlay:competition_fee')}
      </Text>
      {isFree ? (
        <Text type="body">{i18n.s('common:free')}</Text>
      ) : (
        <>
          {hasEarly && (
            <View style={styles.row}>
              <View style={styles.label} />
              <Text type="note" style={[earlyCell, styles.first]}>
                {i18n.s('UpsertCompetitionOverlay:early_bird')}
              </Text>
              <Text type="note" style={[styles.cell, styles.regular]}>
                {i18n.s('UpsertCompetitionOverlay:regular_fee')}
              </Text>
            </View>
          )}
          {rows.map(({ label, early, regular }, index) => (
            <View key={label} style={styles.row}>
              <Text size={13} weight={500} color={Colors.DARKGRAY} style={styles.label}>
                {i18n.s(label)}
              </Text>
              {hasEarly && (
                <Text
                  size={13}
                  weight={isEarly ? 800 : 500}
                  style={[earlyCell, index === rows.length - 1 && styles.last]}
                >
                  {price(early)}
                </Text>
              )}
              <Text size={13} weight={isEarly && hasEarly ? 600 : 800} style={[styles.cell, styles.regular]}>
                {price(regular)}
              </Text>
            </View>
          ))}
        </>
      )}
    </Band>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  label: { flex: 1, paddingVertical: scale(7) },
  cell: { width: scale(112), paddingVertical: scale(7), paddingRight: scale(12), textAlign: 'right' },
  regular: { width: scale(100), paddingRight: 0 },
  current: { backgroundColor: Colors.PALEYELLOW },
  first: { borderTopLeftRadius: scale(12), borderTopRightRadius: scale(12) },
  last: { borderBottomLeftRadius: scale(12), borderBottomRightRadius: scale(12) },
});
