import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import type { SideNumber } from '~/components/competitions/matchRoles';
import { Colors, scale, Text } from '~/components/ui';
import type { ScoreColumn } from './sides';

/** One side's score in one set, bold when it is the higher one. */
export const MatchCardScore = observer(({ score, side }: { score: ScoreColumn; side: SideNumber }) => {
  const pair = score === 'more' ? [null, null] : [score.team1Score, score.team2Score];
  const [own = null, other = null] = side === 1 ? pair : pair.toReversed();
  const isHigher = own !== null && other !== null && own > other;
  return (
    <Text
      size={13}
      weight={isHigher ? 800 : 500}
      color={isHigher ? Colors.BLACK : Colors.DARKGRAY}
      align="right"
      style={styles.score}
    >
      {score === 'more' ? '…' : (own ?? '–')}
    </Text>
  );
});

const styles = StyleSheet.create({
  score: { minWidth: scale(20) },
});
