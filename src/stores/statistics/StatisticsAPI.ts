/*
 * Turns typed calls into requests to the statistics endpoints and returns the gateway's responses
 * without building models, which is left to StatisticsServices. Reads go through one private GET
 * helper; match summaries are posted. The methods differ in how arguments become wire keys: some
 * map camel case to snake case, others take parameters already named like the keys, and the DUPR
 * filter is sent unchanged.
 */
import type {
  ActivityHistoryRecord,
  DUPRRankingRecord,
  MatchSummaryRecord,
  PairingRecord,
  PairingType,
  PlayerGender,
  StatsTeamH2HRecord,
  StatsTeamRankingRecord,
  StatsTeamSummaryRecord,
  TeamRankingTimeframe,
} from 'contract';
import { path } from '~/common/http';
import { BaseAPI, listed } from '../base';

export interface MatchHistoryFilter {
  userId?: number;
  communityId?: number;
  sportIds?: readonly number[];
  sortBy?: string;
}

/**
 * communityId and sportId must be given, though they may be null; the optional fields may be left
 * out.
 */
export interface TeamRankingsFilter {
  communityId: number | null;
  sportId: number | null;
  timeframe: TeamRankingTimeframe;
  /** The number of players in a team. */
  teamSize?: number;
  /** Only the teams of this player. */
  userId?: number;
}

/** These keys are sent as they are, in camel case. */
export interface DuprRankingsFilter {
  communityId?: number | null;
  region?: string | null;
  gender?: PlayerGender | null;
  sortBy: 'duprDoubles' | 'duprSingles';
  skip?: number;
  limit?: number;
}

export class StatisticsAPI extends BaseAPI {
  /**
   * Body is the caller's claim about the reply and isn't checked here. The query is typed as a
   * plain object, so the compiler won't notice a misspelt key.
   */
  private get<Body>(address: string, query: object = {}) {
    return this.gateway.sendWithToken<Body>('GET', address, query);
  }

  getMatchSummaries(match_ids: readonly string[], force_generate: boolean) {
    // The parameter names become the keys of the body through the shorthand, so renaming match_ids
    // or force_generate would change the request. The other snake-case parameters in this class
    // work the same way.
    const matches = { match_ids, force_generate };
    return this.gateway.sendWithToken<MatchSummaryRecord[]>('POST', '/statistics/match-summaries', matches);
  }
  getActivityHistory(user_id: number, skip: number, limit: number) {
    return this.get<ActivityHistoryRecord[]>('/statistics/activity-history', { user_id, skip, limit });
  }
  getMatchHistory(
    { userId, communityId, sportIds, sortBy }: MatchHistoryFilter,
    skip: number,
    limit: number,
  ) {
    return this.get<MatchSummaryRecord[]>('/statistics/match-history', {
      user_id: userId,
      community_id: communityId,
      sport_ids: listed(sportIds),
      skip,
      limit,
      sort_by: sortBy,
    });
  }
  getH2HMatchHistory(userId: number, otherUserId: number, skip: number, limit: number) {
    return this.get<MatchSummaryRecord[]>(path`/statistics/h2h-match-history/${userId}/${otherUserId}`, {
      skip,
      limit,
    });
  }
  getPairing(userId: number, sport_id: number, type: PairingType, skip: number, limit: number) {
    return this.get<PairingRecord[]>(path`/statistics/pairing/${userId}`, { sport_id, type, skip, limit });
  }
  getTeamRankings(filter: TeamRankingsFilter, skip: number, limit: number) {
    return this.get<StatsTeamRankingRecord[]>('/statistics/stats-team-rankings', {
      community_id: filter.communityId,
      sport_id: filter.sportId,
      timeframe: filter.timeframe,
      num_users: filter.teamSize,
      user_id: filter.userId,
      skip,
      limit,
    });
  }
  getDuprRankings(filter: DuprRankingsFilter) {
    // The property names are the query keys: { sortBy: 'duprSingles', limit: 20 } is passed on
    // with just those two names, so renaming a field changes the request.
    return this.get<DUPRRankingRecord[]>('/statistics/dupr-rankings', filter);
  }
  getUserDuprRanking(filter: DuprRankingsFilter, userId: number) {
    return this.get<number>(path`/statistics/dupr-user-ranking/${userId}`, filter);
  }
  getTeamSizes(community_id: number | null, sport_id: number | null, timeframe: TeamRankingTimeframe) {
    return this.get<number[]>('/statistics/stats-team-sizes', { community_id, sport_id, timeframe });
  }
  getUserStatTeamIds(community_id: number | null, sport_id: number | null) {
    return this.get<number[]>('/statistics/user-stats-team-ids', { community_id, sport_id });
  }
  getTeamSummary(statsTeamId: number, community_id: number | null, sport_id: number | null) {
    return this.get<StatsTeamSummaryRecord>(path`/statistics/stats-team-summary/${statsTeamId}`, {
      community_id,
      sport_id,
    });
  }
  getTeamH2H(community_id: number | null, sport_id: number, statsTeam1Id: number, statsTeam2Id: number) {
    // The order of the ids matters: the first team in the address is team1 of the reply.
    return this.get<StatsTeamH2HRecord>(path`/statistics/stats-team-h2h/${statsTeam1Id}/${statsTeam2Id}`, {
      community_id,
      sport_id,
    });
  }
}
