/*
 * Draws one member's line in a ranking: rank, avatar, name, level and value. The entry brings only
 * the user id and the value, so the player is looked up in the players store, and the row is an
 * observer so that it redraws when that store's data changes. A press opens the player's overlay.
 */
import { type ClubRankingEntry, type SportStat, SportStatUnit } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { levelName } from '~/components/sports/sportNames';
import { formatStat } from '~/components/sports/statTexts';
import { BaseStyles, Colors, scale, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Group } from '~/stores/groups';

/**
 * Later ranks get an empty text in the same fixed width, so the avatars stay in one column.
 */
const NUMBERED_RANKS = 3;

interface Props {
  entry: ClubRankingEntry;
  rank: number;
  sport: Group['sport'];
  /** Only in a stat ranking. */
  stat?: SportStat;
}

export const RankingRow = observer(({ entry: { user_id, value }, rank, sport, stat }: Props) => {
  const { services, states } = stores;
  const player = states.players.getByUserId(user_id);
  // A player's level ids may span several sports, so the search runs over this sport's levels:
  // with levels 3 and 4 and player ids 9 and 4, it finds 4. An unknown player or sport gives
  // undefined, and the level line is left out.
  const level = sport?.levels.find(({ id }) => player?.sportLevelIds.includes(id));
  // Marks the signed-in user's own row; undefined leaves the others in the default color.
  const color = user_id === states.user.userId ? Colors.BLUE : undefined;
  // Only a percentage stat goes through `formatStat`. Other values are rounded to whole numbers,
  // so 12.6 shows as 13.
  return (
    <Touchable onPress={() => services.navigation.post(`/overlays/players/${user_id}`)} style={styles.row}>
      <Text size={15} weight={800} align="center" color={color} style={styles.rank}>
        {rank <= NUMBERED_RANKS ? rank : ''}
      </Text>
      <PlayerAvatar player={player} size={38} disabled />
      <View style={BaseStyles.flex1}>
        <Text type="item" color={color} numberOfLines={2}>
          {player?.name}
        </Text>
        {sport && level && (
          <Text type="note" color={color}>
            {levelName(sport, level)}
          </Text>
        )}
      </View>
      <Text size={16} weight={800} color={color}>
        {stat?.unit === SportStatUnit.Pct ? formatStat(stat, value) : Math.round(value)}
      </Text>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    marginHorizontal: scale(16),
    paddingVertical: scale(10),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
  rank: { width: scale(20) },
});
