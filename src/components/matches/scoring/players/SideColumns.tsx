/*
 * Lays out the two sides of a match next to each other and lets the caller draw the contents
 * through render functions. The component itself decides when a note takes the place of the
 * players.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, Text } from '~/components/ui';
import type { ScoringSide, ScoringSides } from './sides';

/**
 * `position` is the place on the screen, not the side's number: after a swap, side 2 is drawn as
 * 'left'.
 */
export type RenderSide = (side: ScoringSide, position: 'left' | 'right') => ReactNode;

interface Props {
  sides: ScoringSides;
  /**
   * With a footer, this is called for a side without players too, so it must cope with an empty
   * list.
   */
  children: RenderSide;
  /** Ends each column, and replaces the note in an empty one. */
  footer?: RenderSide;
}

const Note = ({ text }: { text: string }) => (
  <Text type="note" align="center" style={styles.note}>
    {text}
  </Text>
);

/** One column for each side, and a note where a side has no players. */
export function SideColumns({ sides, children, footer }: Props) {
  // Two empty sides share one note instead of showing one in each column.
  if (!footer && sides.every(({ players }) => !players.length))
    return <Note text={i18n.s('CompetitionMatchDetailOverlay:teams_empty')} />;
  return (
    <View style={styles.columns}>
      {sides.map((side, index) => (
        <View
          key={side.number}
          role="group"
          aria-label={side.name}
          style={[styles.column, index === 0 && styles.divided]}
        >
          {side.players.length || footer ? (
            children(side, index === 0 ? 'left' : 'right')
          ) : (
            <Note text={i18n.s('CompetitionMatchDetailOverlay:team_empty', { teamName: side.name })} />
          )}
          {footer?.(side, index === 0 ? 'left' : 'right')}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  columns: { flexDirection: 'row' },
  column: { width: '50%' },
  divided: { borderRightWidth: 1, borderRightColor: Colors.LIGHTERGRAY },
  note: { margin: scale(16) },
});
