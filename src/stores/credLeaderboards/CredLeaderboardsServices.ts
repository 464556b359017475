import type { CredLeaderboardSummaryRecord } from 'contract';
import { asyncTime } from '~/common/timings';
import { BaseAPI, BaseService } from '../base';
import { CredLeaderboard } from './CredLeaderboard';
import { CredLeaderboardSummary } from './CredLeaderboardSummary';

export class CredLeaderboardsAPI extends BaseAPI {
  loadCredLeaderboards(kudo_dimension_id: number, community_id: number | null, timeframe: string) {
    const board = { kudo_dimension_id, community_id, timeframe };
    return this.gateway.sendWithToken('GET', '/leaderboards/street-cred', board);
  }
  loadCredLeaderboardsSummary(sport_id: number, community_id: number | null, timeframe: string) {
    return this.gateway.sendWithToken('GET', '/leaderboards/summary', { sport_id, community_id, timeframe });
  }
}

/** The boards of the active community, for a month ("2027-03") or a year so far. */
export class CredLeaderboardsServices extends BaseService {
  readonly api = new CredLeaderboardsAPI();

  /** Null when it could not be loaded. */
  @asyncTime()
  async loadCredLeaderboards(kudoDimensionId: number, timeframe: string): Promise<CredLeaderboard | null> {
    const { activeCommunityId } = this.states.filters;
    const { isSuccess, body } = await this.api.loadCredLeaderboards(
      kudoDimensionId,
      activeCommunityId,
      timeframe,
    );
    if (!isSuccess || !body?.leaderboard) return null;
    const board = new CredLeaderboard(this.states, body.leaderboard);
    this.services.players.getPlayersByUserIds(board.rankings.map(({ userId }) => userId));
    return board;
  }

  /** The heads of all boards of a sport; empty when they could not be loaded. */
  @asyncTime()
  async loadCredLeaderboardSummary(sportId: number, timeframe: string): Promise<CredLeaderboardSummary[]> {
    const { activeCommunityId } = this.states.filters;
    const response = await this.api.loadCredLeaderboardsSummary(sportId, activeCommunityId, timeframe);
    if (!response.isSuccess) return [];
    const boards: CredLeaderboardSummaryRecord[] = response.body;
    const ranked = boards.flatMap(({ rankings }) => rankings.map(({ user_id }) => user_id));
    this.services.players.getPlayersByUserIds(ranked);
    return boards.map((board) => new CredLeaderboardSummary(this.states, board));
  }
}
