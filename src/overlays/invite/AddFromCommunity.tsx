/*
 * Renders a bottom sheet in which a community's players are searched by keyword and one of them is
 * handed to the caller. Typing goes through `onSearch` into the paged list, `renderResults` turns
 * the list's state into rows, and a row's button runs `choose`. That action shows the app-wide
 * loader, awaits the caller's `onSelect` and closes the sheet. The route data is shared by all
 * steps: it scopes the search, greys out excluded players and selects between the add and swap
 * wording.
 */
import { GetPlayerScopes } from 'contract';
import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PagedList } from '~/common/paging';
import { AsyncAction } from '~/components/forms';
import { LoadingRows } from '~/components/loading';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Button, ErrorState, scale, SearchField, Text, verticalScale } from '~/components/ui';
import { BaseBottomSheet, BottomSheetUI } from '~/components/ui/sheets';
import type { Player } from '~/stores/players';

/**
 * Counted after trimming, so "ab " has two characters and starts no search, while "abc" does.
 */
const SHORTEST_QUERY = 3;

interface RouteData {
  communityId: number;
  action?: 'add' | 'swap';
  /** Shown by the app-wide loader while `onSelect` runs. */
  caption?: string;
  /** Players who can't be chosen, because they already take part. */
  excludeUserIds?: readonly number[];
  /**
   * May return a promise, which is awaited before the sheet closes. If it rejects, the sheet stays
   * open.
   */
  onSelect?: (userId: number) => unknown;
}

/** Finds any player of a community for staff. What happens to the player is up to the caller. */
export default class AddFromCommunity extends BaseBottomSheet<RouteData> {
  /**
   * The text as typed. It can differ from the list's `searchText`, because short queries never
   * reach the list.
   */
  @observable accessor query = '';
  /**
   * Changes only the title and the button labels; choosing a player runs the same steps either
   * way.
   */
  private readonly isSwap = this.route.data.action === 'swap';

  private readonly players = new PagedList<Player>({
    pageSize: 20,
    keyOf: ({ userId }) => userId,
    load: ({ search, limit }) =>
      this.stores.services.players.getPlayersByKeyword(search, {
        communityId: this.route.data.communityId,
        limit,
      }),
  });

  private readonly choose = new AsyncAction(async (userId: number) => {
    const { app, players } = this.stores.services;
    app.ui.toggleLoader(true, this.route.data.caption);
    // Not awaited, so the profile request runs alongside `onSelect` and doesn't hold up the
    // choice.
    void players.getPlayersByUserId(userId, [GetPlayerScopes.BASIC_PROFILE, GetPlayerScopes.SPORT_PROFILES]);
    // The loader covers the whole app, so it has to be taken down after a failure as well. A
    // rejection then skips `close` below.
    try {
      await this.route.data.onSelect?.(userId);
    } finally {
      app.ui.toggleLoader(false);
    }
    await this.close();
  });

  /** A query that is too short keeps the last rows; an empty one clears them. */
  private readonly onSearch = (text: string) => {
    this.query = text;
    // The empty check comes first because an empty text would fail the length test and leave the
    // old rows standing. Text made only of spaces isn't empty and is too short, so it changes
    // nothing.
    if (!text || text.trim().length >= SHORTEST_QUERY) this.players.search(text);
  };

  private renderResults() {
    const { state, searchText, isSearchPending, retry } = this.players;
    const { items } = this.players;
    const { excludeUserIds = [] } = this.route.data;
    // Tests the list's own search text, not `query`: with "ann" searched and the field cut back to
    // "an", the rows for "ann" remain.
    if (!searchText) return null;
    // A pending search replaces the rows with placeholders only if there are none yet; otherwise
    // the old rows stay visible until the new ones arrive.
    if (state === 'loading' || (isSearchPending && !items.length)) return <LoadingRows />;
    if (state === 'failed') return <ErrorState onRetry={retry} />;
    // Reached only after the loading and failed cases, so an empty list here means that the search
    // found nobody.
    if (!items.length)
      return (
        <Text type="body" align="center" style={styles.empty}>
          {i18n.s('InviteFriendsOverlay:cant_find_any_players')}
        </Text>
      );
    const label = i18n.s(this.isSwap ? 'common:swap' : 'common:add');
    // Excluded players are still listed, dimmed and without a button, so that staff can see that
    // the player was found.
    const isExcluded = ({ userId }: Player) => excludeUserIds.includes(userId);
    return items.map((player) => (
      <View key={player.userId} style={[styles.row, isExcluded(player) && styles.excluded]}>
        <PlayerAvatar player={player} size={42} />
        <View style={styles.words}>
          <Text type="item" numberOfLines={1}>
            {player.name}
          </Text>
          <Text type="note" numberOfLines={1}>
            {[player.username && `@${player.username}`, `ID: ${player.userId}`].filter(Boolean).join(' · ')}
          </Text>
        </View>
        {!isExcluded(player) && (
          <Button
            size="xs"
            type="blue-stroke"
            label={label}
            aria-label={`${label} ${player.name}`}
            onPress={() => this.choose.run(player.userId)}
          />
        )}
      </View>
    ));
  }

  override template() {
    const title = i18n.s(this.isSwap ? 'common:swap_from_community' : 'common:add_from_community');
    return (
      <BottomSheetUI
        scrollable
        label={title}
        snapPoints={['80%']}
        onClose={this.close}
        headerComponent={
          <View style={styles.header}>
            <Text type="section" role="heading">
              {title}
            </Text>
            <SearchField
              value={this.query}
              onChange={this.onSearch}
              placeholder={`${i18n.s('common:search')}…`}
            />
          </View>
        }
      >
        {this.renderResults()}
      </BottomSheetUI>
    );
  }
}

const styles = StyleSheet.create({
  header: {
    gap: verticalScale(10),
    paddingTop: verticalScale(22),
    paddingHorizontal: scale(16),
    paddingBottom: verticalScale(8),
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    minHeight: verticalScale(56),
    paddingHorizontal: scale(16),
  },
  excluded: { opacity: 0.5 },
  words: { flex: 1 },
  empty: { margin: scale(24) },
});
