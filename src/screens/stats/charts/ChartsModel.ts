import { type Sport, TeamRankingTimeframe } from 'contract';
import { actionBound, observable, observableRef, runInAction } from 'mobx';
import i18n from '~/common/i18n';
import { PagedList } from '~/common/paging';
import { BaseComponentModel } from '~/components/base';
import type { TextFilter } from '~/components/ui';
import type { TeamRanking } from '~/stores/statistics';

/** In place of a team size: all teams of the user. */
export const OWN_TEAMS = -1;
const timeframe = TeamRankingTimeframe.AllTime;

function sizeLabel(sport: Sport | null, num: number): string {
  const key = `team_size.${num > 4 ? 'x' : num}`;
  return i18n.s(`matches:${sport?.key}.${key}`, { num }) || i18n.s(`matches:${key}`, { num });
}

/** The ranking of stats teams in the active community and sport, by team size. */
export class ChartsModel extends BaseComponentModel {
  @observable accessor numUsers: number | null = null;
  /** Null until they have loaded for the active community and sport. */
  @observableRef private accessor types: { sizes: readonly number[]; hasOwnTeams: boolean } | null = null;

  readonly list = new PagedList<TeamRanking>({
    load: async ({ offset, limit }) => {
      if (!this.types && !(await this.loadTypes())) return null;
      const { filters, user } = this.stores.states;
      const { activeCommunityId: communityId, activeSportId: sportId } = filters;
      if (communityId === null || sportId === null) return [];
      const teams =
        this.numUsers === OWN_TEAMS ? { userId: user.userId! } : { teamSize: this.numUsers ?? undefined };
      const filter = { communityId, sportId, timeframe, ...teams };
      return this.stores.services.statistics.getTeamRankings(filter, offset, limit);
    },
    keyOf: ({ statsTeamsRankingId }) => statsTeamsRankingId,
  });

  get filterKey(): string {
    const { activeCommunityId, activeSportId } = this.stores.states.filters;
    return `${activeCommunityId} ${activeSportId}`;
  }

  get typeOptions(): TextFilter[] {
    if (!this.types) return [];
    const sport = this.stores.states.filters.activeSport;
    const allowed = sport?.valid_team_sizes ?? [];
    const sizes = this.types.sizes
      .filter((size) => !allowed.length || allowed.includes(size))
      .sort((a, b) => a - b)
      .map((value) => ({ value, label: sizeLabel(sport, value) }));
    const own = { value: OWN_TEAMS, label: i18n.s('stats:my_rankings'), separate: true };
    return this.types.hasOwnTeams ? [own, ...sizes] : sizes;
  }

  /** Starts over, with the team sizes. */
  @actionBound load(): Promise<boolean> {
    this.types = null;
    return this.list.reload();
  }

  @actionBound onChangeTypes(numUsers: number): void {
    this.numUsers = numUsers;
    void this.list.reload();
  }

  /** False when a request failed, or the community or sport has changed meanwhile. */
  private async loadTypes(): Promise<boolean> {
    const { filterKey } = this;
    const { activeCommunityId, activeSportId, activeSport } = this.stores.states.filters;
    if (activeCommunityId === null || activeSportId === null) return true;
    const { statistics } = this.stores.services;
    const [{ models: sizes }, { models: ownTeamIds }] = await Promise.all([
      statistics.getTeamSizes(activeCommunityId, activeSportId, timeframe),
      statistics.getUserStatTeamIds(activeCommunityId, activeSportId),
    ]);
    if (!sizes || !ownTeamIds || filterKey !== this.filterKey) return false;
    // An overlapping request came back first, and the user may have chosen a size since.
    if (this.types) return true;
    runInAction(() => {
      this.types = { sizes, hasOwnTeams: ownTeamIds.length > 0 };
      const preferred = [this.numUsers, activeSport?.default_team_size];
      this.numUsers = preferred.find((size) => size && sizes.includes(size)) ?? sizes[0] ?? null;
    });
    return true;
  }
}
