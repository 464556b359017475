/*
 * Offers players from two sources, the user's favourites or the players of recent activities, and
 * lets the user pick one. The filter pills call show, which switches the observable filter and,
 * for recent activities, starts the loader. Both sources yield plain user ids, so renderPlayers
 * can turn either into the same sorted list, and a choice goes through renderChoice of the base
 * class.
 */
import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { compareNames } from '~/common/utilities';
import { Loader } from '~/common/loading';
import { LoaderPane } from '~/components/loading';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { ChoicePill, Colors, EmptyState, FlashList, Images, OverlayHeader, scale } from '~/components/ui';
import { type PickedRow, PickerOverlay } from './PickerOverlay';

/**
 * The keys define the Filter type and, in this order, the pills. The values are translation keys
 * for their labels.
 */
const FILTERS = { favorites: 'common:favorites', recent: 'common:recent_activity' } as const;
type Filter = keyof typeof FILTERS;

/** Picks a player among the user's favourites, or from their recent activities. */
export default class SelectPlayerOverlay extends PickerOverlay {
  @observable private accessor filter: Filter = 'favorites';
  private readonly recent = new Loader({
    load: () => this.stores.services.players.getRecentActivityPlayers(),
  });

  /**
   * Recent activities are requested here and not on opening, so a user who stays with the
   * favourites causes no request. A press on the recent pill calls load each time, even when that
   * pill is already chosen.
   */
  private show(filter: Filter): void {
    this.filter = filter;
    if (filter === 'recent') void this.recent.load();
  }

  override template() {
    return (
      <View style={styles.page}>
        <OverlayHeader title={i18n.s('common:share_player')} showBackButton onBack={this.close} />
        <View role="radiogroup" style={styles.filters}>
          {(Object.keys(FILTERS) as Filter[]).map((filter) => (
            <ChoicePill
              key={filter}
              label={i18n.s(FILTERS[filter])}
              isChosen={filter === this.filter}
              onPress={() => this.show(filter)}
            />
          ))}
        </View>
        {this.filter === 'favorites' ? (
          this.renderPlayers(this.stores.states.user.favoriteUserIds)
        ) : (
          <LoaderPane loader={this.recent}>
            {(activities) =>
              this.renderPlayers(activities.flatMap(({ players }) => players.map(({ user_id }) => user_id)))
            }
          </LoaderPane>
        )}
      </View>
    );
  }

  /**
   * The same player can occur in several activities. Ids 7, 3, 7 become 7, 3 before the lookup,
   * which keeps the list keys unique. Null players must be filtered out before the map, because
   * destructuring null would throw.
   */
  private renderPlayers(userIds: readonly number[]) {
    const rows = this.stores.states.players
      .getByUserIds([...new Set(userIds)])
      // A reserved spot has no user.
      .filter((player) => player !== null)
      .map(({ userId, name }): PickedRow => ({ id: String(userId), name }))
      .sort((a, b) => compareNames(a.name, b.name));
    return (
      <FlashList
        data={rows}
        renderItem={({ item }) =>
          this.renderChoice(item, <PlayerAvatar userId={item.id} size={48} disabled />)
        }
        keyExtractor={({ id }) => id}
        ListEmptyComponent={
          <EmptyState picture={Images.discussion()} title={`${i18n.s('common:no_player_matches_filter')}.`} />
        }
      />
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  filters: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: scale(8),
    padding: scale(12),
    backgroundColor: Colors.LIGHTBLUE,
  },
});
