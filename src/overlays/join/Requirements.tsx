/*
 * Draws the questions that a RequirementsModel asks for, and saves the answers to the profile. The
 * fields write straight into the observable model, and the observer wrapper redraws them from it,
 * so there is no separate form state. The golf question also needs the meet, and its answers are
 * left to the caller, as saveAnswers does not send them.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { verticalScale } from '~/common/scaling';
import { UpsertGolfInfo } from '~/components/participants';
import { RadioGroup } from '~/components/forms';
import { ageGroupOptions, genderOptions } from '~/components/players/choices';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';
import type { RequirementsModel } from './RequirementsModel';
import { SportRequirement } from './SportRequirement';

interface Props {
  requirements: RequirementsModel;
  /** Set when joining a meet. */
  meet?: Meet;
}

/** The fields that a club or a meet requires for joining. */
export const Requirements = observer(({ requirements, meet }: Props) => (
  <View style={styles.questions}>
    {requirements.asks('sport') && <SportRequirement requirements={requirements} />}
    {requirements.asks('age_group') && (
      <RadioGroup
        label={i18n.s('common:age.prompt')}
        heading="section"
        options={ageGroupOptions()}
        value={requirements.ageGroup}
        onChange={(value) => (requirements.ageGroup = value)}
      />
    )}
    {requirements.asks('gender') && (
      <RadioGroup
        label={i18n.s('common:gender.prompt')}
        heading="section"
        options={genderOptions()}
        value={requirements.gender}
        onChange={(value) => (requirements.gender = value)}
      />
    )}
    {meet && requirements.asks('golf') && (
      <UpsertGolfInfo
        meet={meet}
        canWait={meet.isFull && !meet.userParticipant?.isConfirm}
        teeTime={requirements.slot}
        jersey={requirements.jersey}
        onChangeTeeTime={(slot) => (requirements.slot = slot)}
        onChangeJersey={(jersey) => (requirements.jersey = jersey)}
      />
    )}
  </View>
));

/** Saves the answers to the user's profile. If any request fails, shows an error and resolves to false. */
export async function saveAnswers(requirements: RequirementsModel): Promise<boolean> {
  const { players, user } = stores.services;
  const { sportLevelId, sportPositionIds, ageGroup, gender } = requirements;
  // The requests run side by side. A detail that is not asked for or has no answer yields false in
  // its place and sends nothing. The comparison is with null, so an answer of 0 would still be
  // sent.
  const replies = await Promise.all([
    sportLevelId !== null && requirements.asks('sport') && user.addUserSports(sportLevelId, sportPositionIds),
    ageGroup !== null && requirements.asks('age_group') && user.updateAgeGroup(ageGroup),
    gender !== null && requirements.asks('gender') && user.updateGender(gender),
  ]);
  // A false entry counts as success. If only the sport is asked, the replies are one response and
  // two times false, and the response alone decides; with nothing to send, the result is true.
  const isSaved = replies.every((reply) => !reply || reply.isSuccess);
  // Refreshes the user's own player entry with the saved details. If one of several requests
  // fails, this is skipped and the caller gets false, although the others may have been stored;
  // submitting again sends them all once more.
  if (isSaved) await players.build(stores.states.user.userId!);
  return isSaved;
}

const styles = StyleSheet.create({
  questions: { gap: verticalScale(20) },
});
