import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { UpsertGolfInfo } from '~/components/participants';
import { AGE_GROUPS, GENDERS } from '~/components/players/choices';
import { ChoicePill, Text } from '~/components/ui';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';
import type { RequirementsModel } from './RequirementsModel';
import { SportRequirement } from './SportRequirement';

interface Props {
  requirements: RequirementsModel;
  /** Which is to be joined, where it is one. */
  meet?: Meet;
}

/** Asks what a club or a meet has to know of whoever joins. */
export const Requirements = observer(({ requirements, meet }: Props) => (
  <View style={styles.questions}>
    {requirements.asks('sport') && <SportRequirement requirements={requirements} />}
    {requirements.asks('age_group') && (
      <Question text="common:age.prompt">
        {AGE_GROUPS.map(({ value, label }) => (
          <ChoicePill
            key={value}
            label={i18n.s(label)}
            isChosen={value === requirements.ageGroup}
            onPress={() => (requirements.ageGroup = value)}
          />
        ))}
      </Question>
    )}
    {requirements.asks('gender') && (
      <Question text="common:gender.prompt">
        {GENDERS.map(({ value, label, icon }) => (
          <ChoicePill
            key={value}
            icon={icon}
            label={i18n.s(label)}
            isChosen={value === requirements.gender}
            onPress={() => (requirements.gender = value)}
          />
        ))}
      </Question>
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

const Question = ({ text, children }: { text: string; children: ReactNode }) => (
  <View role="radiogroup" aria-label={i18n.s(text)}>
    <Text type="section">{i18n.s(text)}</Text>
    <View style={styles.pills}>{children}</View>
  </View>
);

/** Puts the answers into the person's profile. False, and told, when the server did not take them all. */
export async function saveAnswers(requirements: RequirementsModel): Promise<boolean> {
  const { players, user } = stores.services;
  const { sportLevelId, sportPositionIds, ageGroup, gender } = requirements;
  const replies = await Promise.all([
    sportLevelId !== null && requirements.asks('sport') && user.addUserSports(sportLevelId, sportPositionIds),
    ageGroup !== null && requirements.asks('age_group') && user.updateAgeGroup(ageGroup),
    gender !== null && requirements.asks('gender') && user.updateGender(gender),
  ]);
  const isSaved = replies.every((reply) => !reply || reply.isSuccess);
  if (isSaved) await players.build(stores.states.user.userId!);
  return isSaved;
}

const styles = StyleSheet.create({
  questions: { gap: verticalScale(20) },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(8), marginTop: verticalScale(10) },
});
