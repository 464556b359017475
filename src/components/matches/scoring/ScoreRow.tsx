/*
 * Draws two score boxes from one ScoreSet and writes each edit back to it through addPoints or
 * setPoints. Because it is an observer, a change to the set's points, swap flag or unsaved flag
 * renders the row again. Props that both boxes share travel untouched in rest, while the points
 * and handlers are worked out for each side.
 */
import type { Sport } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, FailedLine, IconButton, scale, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { ScoreSet } from '~/stores/competitions/scores/ScoreEntry';
import type { ScoringSides } from './players/sides';
import { addPoints, setPoints } from './points';
import { UpsertScoreScoreBox } from './UpsertScoreScoreBox';

interface Props {
  /** Left and right, already swapped where the set says so. */
  sides: ScoringSides;
  /** Placeholders show while there is none. */
  score: ScoreSet | undefined;
  sport: Sport | undefined;
  canEdit: boolean;
  isCompleted: boolean;
  plusAt?: 'top' | 'bottom';
  /** Larger boxes without names or swap button, for a page that shows those itself. */
  isBare?: boolean;
}

/** Both score boxes of a set, with the button that swaps them on this screen. Every change is saved. */
export const ScoreRow = observer(({ sides, score, ...rest }: Props) => {
  // The score field follows the team's number, not its place on screen, so swapped sides still
  // write to the right team. If the left side has number 2, box(0) shows and edits team2Score and
  // compares it with team1Score.
  const box = (own: 0 | 1) => {
    const { number, name, bib } = sides[own];
    const [field, other] =
      number === 1 ? (['team1Score', 'team2Score'] as const) : (['team2Score', 'team1Score'] as const);
    // Without a score both sides count as 0. The comparison for isAhead is strict, so neither box
    // is marked on a tie.
    const points = score?.[field] ?? 0;
    return (
      <UpsertScoreScoreBox
        {...rest}
        name={name}
        bib={bib}
        points={points}
        isAhead={points > (score?.[other] ?? 0)}
        isLoading={!score}
        onStep={(delta) => score && addPoints(score, field, delta)}
        onEnter={(entered) => score && setPoints(score, field, entered)}
      />
    );
  };
  // The swap flips a flag on the set and leaves both scores alone; the sides prop has to reflect
  // the new order.
  return (
    <>
      <View style={[styles.row, rest.isBare && styles.spaced]}>
        {box(0)}
        {!rest.isBare && (
          <IconButton
            icon="ico-swap"
            size={18}
            color={Colors.BLUE}
            label={i18n.s('matches:swap_sides')}
            onPress={() => score && (score.isSwapTeam = !score.isSwapTeam)}
            style={styles.swap}
          />
        )}
        {box(1)}
      </View>
      {score?.isUnsaved && (
        <FailedLine
          text={i18n.s('matches:score_unsaved')}
          onRetry={() => void stores.services.competitions.score.deliver([score])}
        />
      )}
    </>
  );
});

/**
 * Negative side margins let the swap button overlap both boxes, and its zIndex keeps it above
 * them.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: scale(14),
    paddingVertical: verticalScale(10),
  },
  spaced: { gap: scale(10) },
  swap: {
    zIndex: 2,
    width: 44,
    height: 44,
    marginTop: verticalScale(22),
    marginHorizontal: scale(-9),
    borderRadius: 22,
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(2)}px ${scale(10)}px rgba(10, 32, 120, 0.14)`,
  },
});
