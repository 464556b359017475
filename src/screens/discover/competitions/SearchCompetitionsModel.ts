/*
 * Supplies the competition search pane with its list, its tabs and its loading. The loader fills
 * the shared stores, and the list is computed from those stores in two steps: by community, sport
 * and time, then by the selected tab. A change in the stored competitions or the filters therefore
 * reaches the list without another request. Returning to the pane reloads when the last answer is
 * old or failed.
 */
import { CompetitionStatus, DenormalizedCompetitionScope } from 'contract';
import { computed, observable } from 'mobx';
import { Loader } from '~/common/loading';
import { getCurrentTimestamp } from '~/common/time';
import { BaseComponentModel } from '~/components/base';
import type { Competition } from '~/stores/competitions';
import { communityAndSportsKey, type PaneModel } from '../usePane';

const { Cancelled, Ended, Open, Started } = CompetitionStatus;

export const TABS = [
  { key: 'all', title: 'common:all', keeps: () => true },
  {
    key: 'registration',
    title: 'search:registration',
    // A missing registrationStart counts as 0, long past, so an open competition without one is
    // kept. A start equal to the current second is not yet kept, as the comparison is strict.
    keeps: ({ registrationStart, status }: Competition) =>
      status === Open && (registrationStart ?? 0) < getCurrentTimestamp(),
  },
  {
    key: 'happening_now',
    title: 'search:happening_now',
    keeps: ({ status }: Competition) => status === Started,
  },
] as const;

/** Cards count matches only in the user's own competitions, which the app loads in full anyway. */
const SCOPES = [DenormalizedCompetitionScope.Teams, DenormalizedCompetitionScope.TeamMembers];
const SECONDS_BETWEEN_RELOADS = 60;

/** Lists the stored competitions, so that the user's own drafts appear beside what the server returns. */
export class SearchCompetitionsModel extends BaseComponentModel implements PaneModel {
  @observable accessor tabActive: (typeof TABS)[number]['key'] = 'all';
  readonly loader = new Loader({
    load: () => this.stores.services.competitions.loadFilteredCompetitions(SCOPES),
    // The offline cache has only the user's own competitions, and would be mistaken for the whole list.
    cached: () => (this.stores.states.competitions.lastFilteredRetrieved ? this.competitions : undefined),
  });
  /**
   * Has to stay below loader, because class fields are initialized in the order they are written.
   */
  readonly load = this.loader.reload;

  get filterKey() {
    return communityAndSportsKey();
  }

  /**
   * Unless it has started, a competition leaves the list once its planned end is reached: with a
   * start of 1000 and a duration of 600 it is kept at 1599 and dropped at 1600. The filter yields
   * a new array, so sorting leaves the store's array untouched.
   */
  @computed get competitions(): Competition[] {
    const { competitions, filters } = this.stores.states;
    const now = getCurrentTimestamp();
    return competitions.competitions
      .filter(
        ({ communityId, duration, sportId, startDateTime, status }) =>
          status !== Cancelled &&
          status !== Ended &&
          communityId === filters.activeCommunityId &&
          filters.filterSportIds.includes(sportId) &&
          (status === Started || startDateTime + duration > now),
      )
      .sort((a, b) => a.startDateTime - b.startDateTime);
  }

  /**
   * The lookup finds a tab because the type of tabActive is derived from the keys of TABS.
   */
  @computed get filterCompetitions(): Competition[] {
    return this.competitions.filter(TABS.find(({ key }) => key === this.tabActive)!.keeps);
  }

  readonly onChangeTab = (key: typeof this.tabActive) => (this.tabActive = key);

  /**
   * A falsy result from refresh means failure here and is answered with the error indicator.
   */
  readonly onRefresh = async () => {
    if (!(await this.loader.refresh())) this.stores.services.app.ui.indicateError();
  };

  /**
   * An answer 59 seconds old is kept and one 60 seconds old is reloaded. A failed load is repeated
   * whatever its age, and a running one is left alone.
   */
  onActive(): void {
    const age = getCurrentTimestamp() - this.stores.states.competitions.lastFilteredRetrieved;
    if (!this.loader.isLoading && (this.loader.hasFailed || age >= SECONDS_BETWEEN_RELOADS))
      void this.loader.load();
  }
}
