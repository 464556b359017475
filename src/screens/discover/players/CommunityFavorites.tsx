/*
 * Shows the signed-in user's favorite players as a grid of four columns, or a picture with a text
 * when there are none. The ids come from the user's state and the players from the players' state,
 * and both are read inside an observer, so the grid follows changes to either. A tap on a tile
 * opens that player's overlay.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { TileName } from '~/components/players/TileName';
import { EmptyState, Images, scale, Touchable } from '~/components/ui';
import { TileGrid } from '~/components/ui/lists/TileGrid';
import stores from '~/stores';
import type { Player } from '~/stores/players';
import { byLastSeen } from './SearchPlayersModel';

const Favorite = observer(({ player }: { player: Player }) => (
  <Touchable
    onPress={() => stores.services.navigation.post(`/overlays/players/${player.userId}`)}
    style={styles.tile}
  >
    <View aria-hidden>
      <PlayerAvatar player={player} size={56} disabled />
    </View>
    <TileName name={player.name} />
  </Touchable>
));

/** The user's favorite players, the most recently active first. */
export const CommunityFavorites = observer(() => {
  const { players, user } = stores.states;
  if (!user.favoriteUserIds.length)
    return <EmptyState picture={Images.emptyCourt()} title={i18n.s('search:no_favorites')} />;
  // The spread makes a new array because sort works in place and would otherwise reorder what
  // getByUserIds returned.
  const items = [...players.getByUserIds(user.favoriteUserIds)].sort(byLastSeen);
  return (
    <TileGrid
      sections={[{ key: 'favorites', items }]}
      columns={4}
      keyOf={({ userId }) => userId}
      renderTile={(player) => <Favorite player={player} />}
      header={<View style={styles.top} />}
    />
  );
});

const styles = StyleSheet.create({
  tile: { alignItems: 'center', gap: scale(4) },
  top: { height: scale(14) },
});
