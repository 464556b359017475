/*
 * Serves player and team statistics: each method sends its request through StatisticsAPI and
 * attaches models, or plain numbers, to the response. Match summaries are fetched in batches and
 * joined. For pairings, rankings and team summaries, it also starts loading the players that the
 * results name by id. The team summary and the head-to-head take the active community from the
 * shared filters; other methods that need one get it from their arguments.
 */
import { MOST_MATCH_SUMMARIES, type PairingType, type TeamRankingTimeframe } from 'contract';
import { nothingToSend } from '~/common/http';
import { chunk } from '~/common/utilities';
import { attachModel, attachModels, BaseService, type WithModel, type WithModels } from '../base';
import { ActivitySummary } from './ActivitySummary';
import { DuprRanking } from './DuprRanking';
import { MatchSummary } from './MatchSummary';
import { Pairing } from './Pairing';
import {
  type DuprRankingsFilter,
  type MatchHistoryFilter,
  StatisticsAPI,
  type TeamRankingsFilter,
} from './StatisticsAPI';
import { StatsTeamH2H } from './StatsTeamH2H';
import { StatsTeamSummary } from './StatsTeamSummary';
import { TeamRanking } from './TeamRanking';

/**
 * Player and team statistics. Nothing is cached: the models belong to the caller. A failed response has no
 * `model` or `models`.
 */
export class StatisticsServices extends BaseService {
  readonly api = new StatisticsAPI();

  getActivityHistory(userId: number, skip = 0, limit = 10): Promise<WithModels<ActivitySummary>> {
    return this.withModels(ActivitySummary, this.api.getActivityHistory(userId, skip, limit));
  }

  getMatchHistory(filter: MatchHistoryFilter, skip = 0, limit = 10): Promise<WithModels<MatchSummary>> {
    return this.withModels(MatchSummary, this.api.getMatchHistory(filter, skip, limit));
  }

  /** With `force`, the server regenerates the summaries. */
  async getMatchSummaries(matchIds: readonly string[], force = false): Promise<WithModels<MatchSummary>> {
    // The batches of at most MOST_MATCH_SUMMARIES ids are requested at the same time. Promise.all
    // keeps their order, so the joined models follow the order of the batches, whichever reply
    // comes first.
    const responses = await Promise.all(
      chunk(matchIds, MOST_MATCH_SUMMARIES).map((ids) =>
        this.withModels(MatchSummary, this.api.getMatchSummaries(ids, force)),
      ),
    );
    // One failed batch fails the whole call: if the second of three fails, its response is
    // returned and the models of the other two are dropped. nothingToSend() supplies the response
    // when no batch has failed.
    const outcome = responses.find(({ isSuccess }) => !isSuccess) ?? nothingToSend();
    if (!outcome.isSuccess) return outcome;
    return Object.assign(outcome, { models: responses.flatMap(({ models = [] }) => models) });
  }

  getH2HMatchHistory(
    userId: number,
    otherUserId: number,
    skip = 0,
    limit = 10,
  ): Promise<WithModels<MatchSummary>> {
    return this.withModels(MatchSummary, this.api.getH2HMatchHistory(userId, otherUserId, skip, limit));
  }

  async getPairing(
    userId: number,
    sportId: number,
    type: PairingType,
    skip = 0,
    limit = 10,
  ): Promise<WithModels<Pairing>> {
    const response = await this.withModels(Pairing, this.api.getPairing(userId, sportId, type, skip, limit));
    // Runs after the reply, since the ids come from it, and isn't awaited. After a failure models
    // is undefined, which loadPlayers replaces with an empty list.
    this.loadPlayers(response.models?.map((pairing) => pairing.userId));
    return response;
  }

  async getTeamRankings(filter: TeamRankingsFilter, skip = 0, limit = 10): Promise<WithModels<TeamRanking>> {
    const response = await this.withModels(TeamRanking, this.api.getTeamRankings(filter, skip, limit));
    // A team can have several ids, so they are flattened: teams [5, 7] and [5, 9] give [5, 7, 5,
    // 9], repeats included.
    this.loadPlayers(response.models?.flatMap(({ userIds }) => userIds));
    return response;
  }

  async getDuprRankings(filter: DuprRankingsFilter): Promise<WithModels<DuprRanking>> {
    const response = await this.withModels(DuprRanking, this.api.getDuprRankings(filter));
    this.loadPlayers(response.models?.map(({ userId }) => userId));
    return response;
  }

  /** The player's rank, or 0 if unranked. */
  async getUserDuprRanking(filter: DuprRankingsFilter, userId: number): Promise<WithModel<number>> {
    const response = await this.api.getUserDuprRanking(filter, userId);
    // Number(null) is 0, so a null body becomes the rank 0, while a rank such as 3 stays 3.
    return attachModel(response, Number);
  }

  /** The team sizes that have rankings. */
  async getTeamSizes(
    communityId: number | null,
    sportId: number | null,
    timeframe: TeamRankingTimeframe,
  ): Promise<WithModels<number>> {
    const response = await this.api.getTeamSizes(communityId, sportId, timeframe);
    return attachModels(response, (body) => body);
  }

  /** The stats teams to which the signed-in user belongs. */
  async getUserStatTeamIds(communityId: number | null, sportId: number | null): Promise<WithModels<number>> {
    const response = await this.api.getUserStatTeamIds(communityId, sportId);
    return attachModels(response, (body) => body);
  }

  /** The team's results in the active community and sport, as in the rankings. */
  async getStatsTeamSummary(statsTeamId: number): Promise<WithModel<StatsTeamSummary>> {
    const { activeCommunityId, activeSportId } = this.states.filters;
    const request = this.api.getTeamSummary(statsTeamId, activeCommunityId, activeSportId);
    const response = await this.withModel(StatsTeamSummary, request);
    const { model } = response;
    // Covers the team and its opponents: team [5] with opponents [7] and [8] asks for 5, 7 and 8.
    // Without a model, the && passes undefined on and nothing is spread.
    this.loadPlayers(model && [model, ...model.opponents].flatMap(({ userIds }) => userIds));
    return response;
  }

  getStatsTeamH2H(
    sportId: number,
    statsTeam1Id: number,
    statsTeam2Id: number,
  ): Promise<WithModel<StatsTeamH2H>> {
    const { activeCommunityId } = this.states.filters;
    return this.withModel(
      StatsTeamH2H,
      this.api.getTeamH2H(activeCommunityId, sportId, statsTeam1Id, statsTeam2Id),
    );
  }

  /**
   * Rankings carry only user ids. Without this, a name would start to load only after its row has rendered.
   */
  private loadPlayers(userIds: readonly number[] = []): void {
    this.services.players.getPlayersByUserIds(userIds);
  }
}
