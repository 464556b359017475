/*
 * Shows the players whom the user has blocked, each with a button that lifts the block. The rows
 * are derived from the relations in the user state and looked up in the players state, so the
 * overlay keeps no list of its own. A press hands the player's id to the relations service, and
 * once that relation has left the state, the next render has no row for it. With nobody to show, a
 * picture and a text take the place of the list.
 */
import { UserRelationsType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Button, FlashList, Image, Images, OverlayLargeHeader, Text } from '~/components/ui';
import type { Player } from '~/stores/players';

/** Lists the players that the user has blocked. */
export default class BlockedPlayersOverlay extends BaseOverlay {
  /** Without those who have blocked the user. */
  private get blockedPlayers(): Player[] {
    const { players, user } = this.stores.states;
    // Both tests are needed, since a block can also point at the user. For user 7, a block with
    // targetUserId 9 is kept, while one with targetUserId 7 was made by somebody else and is
    // dropped.
    const blocks = user.relations.filter(
      ({ type, targetUserId }) => type === UserRelationsType.Block && targetUserId !== user.userId,
    );
    // The length of this result, not the number of relations, decides between the list and the
    // empty page.
    return players.getByUserIds(blocks.map(({ targetUserId }) => targetUserId));
  }

  /** An optimistic update: the service restores the row on failure. */
  private readonly onUnblockPlayer = (userId: number) =>
    void this.stores.services.user.relations.removeRelation(UserRelationsType.Block, userId);

  override template() {
    // Read once, because the getter filters and looks up again on each access; the length test and
    // the list then work on the same array.
    const { blockedPlayers } = this;
    return (
      <View style={styles.page}>
        <OverlayLargeHeader title={i18n.s('settings:blocked_players')} showBackButton onClose={this.close} />
        {blockedPlayers.length ? (
          <FlashList
            data={blockedPlayers}
            keyExtractor={({ userId }) => String(userId)}
            renderItem={({ item }) => <BlockedPlayer player={item} onUnblock={this.onUnblockPlayer} />}
          />
        ) : (
          <NoBlockedPlayers />
        )}
      </View>
    );
  }
}

interface RowProps {
  player: Player;
  /**
   * Gets the id of the row's player, so that one handler can serve all rows.
   */
  onUnblock: (userId: number) => void;
}

/**
 * An observer of its own, so a change to an observable field of one player re-renders that row
 * without the list around it. While hasName is false the text is empty but keeps its flexible
 * width, which holds the button at the far edge. The aria-label adds the name, as the bare word
 * would sound alike in every row.
 */
const BlockedPlayer = observer(({ player, onUnblock }: RowProps) => (
  <View style={styles.row}>
    <PlayerAvatar disabled player={player} size={40} />
    <Text type="item" numberOfLines={2} style={styles.name}>
      {player.hasName && player.name}
    </Text>
    <Button
      size="xs"
      type="blue-stroke"
      label={i18n.s('common:unblock')}
      aria-label={`${i18n.s('common:unblock')} ${player.name}`}
      onPress={() => onUnblock(player.userId)}
    />
  </View>
));

const NoBlockedPlayers = () => (
  <View style={styles.nobody}>
    <View style={styles.disc}>
      <Image
        source={Images.ballBoys()}
        loadingDisabled
        aria-hidden
        resizeMode="contain"
        containStyles={styles.picture}
      />
    </View>
    <Text size={13} align="center">
      {i18n.s('BlockedPlayersOverlay:empty_blocked_players')}
    </Text>
  </View>
);

/**
 * The radius of `disc` is half its side, 100 of 200, which makes the square a circle.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    marginHorizontal: scale(16),
    paddingVertical: verticalScale(10),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  name: { flex: 1 },
  nobody: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: verticalScale(16),
    padding: scale(24),
  },
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    width: scale(200),
    height: scale(200),
    borderRadius: scale(100),
    backgroundColor: Colors.LIGHTYELLOW,
  },
  picture: { width: scale(150), height: scale(150) },
});
