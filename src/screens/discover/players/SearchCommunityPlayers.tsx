/*
 * Lets the user switch between three sections with chips, of which one is mounted at a time. The
 * model holds the chosen section and level, while the chosen sports live in the shared filters.
 * Only the sports section has a paged list of its own model; usePane reloads it when the filter
 * key changes and the pane is in view.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { CreateChatRecentActivity } from '~/components/players/recent/CreateChatRecentActivity';
import { HorizontalLevelsFilter } from '~/components/sports/HorizontalLevelsFilter';
import { Colors, EmptyState, FilterChip, Images, PagedListView } from '~/components/ui';
import stores from '~/stores';
import { FilterBar, openSportsFilter, SportsChip } from '../FilterBar';
import { type PaneProps, usePane } from '../usePane';
import { CommunityFavorites } from './CommunityFavorites';
import { SearchPlayer } from './SearchPlayer';
import { SearchPlayersModel } from './SearchPlayersModel';

/** Favorites, the players of recent activities, and the community's players by sport and level. */
export const SearchCommunityPlayers = observer(({ visit }: PaneProps) => {
  const model = usePane(() => new SearchPlayersModel(), visit);
  const { filter, sportId } = model;
  // The first tap shows the section, and the next one opens the filter.
  const onSports = () => {
    // The section is tested before onFilter changes it. With no sport chosen, even the first tap
    // opens the filter, since there is nothing to narrow the list by yet.
    if (filter === 'sports' || !stores.states.filters.filterSportIds.length) void openSportsFilter();
    model.onFilter('sports');
  };
  // The levels show only while exactly one sport is filtered. Both keys force a remount: a new
  // sport gives the levels filter a fresh initial selection, and a new filter key gives the list a
  // fresh view.
  return (
    <>
      <FilterBar>
        {(['favorites', 'recent_activity'] as const).map((section) => (
          <FilterChip
            key={section}
            label={i18n.s(`common:${section}`)}
            isOn={filter === section}
            onPress={() => model.onFilter(section)}
          />
        ))}
        <SportsChip isOn={filter === 'sports'} onPress={onSports} />
      </FilterBar>
      {filter === 'sports' && sportId !== null && (
        <HorizontalLevelsFilter
          sportId={sportId}
          key={sportId}
          initialSelectedLevelId={model.sportLevelId}
          onChangeLevel={model.onChangeSportLevel}
        />
      )}
      <View style={styles.section}>
        {filter === 'favorites' && <CommunityFavorites />}
        {filter === 'recent_activity' && <CreateChatRecentActivity />}
        {filter === 'sports' && (
          <PagedListView
            key={model.filterKey}
            list={model.suggested}
            renderItem={(player) => <SearchPlayer player={player} sportId={sportId} />}
            empty={<EmptyState picture={Images.noResults()} title={i18n.s('search:no_match.players')} />}
          />
        )}
      </View>
    </>
  );
});

const styles = StyleSheet.create({ section: { flex: 1, backgroundColor: Colors.WHITE } });
