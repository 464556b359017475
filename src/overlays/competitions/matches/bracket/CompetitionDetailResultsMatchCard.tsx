import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { Colors, scale, Touchable } from '~/components/ui';
import { MatchCardTeam } from '../card/MatchCardTeam';
import { bracketColumns, hasWon, type MatchProps, sideOf, SIDES } from '../card/sides';
import { isUserMade } from '../extraMatches';
import { openMatch } from '../links';

/** The compact card of a bracket cell, with the winner's row in green. */
export const CompetitionDetailResultsMatchCard = observer(
  ({ disabled, ...props }: MatchProps & { disabled: boolean }) => {
    const { competition, match } = props;
    const scores = bracketColumns(match);
    const isOpenable = isUserMade(match) || (!disabled && Boolean(match.team1Id && match.team2Id));
    return (
      <Touchable
        disabled={!isOpenable}
        onPress={() => openMatch(competition, match.id)}
        style={[styles.card, match.isInProgress && !match.isCompleted && styles.playing]}
      >
        {SIDES.map((side) => (
          <MatchCardTeam
            key={side}
            {...props}
            side={side}
            scores={scores}
            isAhead={hasWon(match, side)}
            hasForfeited={sideOf(match, side).hasForfeited}
            style={[styles.side, side === 2 && styles.lower, hasWon(match, side) && styles.winner]}
          />
        ))}
      </Touchable>
    );
  },
);

const styles = StyleSheet.create({
  card: {
    flex: 1,
    overflow: 'hidden',
    borderWidth: 1,
    borderRadius: scale(10),
    borderColor: Colors.LIGHTGRAY,
    backgroundColor: Colors.WHITE,
  },
  playing: { borderWidth: 2, borderColor: Colors.YELLOW },
  side: { flex: 1 },
  lower: { borderTopWidth: 1, borderTopColor: Colors.WHITEGRAY },
  winner: { backgroundColor: Colors.PALEGREEN },
});
