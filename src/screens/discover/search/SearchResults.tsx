/*
 * Searches for the model's query and lists what comes back, limited to one type when a filter is
 * set and passing on the active community. The filter and the query form the key on which usePane
 * loads again. Old results remain for a short time during a load, and a query that looks like a
 * club code adds a button to the empty state.
 */
import { isClubCode, SearchReferenceType } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { PagedList } from '~/common/paging';
import { EmptyState, Images, PagedListView } from '~/components/ui';
import stores from '~/stores';
import type { SearchResult } from '~/stores/search';
import type { DiscoverFilters, DiscoverModel } from '../DiscoverModel';
import { usePane } from '../usePane';
import { SearchResultRow } from './SearchResultRow';

const TYPES: Record<DiscoverFilters, SearchReferenceType> = {
  meets: SearchReferenceType.Meet,
  clubs: SearchReferenceType.Group,
  players: SearchReferenceType.Player,
  competitions: SearchReferenceType.Competition,
  coaches: SearchReferenceType.Coach,
};

/** In milliseconds. Without it, the list would flicker at each pause in typing. */
const KEEP_OLD_RESULTS = 300;

function createSearch(model: DiscoverModel) {
  const { services, states } = stores;
  const list = new PagedList<SearchResult>({
    // One response has all results.
    pageSize: Infinity,
    // Ids can repeat between types, so the type is part of the key.
    keyOf: ({ referenceId, referenceType }) => `${referenceType} ${referenceId}`,
    async load() {
      const type = model.searchFilter && TYPES[model.searchFilter];
      const { models } = await services.search.search(model.query, type, states.filters.activeCommunityId);
      // Hidden results are dropped here, after the response.
      return models?.filter(({ isVisible }) => isVisible) ?? null;
    },
  });
  let clearing: ReturnType<typeof setTimeout>;
  return {
    list,
    // Each load has its own timer, kept in a constant. When an earlier load finishes late, it
    // clears just its own timer, and the newer load's timer still runs. A response within 300 ms
    // thus replaces the old results directly, and a slower one leaves the list cleared in the
    // meantime.
    load() {
      clearTimeout(clearing);
      const own = setTimeout(list.clear, KEEP_OLD_RESULTS);
      clearing = own;
      void list.load().then(() => clearTimeout(own));
    },
    get filterKey() {
      return `${model.searchFilter} ${model.query}`;
    },
  };
}

const renderResult = (result: SearchResult) => <SearchResultRow result={result} />;

/** The search leaves out private clubs, also for their code, with which people can ask to join. */
const enterClubCode = () => ({
  label: i18n.s('groups:enter_club_code'),
  onPress: () => void stores.services.navigation.post('/overlays/onboard/club-code', { no_skip: true }),
});

export const SearchResults = observer(({ model }: { model: DiscoverModel }) => {
  const { filterKey, list } = usePane(() => createSearch(model), model.visits);
  return (
    <PagedListView
      key={filterKey}
      list={list}
      renderItem={renderResult}
      empty={
        <EmptyState
          picture={Images.noResults()}
          title={i18n.s('search:no_match.title')}
          text={i18n.s('search:no_match.text')}
          action={isClubCode(model.query) ? enterClubCode() : undefined}
        />
      }
    />
  );
});
