/*
 * Lists the active community's clubs for the sports in force. `ClubsModel` owns the paged list and
 * describes its filter, `usePane` connects the model to the pane's visits, and the view draws the
 * list. The banner for creating a club closes the list and also appears when there are no clubs.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { PagedList } from '~/common/paging';
import { BaseComponentModel } from '~/components/base';
import { CreateClubBanner } from '~/components/clubs/CreateClubBanner';
import { FindGroupsFullClubCard } from '~/components/clubs/FindGroupsFullClubCard';
import { Colors, PagedListView, scale, SvgIcon } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { FilterBar, SportsChip } from '../FilterBar';
import { SearchLoading } from '../SearchLoading';
import { communityAndSportsKey, type PaneModel, type PaneProps, usePane } from '../usePane';

class ClubsModel extends BaseComponentModel implements PaneModel {
  readonly list = new PagedList<Group>({
    pageSize: 8,
    keyOf: ({ id }) => id,
    load: async ({ offset, limit }) => {
      const { models } = await this.stores.services.groups.loadCommunityGroups({
        sportIds: this.sportIds,
        skip: offset,
        limit,
      });
      // Sorts only the page just loaded, latest update first. The order across pages is the
      // service's. A response without models becomes null, not an empty page.
      return models?.sort((a, b) => b.updatedAt - a.updatedAt) ?? null;
    },
  });
  /**
   * Field initializers run in order, so `list` must be declared before this.
   */
  readonly load = this.list.reload;

  get filterKey() {
    return communityAndSportsKey();
  }

  /**
   * The first non-empty choice wins: the filter, then the user's own sports, then all sports. With
   * no filter and user sports [3, 5], it returns [3, 5].
   */
  private get sportIds(): readonly number[] {
    const { filters, user } = this.stores.states;
    return (
      [filters.filterSportIds, user.sportIds].find((ids) => ids.length) ??
      this.storage.sports.getAll().map(({ id }) => id)
    );
  }

  /**
   * A load that is already running is left to finish instead of being joined by a refresh.
   */
  onActive() {
    if (this.list.state !== 'loading') void this.list.refreshAll();
  }
}

const renderClub = (club: Group) => <FindGroupsFullClubCard key={club.id} club={club} />;

export const SearchCommunityClubs = observer(({ visit }: PaneProps) => {
  // `filterKey` is also the list view's key, so another filter mounts a new view, scrolled to the
  // top.
  const { filterKey, list } = usePane(() => new ClubsModel(), visit);
  return (
    <>
      <FilterBar>
        <SportsChip />
      </FilterBar>
      <PagedListView
        key={filterKey}
        list={list}
        renderItem={renderClub}
        skeleton={<SearchLoading />}
        footer={<CreateClubBanner />}
        empty={
          <View style={styles.empty}>
            <View style={styles.badge}>
              <SvgIcon name="ico-victory" size={60} color={Colors.BLUE} />
            </View>
            <CreateClubBanner />
          </View>
        }
      />
    </>
  );
});

const styles = StyleSheet.create({
  empty: { alignItems: 'center', paddingTop: scale(40) },
  badge: { padding: scale(24), borderRadius: scale(80), backgroundColor: Colors.GREEN },
});
