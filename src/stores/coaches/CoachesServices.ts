import { type CoachRecord, CoachStatus } from 'contract';
import { runInAction } from 'mobx';
import { getCurrentTimestamp } from '~/common/time';
import { asyncTime, time } from '~/common/timings';
import { BaseService, readToEnd, type WithModels } from '../base';
import { Coach } from './Coach';
import { CoachAPI } from './CoachAPI';
import { CoachMediaServices } from './CoachMediaServices';
import { CoachServices } from './CoachServices';

/** Loads the coaches that match the filters' location and sports. */
export class CoachesServices extends BaseService {
  readonly api = new CoachAPI();
  readonly coach = new CoachServices(this.services, this.states);
  readonly coachMedia = new CoachMediaServices(this.services, this.states);
  private requests = 0;

  /** Excludes the user's own profiles. With `replace`, all other cached coaches are dropped. */
  @asyncTime()
  async loadFilteredCoaches(userId?: number, replace = false): Promise<WithModels<Coach>> {
    const { coaches, filters, user } = this.states;
    const { activeCommunityId, filterSportIds } = filters;
    const request = ++this.requests;
    const records: CoachRecord[] = [];
    const load = (skip: number) =>
      this.api.loadCoaches({
        userId,
        communityIds: activeCommunityId === null ? [] : [activeCommunityId],
        sportIds: filterSportIds,
        excludeUserIds: user.userId === null ? [] : [user.userId],
        skip,
      });
    const response = await readToEnd(load, ({ body }) => void records.push(...(body ?? [])));
    runInAction(() => (coaches.lastRetrieved = getCurrentTimestamp()));
    if (!response.isSuccess) return response;
    // A stale response is still merged, but does not replace the cached list.
    const models = coaches.merge(records, replace && request === this.requests);
    if (userId === undefined) this.services.players.getPlayersByUserIds(models.map((coach) => coach.userId));
    return Object.assign(response, { models });
  }

  /** A draft, which is not cached until it is saved. */
  @time()
  generateNewCoach(): Coach {
    const { userId, communityIds } = this.states.user;
    const status = CoachStatus.Inactive;
    return new Coach(this.states, { user_id: userId, community_ids: communityIds, status });
  }
}
