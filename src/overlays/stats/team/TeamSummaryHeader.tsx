/*
 * Shows the players of a stats team side by side and, below them, its four totals. Both parts
 * depend on the ranking, and the number of players decides how large the avatars, names and
 * columns are.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Colors, scale, Text, verticalScale } from '~/components/ui';
import type { StatsTeamSummary } from '~/stores/statistics';

/** A stats team's players and its totals. */
export const TeamSummaryHeader = observer(({ summary }: { summary: StatsTeamSummary }) => {
  const { players, ranking } = summary;
  // Without a ranking the players are left out too, not just the totals.
  if (!ranking) return null;
  // One or two players share the width, up to half each, with larger names. From three on each has
  // a fixed narrow column, and the columns wrap.
  const isSmallTeam = players.length <= 2;
  // The text key also serves as the React key, so it must not occur twice. `as const` keeps each
  // pair a tuple, so that key and value have their own types.
  const totals = [
    ['matches:points', ranking.calculatedPoints],
    ['matches:wins', ranking.numWins],
    ['matches:matches', ranking.numMatches],
    ['matches:win_pct', `${ranking.winPct}%`],
  ] as const;
  // An avatar measures 32 plus an equal share of 56: 88 for one player, 60 for two, 46 for four.
  // It shrinks towards 32 but never below it.
  return (
    <>
      <View style={styles.players}>
        {players.map((player) => (
          <View key={player.userId} style={[styles.player, isSmallTeam ? styles.wide : styles.narrow]}>
            <PlayerAvatar player={player} size={32 + 56 / players.length} style={styles.ring} />
            <Text size={isSmallTeam ? 15 : 11} weight={800} numberOfLines={1}>
              {player.name}
            </Text>
          </View>
        ))}
      </View>
      <View testID="team-totals" style={styles.totals}>
        {totals.map(([textKey, value]) => (
          <View key={textKey} style={styles.total}>
            <Text size={24} weight={800}>
              {value}
            </Text>
            <Text size={11.5} color={Colors.DARKGRAY} align="center">
              {i18n.s(textKey)}
            </Text>
          </View>
        ))}
      </View>
    </>
  );
});

/**
 * The ring is a shadow and not a border, so it takes no space in the layout and leaves the
 * avatar's size unchanged.
 */
const styles = StyleSheet.create({
  players: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    rowGap: scale(12),
    paddingTop: scale(4),
    paddingBottom: verticalScale(16),
    backgroundColor: Colors.YELLOW,
  },
  player: { alignItems: 'center', gap: scale(8) },
  wide: { maxWidth: '50%', paddingHorizontal: scale(12) },
  narrow: { width: scale(84), paddingHorizontal: scale(3) },
  ring: { boxShadow: `0 0 0 ${scale(3)}px ${Colors.WHITE}` },
  totals: {
    flexDirection: 'row',
    paddingVertical: verticalScale(12),
    paddingHorizontal: scale(8),
    borderBottomWidth: scale(6),
    borderBottomColor: Colors.LIGHTBLUE,
  },
  total: { flex: 1, alignItems: 'center' },
});
