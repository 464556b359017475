import { compareShallow, computed, observable } from 'mobx';
import { Debouncer } from '~/common/utilities';
import { BaseComponentModel } from '~/components/base';
import type { Competition } from '~/stores/competitions';
import { isCompetitionListed, isMatchListed, isMeetListed, ownMatches, type ScheduleTab } from './activities';
import { type Day, sortIntoDays } from './days';

export type HomeTab = ScheduleTab | 'past' | 'suggested';

const REFRESH = 'home.activities.refresh';
/** The debounce time: one change often arrives as a burst of live updates. */
const DEBOUNCE_DELAY = 250;

/** Loads the user's upcoming meets, matches and competitions, and groups the cached ones by day. */
export class HomeSchedule extends BaseComponentModel {
  @observable accessor isRefreshing = false;
  /** The last load failed. Cached data stays. */
  @observable accessor hasFailed = false;
  @observable private accessor chosenTab: HomeTab | null = null;
  private loading?: Promise<void>;
  private readonly reload = new Debouncer(() => this.load(), DEBOUNCE_DELAY);
  private stopListening?: () => void;

  async open(): Promise<void> {
    this.stopListening = this.stores.states.app.bus.on(REFRESH, () => this.reload.call());
    await this.load();
  }

  close(): void {
    this.stopListening?.();
    this.reload.cancel();
  }

  /** A load in flight may miss a concurrent change, so another load is queued after it. */
  readonly load = async (): Promise<void> => {
    if (this.loading) {
      this.reload.call();
      return this.loading;
    }
    this.loading = this.ask();
    await this.loading;
    this.loading = undefined;
  };

  private async ask(): Promise<void> {
    const { competitions, meets } = this.stores.services;
    const replies = await Promise.all([
      meets.loadUserMeets(),
      competitions.loadUserCompetitions(true, this.tab === 'hidden'),
    ]);
    this.hasFailed = replies.some((reply) => reply && !reply.isSuccess);
  }

  readonly refresh = async (): Promise<void> => {
    this.isRefreshing = true;
    await this.load();
    this.isRefreshing = false;
  };

  /** Declined competitions are returned only when requested explicitly. */
  readonly choose = (tab: HomeTab): void => {
    this.chosenTab = tab;
    if (tab === 'hidden') void this.load();
  };

  /** Cached data is always shown; without any, the state is that of the first load. */
  @computed get state(): 'ready' | 'loading' | 'failed' {
    const { competitions, meets } = this.stores.states;
    if (this.hasActivities || (meets.lastUserRetrieved && competitions.lastUserRetrieved)) return 'ready';
    return this.hasFailed ? 'failed' : 'loading';
  }

  @computed get tabs(): readonly HomeTab[] {
    const isAtHome = this.hasActivities || this.stores.states.groups.joinedGroups.length > 0;
    return isAtHome ? ['rsvp', 'active', 'hidden', 'past'] : ['suggested', 'past'];
  }

  get tab(): HomeTab {
    return this.chosenTab && this.tabs.includes(this.chosenTab) ? this.chosenTab : this.tabs[0]!;
  }

  private get hasActivities(): boolean {
    const { competitions, meets } = this.stores.states;
    return meets.currentMeets.length > 0 || competitions.currentCompetitions.length > 0;
  }

  @computed({ equals: compareShallow }) get competitions(): readonly Competition[] {
    const { tab } = this;
    if (tab === 'past' || tab === 'suggested') return [];
    const { currentCompetitions } = this.stores.states.competitions;
    return currentCompetitions.filter((competition) => isCompetitionListed(competition, tab));
  }

  @computed get days(): readonly Day[] {
    const { tab } = this;
    if (tab === 'past' || tab === 'suggested') return [];
    const { competitions, meets } = this.stores.states;
    const matches = competitions.currentCompetitions.flatMap(ownMatches);
    return sortIntoDays(
      matches.filter((match) => isMatchListed(match, tab)),
      meets.currentMeets.filter((meet) => isMeetListed(meet, tab)),
    );
  }
}
