/*
 * Renders the two faces of one bottom sheet, driven by the availability state in the page's model.
 * Without a form it shows a participant with the answer buttons; once the edit link has created a
 * form, it shows the fields of the reserved spot with a save button. Both faces close through the
 * same model, and its checks keep a late response from closing a sheet that has moved on.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { CompetitionParticipantAvatar } from '~/components/competitions/CompetitionParticipantAvatar';
import { matchEntryOf } from '~/components/competitions/matchRoles';
import { FormScroll } from '~/components/forms';
import { openPlayer } from '~/components/players/openPlayer';
import { BottomPopup, Colors, FieldError, LinkButton, scale, Text } from '~/components/ui';
import type { Competition, CompetitionParticipant } from '~/stores/competitions';
import { UpsertReserved } from '../../participantSheets/UpsertReserved';
import type { MatchViewProps } from '../CompetitionMatchDetailModel';
import { AvailabilityButtons } from './AvailabilityButtons';
import type { ReservedSpotForm } from './ReservedSpotForm';

/** An admin sets another participant's availability here, or edits a reserved spot. */
export const CompetitionMatchAvailabilitySettingModal = observer((props: MatchViewProps) => {
  // Taking close out of the model is fine because it is an arrow function and keeps its own
  // receiver.
  const { isVisible, participant, form, close } = props.model.availability;
  // True only until the sheet is first opened. Closing leaves the participant set, so the popup
  // stays mounted with visible false and can animate out.
  if (!participant) return null;
  // Opening the sheet resets the form to null, so it starts with the answers even if a form was
  // shown last time.
  if (!form)
    return (
      <BottomPopup
        visible={isVisible}
        dismissible
        title={i18n.s('matches:set_availability')}
        onClose={close}
        content={<AvailabilitySettingContent {...props} participant={participant} />}
      />
    );
  // Saving is blocked while the form is invalid or a save is still running, which prevents a
  // second request from a double tap.
  return (
    <BottomPopup
      visible={isVisible}
      title={i18n.s('MeetParticipantRolesActionSheet:edit_reserve_spot')}
      headerCta={{
        text: i18n.s('common:save'),
        disabled: !form.isValid || form.save.isBusy,
        // The result needs no handling here: on success the form's callback closes the sheet, and
        // on failure the form fills its error, shown below the fields.
        action: () => void form.save.run(),
      }}
      onClose={close}
      content={<EditReservedContent competition={props.competition} form={form} />}
    />
  );
});

const AvailabilitySettingContent = observer(
  (props: MatchViewProps & { participant: CompetitionParticipant }) => {
    const { model, competition, match, participant } = props;
    const { availability } = model;
    const { referenceId } = participant;
    // The map is keyed by participant id and may have no entry. The team's name is shown only in
    // team play.
    const team = competition.participantTeamMemberMap.get(participant.id)?.team;
    // The answer callback keeps the participant it was drawn for. If Ida's answer arrives after
    // Omar's sheet has opened, closeAfterAnswer gets Ida, finds Omar and leaves the sheet open.
    return (
      <View style={styles.content}>
        <View style={styles.person}>
          <CompetitionParticipantAvatar participant={participant} size={48} />
          <View style={styles.words}>
            <Text type="item">{participant.name || i18n.s('MeetDetailParticipantsComponent:no_name')}</Text>
            {team && !competition.isSinglePlayer && <Text type="note">{team.name}</Text>}
          </View>
          {referenceId !== null && (
            <LinkButton
              label={i18n.s('common:view_profile')}
              onPress={() => {
                // Closes the sheet before the profile opens, so that it does not remain open on
                // the match page behind it.
                availability.close();
                openPlayer(referenceId);
              }}
            />
          )}
          {!participant.isUser && (
            <LinkButton
              label={i18n.s('common:edit')}
              onPress={() => availability.editReservedSpot(competition)}
            />
          )}
        </View>
        <View style={styles.panel}>
          <AvailabilityButtons
            match={match}
            participant={participant}
            current={matchEntryOf(match, participant.id)?.status}
            onSaved={() => availability.closeAfterAnswer(participant)}
          />
        </View>
      </View>
    );
  },
);

/**
 * The inputs write straight into the form's observable fields, so validity and the save button
 * follow as the user types. Spreading form.fields tells UpsertReserved which inputs to show.
 */
const EditReservedContent = observer(
  ({ competition, form }: { competition: Competition; form: ReservedSpotForm }) => (
    <FormScroll contentContainerStyle={styles.content}>
      <UpsertReserved
        {...form.fields}
        sport={competition.sport}
        name={form.name}
        gender={form.gender}
        ageGroup={form.ageGroup}
        skillLevel={form.skillLevel}
        onChangeReserveName={(name) => (form.name = name)}
        onChangeReserveGender={(gender) => (form.gender = gender)}
        onChangeReserveAgeGroup={(ageGroup) => (form.ageGroup = ageGroup)}
        onChangeReserveSkillLevel={(level) => (form.skillLevel = level)}
      />
      <FieldError error={form.error ?? undefined} />
    </FormScroll>
  ),
);

const styles = StyleSheet.create({
  content: { gap: scale(16), padding: scale(16) },
  person: { flexDirection: 'row', alignItems: 'center', gap: scale(12) },
  words: { flex: 1 },
  panel: { padding: scale(10), borderRadius: scale(16), backgroundColor: Colors.LIGHTBLUE },
});
