import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import type { PagedList } from '~/common/paging';
import { Colors, EmptyState, Images, PagedListView, scale, Tabs, Tappable, Tick } from '~/components/ui';
import { Pager } from '~/components/ui/tabs/Pager';
import stores from '~/stores';
import type { Player } from '~/stores/players';
import { CreateChatRecentActivity } from '~/components/players/recent';
import { PlayerRow } from '~/components/players/PlayerRow';
import { Recipients } from '~/components/players/Recipients';
import type { PickerTab, PlayerSelection } from './PlayerSelection';

const TAB_TITLES = { favorites: 'common:favorites', recent: 'CreateChatOverlay:recent_activity' };

interface Props {
  selection: PlayerSelection;
  /** The search field's placeholder. */
  placeholder: string;
}

/** Picks players from favourites, recent team-mates or a search. It fills the page below a header. */
export const PlayerPicker = observer(({ selection, placeholder }: Props) => {
  useEffect(() => void selection.load(), [selection]);
  const { keyword } = selection;
  const keys: PickerTab[] = stores.states.user.favoriteUserIds.length ? ['favorites', 'recent'] : ['recent'];
  const tab = keys.includes(selection.tab) ? selection.tab : 'recent';
  const showTab = (key: PickerTab) => selection.showTab(key);

  const renderList = (list: PagedList<Player>, emptyTitle: string) => (
    <PagedListView
      list={list}
      renderItem={(player) => <Row selection={selection} player={player} />}
      empty={<EmptyState picture={Images.noResults()} title={emptyTitle} />}
    />
  );
  const renderPane = (key: PickerTab) =>
    key === 'favorites' ? (
      renderList(selection.favorites, i18n.s('Chat:players_empty_with_filters'))
    ) : (
      <CreateChatRecentActivity
        onSelect={(player) => selection.toggle(player)}
        isSelected={(userId) => selection.has({ userId })}
        isDisabled={selection.isHidden}
      />
    );

  return (
    <>
      <Recipients
        recipients={selection.players.map((player) => ({
          key: player.userId,
          name: player.name,
          onRemove: () => selection.toggle(player),
        }))}
        keyword={keyword}
        placeholder={placeholder}
        onType={(text) => selection.search(text)}
      />
      {keyword.trim() ? (
        renderList(selection.results, i18n.s('CreateChatOverlay:no_results', { keyword }))
      ) : (
        <>
          <View style={styles.tabs}>
            <Tabs
              tabs={keys.map((key) => ({ key, label: i18n.s(TAB_TITLES[key]) }))}
              active={tab}
              onSelect={showTab}
            />
          </View>
          <Pager keys={keys} active={tab} onSelect={showTab} renderPane={renderPane} />
        </>
      )}
    </>
  );
});

const Row = observer(({ selection, player }: { selection: PlayerSelection; player: Player }) => {
  const isSelected = selection.has(player);
  return (
    <Tappable role="checkbox" aria-checked={isSelected} onPress={() => selection.toggle(player)}>
      <PlayerRow player={player}>{isSelected ? <Tick /> : <View style={styles.box} />}</PlayerRow>
    </Tappable>
  );
});

const styles = StyleSheet.create({
  tabs: { borderBottomWidth: 1, borderBottomColor: Colors.LIGHTERGRAY },
  box: {
    width: scale(22),
    height: scale(22),
    borderRadius: scale(11),
    borderWidth: scale(2),
    borderColor: Colors.BLUE,
  },
});
