import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { matchEntryOf, type SideNumber } from '~/components/competitions/matchRoles';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import { Colors, scale, Text } from '~/components/ui';
import { MatchCardAvailabilityIcon } from './MatchCardAvailabilityIcon';
import { MatchCardScore } from './MatchCardScore';
import { type MatchProps, type ScoreColumn, sideOf, teamName } from './sides';

interface Props extends MatchProps {
  side: SideNumber;
  scores: ScoreColumn[];
  isAhead: boolean;
  hasForfeited: boolean;
  style?: StyleProp<ViewStyle>;
}

/** One side of a list or bracket card: picture, name, a single player's availability, and scores. */
export const MatchCardTeam = observer((props: Props) => {
  const { competition, match, side, scores, hasForfeited, style } = props;
  const { team, isBye } = sideOf(match, side);
  const isAhead = props.isAhead && !hasForfeited;
  const placeholder = i18n.s(`CompetitionMatchesPane:${isBye ? 'bye' : 'tbd'}`);
  const quiet = hasForfeited || isBye ? Colors.RED : Colors.DARKGRAY;
  const look = { size: 13, weight: isAhead ? 800 : 500, color: isAhead ? Colors.BLACK : quiet };
  return (
    <View style={[styles.side, style]}>
      {team ? (
        <View aria-hidden style={hasForfeited && styles.faded}>
          <TeamAvatar competition={competition} team={team} size={18} />
        </View>
      ) : (
        <View style={[styles.disc, isBye && styles.bye]} />
      )}
      <View style={styles.name}>
        <Text {...look} numberOfLines={1} style={styles.shrinks}>
          {teamName(competition, team) || placeholder}
        </Text>
        {hasForfeited && (
          <Text {...look} size={11} numberOfLines={1} style={styles.whole}>
            {`• ${i18n.s('matches:forfeited').toLowerCase()}`}
          </Text>
        )}
        <MatchCardAvailabilityIcon
          status={matchEntryOf(match, competition.getSinglePlayer(team?.id)?.id)?.status}
        />
      </View>
      {scores.map((score, index) => (
        <MatchCardScore key={index} score={score} side={side} />
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  side: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(3),
    minHeight: scale(26),
    paddingHorizontal: scale(9),
  },
  disc: { width: scale(18), height: scale(18), borderRadius: scale(9), backgroundColor: Colors.LIGHTERGRAY },
  bye: { backgroundColor: Colors.LIGHTRED },
  faded: { opacity: 0.7 },
  name: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: scale(4), marginLeft: scale(4) },
  shrinks: { flexShrink: 1 },
  whole: { flexShrink: 0 },
});
