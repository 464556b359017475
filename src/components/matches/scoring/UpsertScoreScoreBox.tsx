/*
 * Shows one side's points on a board whose upper and lower halves are step buttons, with the
 * number between them as a third button for typing a value. Steps leave through onStep as a delta
 * and typed values through onEnter as a total, so the box keeps no score of its own. While
 * loading, a skeleton of the same board takes its place.
 */
import type { Sport } from 'contract';
import { StyleSheet, View } from 'react-native';
import { TeamBib } from '~/components/participants/TeamBib';
import { Announcement, Colors, scale, Skeleton, Text, Touchable, verticalScale } from '~/components/ui';
import { promptForPoints } from './points';
import { StepButton } from './StepButton';

interface Props {
  name: string;
  /** The key of a meet team, for its bib. */
  bib?: string | null;
  /**
   * The total to display; the parent must pass the new value after a step or entry, or the board
   * stays as it was.
   */
  points: number;
  sport: Sport | undefined;
  isAhead?: boolean;
  isLoading?: boolean;
  isCompleted?: boolean;
  canEdit: boolean;
  /** The half of the board that adds a point; the other takes one away. */
  plusAt?: 'top' | 'bottom';
  /** Larger, and without the name above it. */
  isBare?: boolean;
  onStep: (delta: number) => void;
  onEnter: (points: number) => void;
}

/** One side's name and points in a set. */
export function UpsertScoreScoreBox(props: Props) {
  const { name, bib, points, isAhead, isLoading, isCompleted, plusAt = 'bottom', onStep, onEnter } = props;
  // Completion overrides the permission to edit. The step halves, the entry button and the
  // announcement all depend on this combined value.
  const canEdit = props.canEdit && !isCompleted;
  const board = [styles.board, props.isBare && styles.tall];
  const fullSize = props.isBare ? 96 : 84;
  // Three digits need a smaller font to fit: 99 on a normal board is drawn at 84, but 100 at 60.
  // The line height stays tied to fullSize, so the number's line does not shrink when the font
  // does.
  const size = points > 99 || isCompleted ? 60 : fullSize;
  const digits = (
    <Text
      size={size}
      weight={900}
      align="center"
      numberOfLines={1}
      selectable={false}
      keepsSize
      style={{ lineHeight: scale(fullSize) }}
    >
      {points}
    </Text>
  );
  // With plusAt left at 'bottom', the top half gets -1 and the bottom half +1. Only the minus half
  // is disabled at 0, so steps cannot take the points below zero.
  const half = (place: 'top' | 'bottom') => (
    <StepButton
      delta={place === plusAt ? 1 : -1}
      name={name}
      size={18}
      disabled={place !== plusAt && points === 0}
      onStep={onStep}
      style={[styles.half, styles[place]]}
    />
  );
  // The name gives way to a bare layout, but it still reaches the accessibility labels, so both
  // boards can be told apart by screen readers.
  return (
    <View style={styles.side}>
      {canEdit && <Announcement text={`${name}: ${points}`} />}
      {!props.isBare && (
        <View style={styles.name}>
          {bib ? <TeamBib teamId={bib} align="center" /> : null}
          <Text type="item" numberOfLines={2} style={styles.shrink}>
            {name}
          </Text>
        </View>
      )}
      {isLoading ? (
        <Skeleton>
          <View style={board} />
        </Skeleton>
      ) : (
        <View style={[board, isCompleted ? styles.completed : isAhead && styles.ahead]}>
          {canEdit && half('top')}
          {canEdit ? (
            <Touchable
              aria-label={`${name}: ${points}`}
              onPress={() => promptForPoints(props.sport, points, onEnter)}
              style={styles.entry}
            >
              {digits}
            </Touchable>
          ) : (
            <View accessible role="img" aria-label={`${name}: ${points}`}>
              {digits}
            </View>
          )}
          {canEdit && half('bottom')}
        </View>
      )}
    </View>
  );
}

/**
 * The halves lie absolutely over the board and meet in the middle, with their signs pushed to the
 * outer edges. The entry needs its zIndex because the bottom half is rendered after it and would
 * otherwise take taps on the digits.
 */
const styles = StyleSheet.create({
  side: { flex: 1, alignSelf: 'stretch', gap: verticalScale(6) },
  // Grows beside a name of two lines, so that both boards are level.
  name: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(6),
  },
  shrink: { flexShrink: 1 },
  board: {
    minHeight: Math.max(verticalScale(156), scale(160)),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(16),
    backgroundColor: Colors.LIGHTPURPLE,
  },
  tall: { minHeight: scale(184) },
  ahead: { backgroundColor: Colors.PALEBLUE },
  completed: { minHeight: verticalScale(100), backgroundColor: Colors.LIGHTERGRAY },
  half: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: '50%',
    padding: scale(14),
    borderRadius: scale(16),
  },
  top: { top: 0, justifyContent: 'flex-start' },
  bottom: { bottom: 0, justifyContent: 'flex-end' },
  entry: { zIndex: 1 },
});
