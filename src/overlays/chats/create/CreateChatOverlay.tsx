import { observable, observableRef, runInAction } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PagedList } from '~/common/paging';
import { BaseOverlay } from '~/components/base';
import { Colors, EmptyState, Images, OverlayHeader, PagedListView, Tabs } from '~/components/ui';
import type { Player } from '~/stores/players';
import { PlayerRow } from '~/components/players/picker/PlayerRow';
import { Recipients } from '~/components/players/picker/Recipients';

type Tab = 'favorites' | 'recent';

/** Chooses with whom to talk. */
export default class CreateChatOverlay extends BaseOverlay {
  override componentName = 'CreateChatOverlay';
  /** In the order in which they were chosen. */
  @observableRef accessor selectedPlayers: readonly Player[] = [];
  @observable accessor keyword = '';
  @observable accessor tab: Tab = this.stores.states.user.favoriteUserIds.length ? 'favorites' : 'recent';
  private isDone = false;

  readonly results = new PagedList<Player>({
    keyOf: ({ userId }) => userId,
    load: async ({ search, offset, limit }) => {
      const found = await this.stores.services.players.getPlayersByKeyword(search, { skip: offset, limit });
      const { blockedByUserIds, blockedUserIds } = this.stores.states.user;
      const hidden = new Set([...blockedByUserIds, ...blockedUserIds]);
      return found?.filter(({ userId }) => !hidden.has(userId)) ?? null;
    },
  });

  readonly favorites = new PagedList<Player>({
    keyOf: ({ userId }) => userId,
    load: async ({ offset }) => {
      const { players, user } = this.stores.states;
      const people = offset ? [] : user.favoriteUserIds.map((id) => players.getByUserId(id)!);
      return people.sort((a, b) => b.lastSeen - a.lastSeen);
    },
  });

  readonly recent = new PagedList<Player>({
    keyOf: ({ userId }) => userId,
    load: async ({ offset }) => {
      if (offset) return [];
      const { services, states } = this.stores;
      const activities = await services.players.getRecentActivityPlayers();
      if (!activities) return null;
      const ids = new Set(activities.flatMap(({ players }) => players.map(({ user_id }) => user_id)));
      ids.delete(states.user.userId!);
      return [...ids].map((id) => states.players.getByUserId(id)!);
    },
  });

  override async init(): Promise<void> {
    const { services, states } = this.stores;
    services.players.getPlayersByUserIds(states.user.favoriteUserIds);
    await Promise.all([this.favorites.load(), this.recent.load()]);
  }

  readonly onChangeKeyword = (keyword: string) => {
    this.keyword = keyword;
    this.results.search(keyword);
  };

  readonly onSelect = (player: Player) => {
    const others = this.selectedPlayers.filter(({ userId }) => userId !== player.userId);
    const isNew = others.length === this.selectedPlayers.length;
    runInAction(() => {
      this.selectedPlayers = isNew ? [...others, player] : others;
      if (isNew) this.keyword = '';
    });
  };

  readonly onDone = async () => {
    const { services, states } = this.stores;
    if (this.isDone || !this.selectedPlayers.length) return;
    this.isDone = true;
    const ids = [states.user.userId, ...this.selectedPlayers.map(({ userId }) => userId)];
    await services.navigation.post(`/overlays/chats/by-participants/${ids.join()}`);
    void this.close();
  };

  private readonly renderPlayer = (player: Player) => (
    <PlayerRow
      key={player.userId}
      player={player}
      isSelected={this.selectedPlayers.some(({ userId }) => userId === player.userId)}
      onPress={() => this.onSelect(player)}
    />
  );

  override template() {
    const { keyword, selectedPlayers } = this;
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={i18n.s('CreateChatOverlay:new_message')}
          showBackButton
          onBack={this.close}
          buttons={[
            selectedPlayers.length > 0 && { text: i18n.s('CreateChatOverlay:create'), action: this.onDone },
          ]}
        />
        <Recipients
          players={selectedPlayers}
          keyword={keyword}
          onType={this.onChangeKeyword}
          onRemove={this.onSelect}
        />
        {keyword.trim() ? this.renderResults() : this.renderKnown()}
      </View>
    );
  }

  private renderResults() {
    const title = i18n.s('CreateChatOverlay:no_results', { keyword: this.keyword });
    return this.renderList(this.results, title);
  }

  private renderKnown() {
    const tabs: { key: Tab; label: string }[] = [
      { key: 'favorites', label: i18n.s('common:favorites') },
      { key: 'recent', label: i18n.s('CreateChatOverlay:recent_activity') },
    ];
    const hasFavorites = this.stores.states.user.favoriteUserIds.length > 0;
    return (
      <>
        {hasFavorites && (
          <View style={styles.tabs}>
            <Tabs tabs={tabs} active={this.tab} onSelect={(key) => (this.tab = key)} />
          </View>
        )}
        {this.renderList(this[this.tab], i18n.s('Chat:players_empty_with_filters'))}
      </>
    );
  }

  private renderList(list: PagedList<Player>, title: string) {
    return (
      <PagedListView
        list={list}
        renderItem={this.renderPlayer}
        empty={<EmptyState picture={Images.noResults()} title={title} />}
      />
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  tabs: { borderBottomWidth: 1, borderBottomColor: Colors.LIGHTERGRAY },
});
