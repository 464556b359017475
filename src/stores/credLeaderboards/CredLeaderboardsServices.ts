/*
 * Loads street cred rankings and turns the records into models. The service adds the active
 * community to each request, and once a response is there, it also asks the players service for
 * the ranked users. That call is not awaited: a ranking finds its user in the players state by id,
 * so a board can be returned before its players are loaded.
 */
import type { CredLeaderboardRecord, CredLeaderboardSummaryRecord } from 'contract';
import { asyncTime } from '~/common/timings';
import { attachModel, attachModels, BaseAPI, BaseService, type WithModel, type WithModels } from '../base';
import { CredLeaderboard } from './CredLeaderboard';
import { CredLeaderboardSummary } from './CredLeaderboardSummary';

export class CredLeaderboardsAPI extends BaseAPI {
  /**
   * The parameters are named as the server expects them, so they can be sent as they are. The
   * board comes wrapped in `leaderboard`, while the summary is a plain array.
   */
  loadCredLeaderboards(kudo_dimension_id: number, community_id: number | null, timeframe: string) {
    const board = { kudo_dimension_id, community_id, timeframe };
    return this.gateway.sendWithToken<{ leaderboard: CredLeaderboardRecord }>(
      'GET',
      '/leaderboards/street-cred',
      board,
    );
  }
  loadCredLeaderboardsSummary(sport_id: number, community_id: number | null, timeframe: string) {
    return this.gateway.sendWithToken<CredLeaderboardSummaryRecord[]>('GET', '/leaderboards/summary', {
      sport_id,
      community_id,
      timeframe,
    });
  }
}

/** The boards of the active community, for a month ("2027-03") or a year so far. */
export class CredLeaderboardsServices extends BaseService {
  readonly api = new CredLeaderboardsAPI();

  @asyncTime()
  async loadCredLeaderboards(
    kudoDimensionId: number,
    timeframe: string,
  ): Promise<WithModel<CredLeaderboard>> {
    // Read when the call starts, so switching communities later doesn't affect a request under
    // way.
    const { activeCommunityId } = this.states.filters;
    const response = await this.api.loadCredLeaderboards(kudoDimensionId, activeCommunityId, timeframe);
    return attachModel(response, ({ leaderboard }) => {
      const board = new CredLeaderboard(this.states, leaderboard);
      this.services.players.getPlayersByUserIds(board.rankings.map(({ userId }) => userId));
      return board;
    });
  }

  /** The top of every board of a sport. */
  @asyncTime()
  async loadCredLeaderboardSummary(
    sportId: number,
    timeframe: string,
  ): Promise<WithModels<CredLeaderboardSummary>> {
    const { activeCommunityId } = this.states.filters;
    const response = await this.api.loadCredLeaderboardsSummary(sportId, activeCommunityId, timeframe);
    return attachModels(response, (boards) => {
      // Collects the users of all boards for a single call. Someone ranked on two boards is listed
      // twice: users 5 and 6 on one and 6 on another give 5, 6, 6.
      const ranked = boards.flatMap(({ rankings }) => rankings.map(({ user_id }) => user_id));
      this.services.players.getPlayersByUserIds(ranked);
      return boards.map((board) => new CredLeaderboardSummary(this.states, board));
    });
  }
}
