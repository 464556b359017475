import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { isSideHidden, matchSide } from '~/components/competitions/matchRoles';
import {
  competitionPlayer,
  MatchPlayer,
  type ScoringSide,
  type ScoringSides,
} from '~/components/matches/scoring';
import { Colors, scale, Text, verticalScale } from '~/components/ui';
import type { Competition, CompetitionMatch, CompetitionScore } from '~/stores/competitions';
import { setName } from '../scoreSets/sets';
import { AssignLink, NoPlayersAssigned } from './AssignLink';
import { participantsIn } from './lineUps';
import type { ScoreAssignPlayersModel } from './ScoreAssignPlayersModel';

interface Props {
  model: ScoreAssignPlayersModel;
  competition: Competition;
  match: CompetitionMatch;
  set: CompetitionScore;
  sides: ScoringSides;
}

/** One set's name, and under it the players that each team has chosen for it. */
export const ScoreSetPlayers = observer(({ model, competition, match, set, sides }: Props) => {
  const column = ({ number, name }: ScoringSide, align: 'left' | 'right') => {
    const participants = participantsIn(competition, model.lineUp(set, number));
    const canAssign = model.canAssign(number);
    const isHidden = isSideHidden(competition, matchSide(competition, match, number));
    return (
      <View role="group" aria-label={`${setName(set)}, ${name}`} style={styles.column}>
        <View style={styles.players}>
          {participants.map((participant) => (
            <MatchPlayer
              key={participant.id}
              player={competitionPlayer(competition, match, participant, isHidden)}
              side={align}
            />
          ))}
        </View>
        {canAssign ? (
          <AssignLink
            label={i18n.s(participants.length ? 'common:adjust' : 'matches:assign_players')}
            align={align}
            onPress={() => model.onPressAssign(set, number)}
          />
        ) : (
          participants.length === 0 && <NoPlayersAssigned align={align} />
        )}
      </View>
    );
  };
  return (
    <View>
      <View style={styles.heading}>
        <View style={styles.rule} />
        <Text
          size={13}
          weight={700}
          role="heading"
          color={Colors.DARKGRAY}
          numberOfLines={1}
          style={styles.name}
        >
          {setName(set)}
        </Text>
        <View style={styles.rule} />
      </View>
      <View style={styles.columns}>
        {column(sides[0], 'left')}
        {column(sides[1], 'right')}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    marginTop: verticalScale(12),
    paddingHorizontal: scale(14),
  },
  rule: { flex: 1, height: 1, backgroundColor: Colors.LIGHTERGRAY },
  name: { flexShrink: 1 },
  columns: { flexDirection: 'row' },
  column: { width: '50%' },
  players: { paddingHorizontal: scale(4) },
});
