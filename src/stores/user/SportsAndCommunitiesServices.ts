/*
 * Changes the sports and communities of the signed-in user. Each edit first works out the complete
 * new lists from the current state; `updateSports` or `updateCommunities` then hands those to
 * `optimistic` as the values to show and sends the differences to the server. The offline copies
 * of the user and the filters are saved only after the answer. The active community is held twice,
 * in the user and in the filters, and both have to move together.
 */
import { listChange } from 'contract';
import { runInAction } from 'mobx';
import { type APIResponse, nothingToSend } from '~/common/http';
import { Storage } from '~/common/storage';
import type { WriteOptions } from '../base';
import { ProfileServices } from './ProfileServices';

/** The signed-in user's sports and communities. Only what was added and removed is sent. */
export abstract class SportsAndCommunitiesServices extends ProfileServices {
  abstract loadFeatureFlags(): Promise<void>;

  /** Adds the sport of this level, or replaces the user's level and positions for it. */
  async addUserSports(levelId: number, positionIds: readonly number[] = []): Promise<APIResponse> {
    const [sport] = Storage.sports.getSportsByLevelIds([levelId]);
    if (!sport) return this.showNotFound();
    // The new level replaces whatever the user had for this sport. With levels [11, 21], where 11
    // and 12 belong to the same sport, adding 12 gives the others [21] and the new list [21, 12].
    const others = this.withoutSport(sport.id);
    const levels = [...others.levels, levelId];
    const positions = [...others.positions, ...positionIds];
    const response = await this.updateSports(levels, positions);
    if (!response.isSuccess) return response;
    // Becomes the active sport only if none is chosen yet, and only after the server accepted the
    // change.
    runInAction(() => (this.states.filters.activeSportId ??= sport.id));
    this.saveUserAndFilters();
    return response;
  }

  async removeSport(sportId: number): Promise<APIResponse> {
    const { levels, positions } = this.withoutSport(sportId);
    const response = await this.updateSports(levels, positions);
    if (!response.isSuccess) return response;
    this.saveUserAndFilters();
    const player = this.states.players.getByUserId(this.states.user.userId);
    // The cached player carries its own list of sports, apart from the user's level ids, so the
    // sport is taken out there too.
    if (player) player.sports = player.sports.filter((profile) => profile.sportId !== sportId);
    return response;
  }

  /** Sends nothing when the user belongs to it already. */
  async addCommunity(id: number, options?: WriteOptions): Promise<APIResponse> {
    const { communityIds } = this.states.user;
    return communityIds.includes(id)
      ? nothingToSend()
      : this.updateCommunities([...communityIds, id], id, options);
  }

  async removeCommunity(id: number, options?: WriteOptions): Promise<APIResponse> {
    const left = this.states.user.communityIds.filter((other) => other !== id);
    const active = this.states.filters.activeCommunityId;
    // With communities [3, 5, 8] and 5 active, removing 8 keeps 5, removing 5 activates 3, and
    // removing the only community leaves null.
    const stays = active !== null && left.includes(active);
    return this.updateCommunities(left, stays ? undefined : (left[0] ?? null), options);
  }

  /** Only sends the request. The caller updates and saves the local state. */
  async updateCommunityActive(id: number): Promise<APIResponse> {
    // Awaited first, so that the flags are requested after the server has answered the change of
    // community.
    const response = await this.api.updateUserCommunities(this.userId, { active_community_id: id });
    // The flags depend on the community, and the ads on the flags.
    await this.loadFeatureFlags();
    // Not awaited: it may wait for the user to answer the tracking prompt.
    void this.services.ads.thirdParty.init();
    return response;
  }

  private updateSports(levels: readonly number[], positions: readonly number[]): Promise<APIResponse> {
    const { user } = this.states;
    // Worked out here and not in the callback: by the time that runs, the user may already hold
    // the new lists, and the differences would come out empty.
    const changes = [
      listChange(user.sportsLevelsIds, levels),
      listChange(user.sportPositionIds, positions),
    ] as const;
    const shown = { sportsLevelsIds: levels, sportPositionIds: positions };
    return this.optimistic(user, shown, () => this.api.updateUserSports(this.userId, ...changes));
  }

  /**
   * `newActive` has three cases: a number activates that community, null leaves none active, and
   * undefined keeps the current one and is passed on as undefined.
   */
  private async updateCommunities(
    ids: readonly number[],
    newActive: number | null | undefined,
    options?: WriteOptions,
  ): Promise<APIResponse> {
    const { filters, user } = this.states;
    const before = filters.activeCommunityId;
    const active = newActive === undefined ? before : newActive;
    const shown = { communityIds: ids, activeCommunityId: active };
    const values = { community_ids: listChange(user.communityIds, ids), active_community_id: newActive };
    const send = () => this.api.updateUserCommunities(this.userId, values);
    // `optimistic` is given only the user, so the filter is set here and put back by hand after a
    // failure.
    runInAction(() => (filters.activeCommunityId = active));
    const response = await this.optimistic(user, shown, send, options);
    // The user this was sent for is no longer signed in, so the filters and offline copies must
    // not be touched.
    if (response.isOutdated) return response;
    if (!response.isSuccess) runInAction(() => (filters.activeCommunityId = before));
    this.services.app.followCommunities();
    this.saveUserAndFilters();
    void this.services.players.reloadChanged(this.userId);
    return response;
  }

  /**
   * Filters by the sport's own level and position ids. An unknown sport matches nothing, and both
   * lists come back complete.
   */
  private withoutSport(sportId: number) {
    const { sportsLevelsIds, sportPositionIds } = this.states.user;
    const sport = Storage.sports.getSportById(sportId);
    return {
      levels: sportsLevelsIds.filter((id) => !sport?.levels.some((level) => level.id === id)),
      positions: sportPositionIds.filter((id) => !sport?.positions.some((position) => position.id === id)),
    };
  }

  private saveUserAndFilters(): void {
    void this.states.user.offlineSave();
    void this.states.filters.offlineSave();
  }
}
