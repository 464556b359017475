/*
 * Provides the row of filter chips that panes put above their lists, and the sports chip that
 * several of them share. Both components observe the stores directly, so a new community or sports
 * filter updates them without props from the pane.
 */
import { observer } from 'mobx-react-lite';
import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Storage } from '~/common/storage';
import { sportName } from '~/components/sports/sportNames';
import { ChipRow, FilterChip, scale } from '~/components/ui';
import stores from '~/stores';

/** The chips above a pane: the active community, then the pane's own. */
export const FilterBar = observer(({ children }: PropsWithChildren) => (
  <ChipRow contentContainerStyle={styles.row}>
    <FilterChip
      icon="ico-home"
      label={stores.states.filters.shortCommunityName}
      onPress={() => stores.services.navigation.post('/overlays/active-community/switch')}
    />
    {children}
  </ChipRow>
));

export const openSportsFilter = () => stores.services.navigation.post('/overlays/filter-sports');

/** By default it is on while the sports are narrowed, and opens the sports filter. */
export const SportsChip = observer(
  ({ isOn, onPress = openSportsFilter }: { isOn?: boolean; onPress?: () => void }) => {
    const sports = stores.states.filters.filterSports;
    // No sports and all sports both count as not narrowed. Of ten sports, one selected adds its
    // name to the label, three add " · 3", and none or ten add nothing.
    const isNarrowed = sports.length > 0 && sports.length < Storage.sports.getAll().length;
    const value = isNarrowed ? ` · ${sports.length === 1 ? sportName(sports[0]!) : sports.length}` : '';
    // With `??`, an explicit `isOn={false}` also overrides the default.
    return <FilterChip label={i18n.s('common:sports') + value} isOn={isOn ?? isNarrowed} onPress={onPress} />;
  },
);

const styles = StyleSheet.create({
  row: { gap: scale(7), paddingHorizontal: scale(12), paddingVertical: scale(10) },
});
