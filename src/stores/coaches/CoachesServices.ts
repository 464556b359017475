import { CoachStatus } from 'contract';
import { runInAction } from 'mobx';
import { getCurrentTimestamp } from '~/common/time';
import { asyncTime, time } from '~/common/timings';
import { BaseService, type WithModels } from '../base';
import { Coach } from './Coach';
import { CoachAPI } from './CoachAPI';
import { CoachMediaServices } from './CoachMediaServices';
import { CoachServices } from './CoachServices';

/** The coaches of the place and the sports that the filters name. */
export class CoachesServices extends BaseService {
  readonly api = new CoachAPI();
  readonly coach = new CoachServices(this.services, this.states);
  readonly coachMedia = new CoachMediaServices(this.services, this.states);
  private requests = 0;

  /** Without the user's own profiles. With `replace` the state holds nobody else afterwards. */
  @asyncTime()
  async loadFilteredCoaches(userId?: number, replace = false): Promise<WithModels<Coach>> {
    const { coaches, filters, user } = this.states;
    const { activeCommunityId, filterSportIds } = filters;
    const request = ++this.requests;
    const response = await this.api.loadCoaches({
      userId,
      communityIds: activeCommunityId === null ? [] : [activeCommunityId],
      sportIds: filterSportIds,
      excludeUserIds: user.userId === null ? [] : [user.userId],
    });
    runInAction(() => (coaches.lastRetrieved = getCurrentTimestamp()));
    if (!response.isSuccess) return response;
    // An answer that a newer request has overtaken adds to the state, but empties it no more.
    const models = coaches.merge(response.body, replace && request === this.requests);
    if (userId === undefined) this.services.players.getPlayersByUserIds(models.map((coach) => coach.userId));
    return Object.assign(response, { models });
  }

  /** It is held nowhere until it is saved. */
  @time()
  generateNewCoach(): Coach {
    const { userId, communityIds } = this.states.user;
    const status = CoachStatus.Inactive;
    return new Coach(this.states, { user_id: userId, community_ids: communityIds, status });
  }
}
