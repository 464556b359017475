import { Times } from 'contract';
import { computed, observable, observableRef, runInAction } from 'mobx';
import i18n from '~/common/i18n';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { BaseState } from '../base';
import type { DateRange } from './dateRange';

const MILES = ['USA', 'GBR'];
const everySport = () => Storage.sports.getAll().map(({ id }) => id);

interface FiltersCopy {
  active_community_id?: number | null;
  active_sport_id?: number | null;
  filter_sport_ids?: number[] | null;
  not_full?: boolean | null;
  max_distance?: number | null;
  times?: Times[] | null;
}

/** The active community and sport, and the filters of the activity lists. */
export class FiltersState extends BaseState {
  /** The community whose lists the app shows. */
  @observable accessor activeCommunityId: number | null = null;
  @observable accessor activeSportId: number | null = null;
  @observableRef accessor filterSportIds: readonly number[] = everySport();
  @observableRef accessor times: readonly Times[] = Object.values(Times);
  /** In `distanceUnit`; null for no limit. */
  @observable accessor maxDistance: number | null = null;
  /** Only meets that have spots left. */
  @observable accessor notFull = false;
  /** Null for every day from today on. It is not saved. */
  @observableRef accessor dateRange: DateRange | null = null;

  /** In the order of the catalogue. */
  @computed get userCommunities() {
    const ids = new Set(this.states.user.communityIds);
    return Storage.communities.getAll().filter(({ id }) => ids.has(id));
  }

  get activeCommunity() {
    return this.userCommunities.find(({ id }) => id === this.activeCommunityId);
  }

  get activeSport() {
    return this.activeSportId === null ? null : (Storage.sports.getSportById(this.activeSportId) ?? null);
  }

  @computed get filterSports() {
    return Storage.sports.getSportsByIds(this.filterSportIds).filter((sport) => sport !== undefined);
  }

  get distanceUnit(): 'mi' | 'km' {
    return MILES.includes(this.activeCommunity?.country_code ?? '') ? 'mi' : 'km';
  }

  /** The distance limit in effect: it needs the device's position, which does not survive a restart. */
  get appliedMaxDistance(): number | null {
    return this.states.app.ui.locationAware ? this.maxDistance : null;
  }

  get shortCommunityName(): string {
    return this.activeCommunity?.name.split(', ')[0] ?? i18n.s('common:community');
  }

  /** The other filters are device preferences and are kept. */
  override async reset(): Promise<void> {
    runInAction(() => {
      this.activeCommunityId = null;
      this.activeSportId = null;
      this.filterSportIds = everySport();
    });
  }

  override async offlineSave(): Promise<void> {
    Storage.locals.saveCopy(LocalsStorageKeys.FiltersState, () => {
      const copy: FiltersCopy = {
        active_community_id: this.activeCommunityId,
        active_sport_id: this.activeSportId,
        filter_sport_ids: [...this.filterSportIds],
        not_full: this.notFull,
        max_distance: this.maxDistance,
        times: [...this.times],
      };
      // Double-encoded, because devices already store this key as a JSON string.
      return JSON.stringify(copy);
    });
  }

  /** Called at startup and again once the user is known. Never overwrites newer values from the server. */
  override async offlineLoad(): Promise<void> {
    this.restore<string>(LocalsStorageKeys.FiltersState, (text) => {
      const copy = JSON.parse(text) as FiltersCopy;
      const { communityIds, sportIds } = this.states.user;
      runInAction(() => {
        this.activeCommunityId ??= copy.active_community_id ?? communityIds[0] ?? null;
        this.activeSportId ??= copy.active_sport_id ?? sportIds[0] ?? null;
        this.filterSportIds = copy.filter_sport_ids ?? everySport();
        this.notFull = copy.not_full ?? false;
        this.times = copy.times ?? [];
        this.maxDistance = copy.max_distance ?? null;
      });
    });
  }
}
