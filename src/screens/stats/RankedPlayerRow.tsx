/*
 * Draws one line of a ranking: place, avatar, name with a detail below, and the figures. The names
 * take the space that is left, which pushes the fixed-width figures to the right edge, where they
 * line up with headings that use the same `rankingStyles`.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Colors, scale, Text, verticalScale } from '~/components/ui';
import type { Player } from '~/stores/players';

interface Props {
  /**
   * From 100 on, the number is set in size 11 instead of 15 to save width.
   */
  place: number;
  /**
   * If this is null or has no name, the row shows "…" and keeps its place and figures.
   */
  player: Player | null;
  /** The line below the name. */
  detail: ReactNode;
  /**
   * In the order of the columns, as the position is also the key. The main figure is darker and
   * bolder.
   */
  figures: readonly { text: string; isMain: boolean }[];
}

/** A player's place in a list, with a figure for each column. */
export const RankedPlayerRow = observer(({ place, player, detail, figures }: Props) => (
  <View testID="ranked-player" style={[rankingStyles.row, styles.row]}>
    <Text
      size={place > 99 ? 11 : 15}
      weight={700}
      color={Colors.DARKGRAY}
      align="center"
      style={styles.place}
    >
      {place}
    </Text>
    <PlayerAvatar player={player} size={42} />
    <View style={styles.names}>
      <Text type="item" numberOfLines={1}>
        {player?.hasName ? player.name : '…'}
      </Text>
      {detail}
    </View>
    {figures.map(({ text, isMain }, column) => (
      <Text
        key={column}
        size={15}
        weight={isMain ? 800 : 600}
        color={isMain ? Colors.BLACK : Colors.DARKGRAY}
        align="center"
        style={rankingStyles.column}
      >
        {text}
      </Text>
    ))}
  </View>
));

/** Shared with the heading rows, so that the columns line up. */
export const rankingStyles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: scale(12),
    paddingRight: scale(6),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  column: { width: scale(60) },
});

/**
 * The place has a minimum width, so a long number widens it instead of being cut.
 */
const styles = StyleSheet.create({
  row: { paddingVertical: verticalScale(7) },
  place: { minWidth: scale(24), marginRight: scale(6) },
  names: { flex: 1, marginLeft: scale(9) },
});
