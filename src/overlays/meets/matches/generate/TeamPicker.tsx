import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { sportLevelOf } from '~/components/participants';
import { Tappable, Text, Tick } from '~/components/ui';
import { namifyTeam } from '~/stores/competitions';
import type { Meet, MeetParticipant } from '~/stores/meets';
import { CountBib } from '../CountBib';
import { NoTeams } from '../NoTeams';
import { PlayerGrid } from '../PlayerGrid';
import { Problem } from '../Problem';
import { withCount } from '../selection';
import { averageLevelName, skillValueOf } from '../skill';
import type { GenerateMeetMatchesModel } from './GenerateMeetMatchesModel';
import { PickerHeading } from './PickerHeading';

/** Members without a level are left out. */
function averageLevel({ sport }: Meet, members: readonly MeetParticipant[]): string {
  const levels = members.flatMap((member) => sportLevelOf(sport, member) ?? []);
  return averageLevelName(
    sport,
    levels.map(({ key }) => skillValueOf(key)),
  );
}

export const TeamPicker = observer(({ model }: { model: GenerateMeetMatchesModel }) => {
  const { meet, teams, selectedTeamIds } = model;
  if (!teams.length) return <NoTeams meet={meet} />;
  return (
    <>
      <PickerHeading
        title={withCount(i18n.s('matches:select_teams'), selectedTeamIds.length)}
        onSelectAll={model.toggleAll}
      />
      {teams.length < 2 && <Problem text={i18n.s('MeetMatches:not_enough_teams')} />}
      {teams.map(({ teamId, participants }) => {
        const isChosen = selectedTeamIds.includes(teamId);
        return (
          <Tappable
            key={teamId}
            role="checkbox"
            aria-checked={isChosen}
            onPress={() => model.toggleTeam(teamId)}
            style={[styles.card, isChosen && styles.chosen]}
          >
            <View style={styles.head}>
              <CountBib teamId={teamId} count={participants.length} />
              <View style={styles.level}>
                <Text
                  size={10.5}
                  weight={700}
                  uppercase
                  color={Colors.DARKGRAY}
                >{`${namifyTeam(teamId)} · ${i18n.s('matches:avg_skill_level')}`}</Text>
                <Text size={14} weight={700}>
                  {averageLevel(meet, participants)}
                </Text>
              </View>
              {isChosen && <Tick />}
            </View>
            <PlayerGrid meet={meet} players={participants} size={44} showLevel />
          </Tappable>
        );
      })}
    </>
  );
});

const styles = StyleSheet.create({
  card: {
    gap: scale(4),
    padding: scale(10),
    borderWidth: 2,
    borderRadius: scale(16),
    borderColor: Colors.WHITE,
    backgroundColor: Colors.WHITE,
  },
  chosen: { borderColor: Colors.BLUE, backgroundColor: '#E9EEFF' },
  head: { flexDirection: 'row', alignItems: 'center', gap: scale(8) },
  level: { flex: 1 },
});
