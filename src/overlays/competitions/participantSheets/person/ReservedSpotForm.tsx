import type { ExternalReferenceRecord } from 'contract';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { GENDERS } from '~/components/players/choices';
import { Button, scale, verticalScale } from '~/components/ui';
import { UpsertReserved } from '../UpsertReserved';
import type { SheetProps } from '../ParticipantSheets';

/** Only the fields that have a value, or null without any. */
function filledFields(values: ExternalReferenceRecord): ExternalReferenceRecord | null {
  const filled = Object.entries({ ...values, name: values.name?.trim() }).filter(([, value]) => value);
  return filled.length ? Object.fromEntries(filled) : null;
}

/** Edits the selected reserved spot, or reserves a new one when no person is selected. Nothing is required. */
export const ReservedSpotForm = observer(({ sheets, competition }: SheetProps) => {
  const spot = sheets.person?.participant;
  const values: ExternalReferenceRecord =
    sheets.typed ??
    (spot
      ? {
          // A competition may be coed, which is no person's gender.
          gender: GENDERS.find(({ value }) => value === competition.gender)?.value,
          age: competition.ageGroup ?? undefined,
          ...spot.externalReference,
        }
      : {});
  /** The same for all attempts to reserve a spot for this person. */
  const [draft, setDraft] = useState({});
  const change = (changed: ExternalReferenceRecord) => {
    if ('name' in changed) setDraft({});
    sheets.typed = { ...(sheets.typed ?? values), ...changed };
  };

  const save = () => {
    const { actions, teamSelected, host } = sheets;
    const about = filledFields(values);
    if (spot) return sheets.submit(() => actions.editSpot(spot, about));
    return sheets.submit(
      () => actions.reserveSpot(about, teamSelected, draft),
      () => {
        sheets.onCloseModal();
        if (competition.isSinglePlayer) host.onShowPendingTab?.();
      },
    );
  };

  return (
    <View style={styles.form}>
      <UpsertReserved
        isShowGender
        isShowAgeGroup
        isShowSkillLevel
        sport={competition.sport}
        name={values.name}
        gender={values.gender}
        ageGroup={values.age}
        skillLevel={values.level}
        onChangeReserveName={(name) => change({ name })}
        onChangeReserveGender={(gender) => change({ gender })}
        onChangeReserveAgeGroup={(age) => change({ age })}
        onChangeReserveSkillLevel={(level) => change({ level })}
      />
      <Button fullWidth label={i18n.s('common:save')} isBusy={sheets.isBusy} onPress={save} />
    </View>
  );
});

const styles = StyleSheet.create({ form: { gap: verticalScale(20), padding: scale(16) } });
