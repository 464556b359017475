/*
 * Draws one set as a pressable row: a column for each side and the name of the set between them.
 * The caller decides which side stands left or right, and each column picks its own score by the
 * number of its side, so swapped sides still show the right figures. A column shows the score if
 * there is one, a bar if the set has neither score nor line-up, and below that the players
 * assigned to its side.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { CompetitionParticipantAvatar } from '~/components/competitions/CompetitionParticipantAvatar';
import { isSideHidden, type MatchSide } from '~/components/competitions/matchRoles';
import { Colors, scale, Text, Touchable } from '~/components/ui';
import type { Competition, CompetitionScore } from '~/stores/competitions';
import { lineUpOf } from '../../lineUp/lineUps';
import { hasScore } from '../../matches/card/sides';
import { setName } from '../../scoreSets/sets';
import { HiddenAvatar } from '../../participants/cards/HiddenAvatar';

interface Props {
  competition: Competition;
  set: CompetitionScore;
  /** Left and right. */
  sides: readonly [MatchSide, MatchSide];
  /** What a press is for, below the set's name. */
  hint?: string;
  /**
   * Left out when a press should do nothing.
   */
  onPress?: () => void;
}

/** One set: each side's score and line-up, with the set's name between them. */
export const ScoreItem = observer(({ competition, set, sides, hint, onPress }: Props) => (
  <Touchable onPress={onPress} style={styles.row}>
    <SetColumn competition={competition} set={set} side={sides[0]} position="left" />
    <View style={[styles.name, hint !== undefined && styles.wideName]}>
      <Text type="note" weight={600} align="center" numberOfLines={3}>
        {setName(set)}
      </Text>
      {hint !== undefined && (
        <Text size={12} weight={700} align="center" color={Colors.BLUE}>
          {hint}
        </Text>
      )}
    </View>
    <SetColumn competition={competition} set={set} side={sides[1]} position="right" />
  </Touchable>
));

/**
 * `side` selects the data and `position` only the alignment. They are separate because side 2 can
 * stand on the left.
 */
interface ColumnProps extends Pick<Props, 'competition' | 'set'> {
  side: MatchSide;
  position: 'left' | 'right';
}

const SetColumn = observer(({ competition, set, side, position }: ColumnProps) => {
  // Missing points count as 0, but are displayed only once `hasScore` finds a score in the set.
  const scores = [set.team1Score ?? 0, set.team2Score ?? 0];
  // Puts the column's own score first. At 11 to 5, side 1 gets own 11 and other 5, and side 2 gets
  // own 5 and other 11. The defaults satisfy the type checker, as both entries exist.
  const [own = 0, other = 0] = side.number === 1 ? scores : scores.toReversed();
  const isRight = position === 'right';
  // For a hidden side the number of assigned players stays visible, but their pictures and names
  // are replaced.
  const isHidden = isSideHidden(competition, side);
  // The lower score is grey, so at 11 to 5 the 5 is grey, and in a tie both are black. Scores of
  // 100 and more get a smaller font to fit the column. The bar depends on the participants of the
  // whole set: as soon as one side has a line-up, neither column shows it.
  return (
    <View style={[styles.column, isRight && styles.rightColumn, hasScore(set) && styles.scored]}>
      {hasScore(set) ? (
        <Text
          size={own > 99 ? 30 : 40}
          weight={900}
          align={position}
          color={own < other ? Colors.MEDIUMGRAY : Colors.BLACK}
        >
          {own}
        </Text>
      ) : (
        set.participants.length === 0 && <View style={styles.bar} />
      )}
      <View style={styles.players}>
        {lineUpOf(competition, set, side.number).map((participant) => (
          <View key={participant.id} style={[styles.player, isRight && styles.mirrored]}>
            {isHidden ? (
              <HiddenAvatar size={20} />
            ) : (
              <>
                <CompetitionParticipantAvatar participant={participant} size={20} />
                <Text size={10} align={position} numberOfLines={1} style={styles.playerName}>
                  {participant.name}
                </Text>
              </>
            )}
          </View>
        ))}
      </View>
    </View>
  );
});

/**
 * The name column doubles from 60 to 120 when a hint has to fit below the name. The score columns
 * share the remaining width equally.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: scale(60),
    paddingHorizontal: scale(12),
    paddingVertical: scale(3),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  name: { width: scale(60), paddingHorizontal: scale(2) },
  wideName: { width: scale(120) },
  column: { flex: 1 },
  rightColumn: { alignItems: 'flex-end' },
  // At one height, also when only one side has a line-up.
  scored: { alignSelf: 'flex-start' },
  mirrored: { flexDirection: 'row-reverse' },
  bar: {
    width: scale(20),
    height: scale(5),
    marginHorizontal: scale(16),
    backgroundColor: Colors.MEDIUMGRAY,
  },
  players: { maxWidth: '100%', gap: scale(3), paddingVertical: scale(3) },
  player: { flexDirection: 'row', alignItems: 'center', gap: scale(4) },
  playerName: { flexShrink: 1 },
});
