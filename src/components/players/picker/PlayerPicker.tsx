/*
 * Shows the chosen players with the search field and one paged list below them. The keyword in the
 * selection decides which list that is: the search results once it holds more than spaces,
 * otherwise the list of the current tab. Typing, removing, switching tabs and tapping rows all go
 * back to the selection, and the observers here render again from it.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, EmptyState, Images, PagedListView, Tabs } from '~/components/ui';
import stores from '~/stores';
import type { Player } from '~/stores/players';
import { PlayerRow } from './PlayerRow';
import type { PickerTab, PlayerSelection } from './PlayerSelection';
import { Recipients } from './Recipients';

interface Props {
  selection: PlayerSelection;
  /** Of the search field. */
  placeholder: string;
}

/** Picks players from favourites, recent team-mates or a search. It fills the page below a header. */
export const PlayerPicker = observer(({ selection, placeholder }: Props) => {
  // Runs again only for another selection object. void keeps the result of load from React, which
  // accepts nothing but a cleanup function here.
  useEffect(() => void selection.load(), [selection]);
  const { keyword, tab } = selection;
  // Spaces alone leave the tabs and their list in place.
  const isSearching = keyword.trim() !== '';
  const tabs: { key: PickerTab; label: string }[] = [
    { key: 'favorites', label: i18n.s('common:favorites') },
    { key: 'recent', label: i18n.s('CreateChatOverlay:recent_activity') },
  ];
  const emptyTitle = isSearching
    ? i18n.s('CreateChatOverlay:no_results', { keyword })
    : i18n.s('Chat:players_empty_with_filters');
  // The list's key changes with its source, so React mounts a new list instead of carrying the
  // state of the old one over to other players.
  return (
    <>
      <Recipients
        players={selection.players}
        keyword={keyword}
        placeholder={placeholder}
        onType={(text) => selection.search(text)}
        onRemove={(player) => selection.toggle(player)}
      />
      {!isSearching && stores.states.user.favoriteUserIds.length > 0 && (
        <View style={styles.tabs}>
          <Tabs tabs={tabs} active={tab} onSelect={(key) => selection.showTab(key)} />
        </View>
      )}
      <PagedListView
        key={isSearching ? 'results' : tab}
        list={isSearching ? selection.results : selection[tab]}
        renderItem={(player) => <Row selection={selection} player={player} />}
        empty={<EmptyState picture={Images.noResults()} title={emptyTitle} />}
      />
    </>
  );
});

/**
 * Reads has(player) in an observer of its own, so the row follows the selection even if the list
 * calls renderItem outside the picker's tracked render.
 */
const Row = observer(({ selection, player }: { selection: PlayerSelection; player: Player }) => (
  <PlayerRow player={player} isSelected={selection.has(player)} onPress={() => selection.toggle(player)} />
));

const styles = StyleSheet.create({
  tabs: { borderBottomWidth: 1, borderBottomColor: Colors.LIGHTERGRAY },
});
