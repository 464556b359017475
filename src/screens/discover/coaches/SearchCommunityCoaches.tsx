/*
 * Lists the coaches for the current community and sports, without those on either side of a block.
 * The model loads everything in one request and filters it on the device. `usePane` ties the model
 * to the pane, and the view is keyed by the same filter text.
 */
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { PagedList } from '~/common/paging';
import { BaseComponentModel } from '~/components/base';
import { EmptyState, Images, PagedListView } from '~/components/ui';
import type { Coach } from '~/stores/coaches';
import { FilterBar, SportsChip } from '../FilterBar';
import { SearchLoading } from '../SearchLoading';
import { communityAndSportsKey, type PaneModel, type PaneProps, usePane } from '../usePane';
import { SearchCoachCard } from './SearchCoachCard';

class CoachesModel extends BaseComponentModel implements PaneModel {
  readonly list = new PagedList<Coach>({
    // One response has all coaches.
    pageSize: Infinity,
    keyOf: ({ id }) => id,
    load: async () => {
      const { models } = await this.stores.services.coaches.loadFilteredCoaches(undefined, true);
      // The filter compares the coach's `userId`, while the list's key is the coach's own `id`.
      return models?.filter(({ userId }) => !this.blockedIds.includes(userId)) ?? null;
    },
  });
  readonly load = this.list.reload;

  /**
   * The blocked ids belong to the key because `load` filters by them. Blocking user 9 when 4 is
   * blocked already changes the ending from "4" to "4,9" and so the key.
   */
  get filterKey() {
    return `${communityAndSportsKey()} ${this.blockedIds.join()}`;
  }

  private get blockedIds(): number[] {
    const { blockedByUserIds, blockedUserIds } = this.stores.states.user;
    return [...blockedUserIds, ...blockedByUserIds];
  }
}

const renderCoach = (coach: Coach) => <SearchCoachCard coach={coach} />;

export const SearchCommunityCoaches = observer(({ visit }: PaneProps) => {
  const { filterKey, list } = usePane(() => new CoachesModel(), visit);
  return (
    <>
      <FilterBar>
        <SportsChip />
      </FilterBar>
      <PagedListView
        key={filterKey}
        list={list}
        renderItem={renderCoach}
        skeleton={<SearchLoading />}
        empty={<EmptyState picture={Images.noResults()} title={i18n.s('search:no_match.coaches')} />}
      />
    </>
  );
});
