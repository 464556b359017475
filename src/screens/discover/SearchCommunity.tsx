/*
 * Lays the panes out in a pager and keeps its position tied to the model's `activeFilter`. A swipe
 * or other selection in the pager goes out through `onChangeFilter` and comes back as a changed
 * model. Each pane gets a key that decides whether it survives being chosen again, and a visit
 * number.
 */
import { observer } from 'mobx-react-lite';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/components/ui';
import { Pager } from '~/components/ui/tabs/Pager';
import { SearchCommunityClubs } from './clubs/SearchCommunityClubs';
import { SearchCommunityCoaches } from './coaches/SearchCommunityCoaches';
import { SearchCompetitions } from './competitions/SearchCompetitions';
import { type DiscoverFilters, type DiscoverModel, filterOptions } from './DiscoverModel';
import { DiscoverMeets } from './meets/DiscoverMeets';
import { SearchCommunityPlayers } from './players/SearchCommunityPlayers';
import type { PaneProps } from './usePane';

/**
 * The `Record` type makes a new filter without a pane a type error.
 */
const PANES: Record<DiscoverFilters, ComponentType<PaneProps>> = {
  meets: DiscoverMeets,
  clubs: SearchCommunityClubs,
  players: SearchCommunityPlayers,
  competitions: SearchCompetitions,
  coaches: SearchCommunityCoaches,
};
const KEYS = filterOptions.map(({ key }) => key);

interface Props {
  model: DiscoverModel;
  onChangeFilter: (key: DiscoverFilters) => void;
}

/** These stay as they were left, with their scroll position. The others start again when they are chosen. */
const LASTING: readonly DiscoverFilters[] = ['meets', 'clubs'];

export const SearchCommunity = observer(({ model, onChangeFilter }: Props) => {
  const { activeFilter, choices, visits } = model;
  return (
    <Pager
      keys={KEYS}
      active={activeFilter}
      onSelect={onChangeFilter}
      renderPane={(key) => {
        // A lasting pane has the constant key 0. For coaches, the first choice gives 0 and the
        // next one 1, and React then replaces the pane. Panes that are not active get visit 0.
        const Pane = PANES[key];
        return (
          <View style={styles.pane}>
            <Pane
              key={LASTING.includes(key) ? 0 : (choices.get(key) ?? 0)}
              visit={key === activeFilter ? visits : 0}
            />
          </View>
        );
      }}
    />
  );
});

const styles = StyleSheet.create({ pane: { flex: 1, backgroundColor: Colors.LIGHTBLUE } });
