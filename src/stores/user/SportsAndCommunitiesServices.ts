import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { Storage } from '~/common/storage';
import { ProfileServices } from './ProfileServices';

/** What the signed-in user plays, and where. The lists always travel whole. */
export abstract class SportsAndCommunitiesServices extends ProfileServices {
  abstract loadFeatureFlags(): Promise<void>;
  /** The device holds communities that the server has not taken. */
  private hasRefusedCommunities = false;

  /** Adds the sport of this level, or replaces the level and the positions held for it. */
  async addUserSports(levelId: number, positionIds: readonly number[] = []): Promise<APIResponse | null> {
    const [sport] = Storage.sports.getSportsByLevelIds([levelId]);
    if (!sport) return null;
    const others = this.withoutSport(sport.id);
    const levels = [...others.levels, levelId];
    const positions = [...others.positions, ...positionIds];
    const response = this.tellFailure(await this.api.updateUserSports(this.userId, levels, positions));
    if (response.isOutdated) return response;
    this.holdSports(levels, positions);
    runInAction(() => (this.states.filters.activeSportId ??= sport.id));
    this.saveUserAndFilters();
    return response;
  }

  async removeSport(sportId: number): Promise<APIResponse> {
    const { levels, positions } = this.withoutSport(sportId);
    const shown = { sportsLevelsIds: levels, sportPositionIds: positions };
    const response = await this.changeFirst(this.states.user, shown, () =>
      this.api.updateUserSports(this.userId, levels, positions),
    );
    if (!response.isSuccess) return response;
    this.saveUserAndFilters();
    const player = this.states.players.getByUserId(this.states.user.userId);
    if (player) player.sports = player.sports.filter((profile) => profile.sportId !== sportId);
    return response;
  }

  async addCommunity(id: number): Promise<APIResponse | null> {
    const { communityIds } = this.states.user;
    if (communityIds.includes(id) && !this.hasRefusedCommunities) return null;
    return this.updateCommunities([...new Set([...communityIds, id])], id);
  }

  async removeCommunity(id: number): Promise<APIResponse> {
    const left = this.states.user.communityIds.filter((other) => other !== id);
    const active = this.states.filters.activeCommunityId;
    const stays = active !== null && left.includes(active);
    return this.updateCommunities(left, stays ? active : (left[0] ?? null));
  }

  /** The caller saves the filters. */
  async updateCommunityActive(id: number): Promise<APIResponse> {
    this.holdCommunities(this.states.user.communityIds, id);
    const response = await this.api.updateUserCommunities(this.userId, this.states.user.communityIds, id);
    // The flags depend on the community, and the ads on the flags.
    await this.loadFeatureFlags();
    await this.services.ads.thirdParty.init();
    return response;
  }

  private async updateCommunities(ids: readonly number[], active: number | null): Promise<APIResponse> {
    this.holdCommunities(ids, active);
    const response = await this.api.updateUserCommunities(this.userId, ids, active);
    if (response.isOutdated) return response;
    this.hasRefusedCommunities = !response.isSuccess;
    this.services.app.followCommunities();
    this.saveUserAndFilters();
    await this.services.players.reloadChanged(this.userId);
    return response;
  }

  private holdCommunities(communityIds: readonly number[], activeCommunityId: number | null): void {
    runInAction(() => {
      Object.assign(this.states.user, { communityIds, activeCommunityId });
      this.states.filters.activeCommunityId = activeCommunityId;
    });
  }

  private holdSports(sportsLevelsIds: readonly number[], sportPositionIds: readonly number[]): void {
    runInAction(() => Object.assign(this.states.user, { sportsLevelsIds, sportPositionIds }));
  }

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
