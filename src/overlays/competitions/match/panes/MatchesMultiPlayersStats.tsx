/*
 * Draws a table of stats for sides with several players: the stat's name in the middle and, on
 * either side, the players who have a value in it. The rows come from the caller, which has
 * already dropped the stats without values. Each cell looks up its own value in the index by
 * player and stat, and a press on it uses the player's profile handler.
 */
import { type Sport, type SportStat, SportStatUnit } from 'contract';
import { StyleSheet, View } from 'react-native';
import {
  playerName,
  profileOpener,
  type ScoringSide,
  type ScoringSides,
  type StatIndex,
} from '~/components/matches/scoring';
import { ScoringPicture } from '~/components/matches/scoring/players/ScoringPicture';
import { statName } from '~/components/sports/sportNames';
import { formatStat } from '~/components/sports/statTexts';
import { Colors, scale, Text, Touchable } from '~/components/ui';

interface Props {
  sides: ScoringSides;
  sport: Sport;
  stats: StatIndex;
  /** The stats in which somebody has a value. */
  rows: readonly SportStat[];
}

/** One row per stat, with each side's players beside its name. */
export function MatchesMultiPlayersStats({ sides, sport, stats, rows }: Props) {
  // Called twice per row, once per side, with the same stat.
  const cells = ({ players }: ScoringSide, stat: SportStat) =>
    players.map((player) => {
      const value = stats.get(player.id)?.get(stat.id);
      // A missing value and a zero are treated alike. The player is left out without a gap, so the
      // same player can stand at different places in different rows.
      if (!value) return null;
      return (
        <Touchable key={player.id} onPress={profileOpener(player)} style={styles.cell}>
          <ScoringPicture player={player} size={38} mark="bib" />
          <Text size={14} weight={800}>
            {stat.unit === SportStatUnit.Pct ? formatStat(stat, value) : `x${value}`}
          </Text>
          <Text size={10.5} align="center" numberOfLines={2}>
            {playerName(player)}
          </Text>
        </Touchable>
      );
    });

  // `toSorted` returns a copy, which matters because `rows` is read-only and belongs to the
  // caller. Orders 3, 1, 2 come out as 1, 2, 3. In the cells a percentage goes through
  // `formatStat`, while a plain count of 3 is written as "x3".
  return rows
    .toSorted((a, b) => a.order - b.order)
    .map((stat) => (
      <View key={stat.id} role="group" aria-label={statName(sport, stat)} style={styles.row}>
        <View style={[styles.side, styles.left]}>{cells(sides[0], stat)}</View>
        <View style={styles.label}>
          <Text size={11} weight={700} align="center">
            {statName(sport, stat)}
          </Text>
        </View>
        <View style={styles.side}>{cells(sides[1], stat)}</View>
      </View>
    ));
}

/**
 * A cell takes half of its side, so a third player wraps to a second line. `left` packs its cells
 * towards the middle, so that a lone player stands next to the stat's name on both sides.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: scale(4),
    padding: scale(6),
    paddingTop: scale(12),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  side: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', rowGap: scale(8) },
  left: { justifyContent: 'flex-end' },
  cell: { width: '50%', alignItems: 'center', gap: scale(2) },
  label: {
    width: scale(80),
    marginTop: scale(6),
    padding: scale(5),
    borderRadius: scale(8),
    backgroundColor: Colors.PALEGREEN,
  },
});
