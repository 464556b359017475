/*
 * Compares two players stat by stat, with the left value, the stat's name and the right value in
 * each row. Counted stats come first and derived ones follow on a tinted background. Values are
 * looked up in the given index, and a step is reported to the caller through `onStep`, so the
 * table keeps no counts itself.
 */
import type { Sport, SportStat } from 'contract';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { statName } from '~/components/sports/sportNames';
import { formatStat } from '~/components/sports/statTexts';
import { Colors, scale, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { MatchPlayer } from '../players/MatchPlayer';
import { SideColumns } from '../players/SideColumns';
import { playerName, profileOpener, type ScoringPlayer, type ScoringSides } from '../players/sides';
import { StatCounter } from './StatCounter';
import { computedStats, countedStats, showAboutStats, statColor, type StatIndex } from './statValues';

interface Props {
  sides: ScoringSides;
  sport: Sport | undefined;
  stats: StatIndex;
  showPlayers?: boolean;
  /** Makes the table editable: every counted stat shows, with minus and plus. */
  onStep?: (participantId: ScoringPlayer['id'], statId: number, delta: number) => void;
  /** Replaces opening the profile, for the user's own cell, and for every cell with `isAdmin`. */
  onPressItem?: (participantId: ScoringPlayer['id']) => void;
  isAdmin?: boolean;
}

/** The stats of a one-on-one match, side by side. The caller provides the scrolling. */
export const MatchSinglesStatsList = observer((props: Props) => {
  const { sides, sport, stats, showPlayers, onStep, onPressItem, isAdmin } = props;
  // Either one is undefined when its side has no players, so the helpers below accept a missing
  // player.
  const [left, right] = sides.map(({ players }) => players[0]);
  // A missing player, a player without stats and a stat without a value all count as 0.
  const valueOf = (player: ScoringPlayer | undefined, stat: SportStat) =>
    (player && stats.get(player.id)?.get(stat.id)) ?? 0;
  // One side is enough to keep a row: 0 against 3 shows, 0 against 0 does not.
  const hasValue = (stat: SportStat) => valueOf(left, stat) !== 0 || valueOf(right, stat) !== 0;

  // Without a matching `onPressItem` this falls back to the profile, which is undefined for guests
  // and reserved spots, so their cells get no press action.
  const pressOf = (player: ScoringPlayer) =>
    onPressItem && (isAdmin || player.userId === stores.states.user.userId)
      ? () => onPressItem(player.id)
      : profileOpener(player);

  // A side without a player gets no `onStep`, so it shows a plain 0 without buttons even in an
  // editable table.
  const counter = (stat: SportStat, player?: ScoringPlayer) => (
    <StatCounter
      stat={stat}
      count={valueOf(player, stat)}
      name={`${statName(sport!, stat)}, ${player ? playerName(player) : ''}`}
      onStep={onStep && player && ((delta) => onStep(player.id, stat.id, delta))}
    />
  );
  // Unlike a counter, a derived value of 0 leaves its cell blank.
  const computed = (stat: SportStat, player?: ScoringPlayer) => (
    <Text size={16} weight={800} align="center">
      {valueOf(player, stat) ? formatStat(stat, valueOf(player, stat), true) : ''}
    </Text>
  );
  // Both kinds of rows share this layout and differ in `cell`. The `sport!` here and in `counter`
  // holds because the stats come from the sport: without one, both lists are empty and no row is
  // built.
  const row = (stat: SportStat, cell: (stat: SportStat, player?: ScoringPlayer) => ReactNode) => (
    <View key={stat.id} style={styles.row}>
      <View style={styles.cell}>{cell(stat, left)}</View>
      <Touchable onPress={() => showAboutStats(sport!, stat)} style={styles.label}>
        <Text size={12} weight={700} align="center" color={statColor(stat)}>
          {statName(sport!, stat).toUpperCase()}
        </Text>
      </Touchable>
      <View style={styles.cell}>{cell(stat, right)}</View>
    </View>
  );

  // No footer is passed to `SideColumns`, so it calls the render function just for a side that has
  // players, which is what makes `player!` valid.
  return (
    <View>
      {showPlayers && (
        <SideColumns sides={sides}>
          {({ players: [player] }, side) => (
            <MatchPlayer player={player!} side={side} onPress={pressOf(player!)} />
          )}
        </SideColumns>
      )}
      {countedStats(sport)
        .filter((stat) => onStep || hasValue(stat))
        .map((stat) => row(stat, counter))}
      <View style={styles.computed}>
        {computedStats(sport)
          .filter(hasValue)
          .map((stat) => row(stat, computed))}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: scale(4),
    borderTopWidth: 1,
    borderTopColor: Colors.LIGHTERGRAY,
  },
  cell: { minWidth: scale(104) },
  label: { flex: 1, minHeight: 44, justifyContent: 'center' },
  computed: { backgroundColor: Colors.WHITEGRAY },
});
