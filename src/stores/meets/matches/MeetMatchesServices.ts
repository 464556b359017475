import type { CompetitionMatchStatus, MeetMatchGeneratorScheme } from 'contract';
import { compareShallow, compareStructural, runInAction } from 'mobx';
import { type APIResponse, notFound } from '~/common/http';
import {
  attachModel,
  attachModels,
  BaseService,
  retryWhenOnline,
  StaleResponseGuard,
  type Wire,
  type WithModel,
  type WithModels,
  type WriteOptions,
} from '../../base';
import type { Meet } from '../Meet';
import type { MeetMatchConfig } from '../meetFields';
import { MeetMatch } from './MeetMatch';
import { MeetMatchesAPI } from './MeetMatchesAPI';
import { ScoreDelivery } from './ScoreDelivery';

/** An assignment notifies every view of the meet, so an unchanged list is left alone. */
function setMatches(meet: Meet, matches: MeetMatch[]): void {
  if (!compareShallow([...meet.matches], matches)) meet.matches = matches;
}

/** The matches of a meet. The server generates the pairings. */
export class MeetMatchesServices extends BaseService {
  readonly api = new MeetMatchesAPI();
  readonly scores = new ScoreDelivery(this.services, this.states);
  /** Keyed by meet id. */
  private readonly responses = new StaleResponseGuard<number>();
  readonly loadMeetMatches = retryWhenOnline(this.services, (meetId: number) => this.load(meetId));

  /** Cached matches keep their identity, so that an open score sheet stays bound to its match. */
  mergeMatches(meet: Meet | undefined, records: readonly Wire[] = []): MeetMatch[] {
    if (!meet) return [];
    const held = new Map(meet.matches.map((match) => [match.id, match]));
    void this.states.meets.offlineSave();
    return runInAction(() => {
      const merged = records.map((record) => {
        const match = held.get(record.id);
        if (!match) return new MeetMatch(this.states, record);
        // Every new result reloads all matches; only the changed ones notify their views.
        const isUnchanged = compareStructural(record, JSON.parse(JSON.stringify(match)));
        return isUnchanged ? match : match.parseJson(record);
      });
      for (const match of merged) held.set(match.id, match);
      setMatches(meet, [...held.values()]);
      return merged;
    });
  }

  async deleteMatches(meetId: number): Promise<APIResponse> {
    const meet = this.states.meets.getByMeetId(meetId);
    if (!meet) return this.showNotFound();
    return this.optimistic(meet, { matches: [] }, () =>
      this.sendChange(meetId, () => this.api.deleteMatches(meetId)),
    );
  }

  async deleteMatch(meetId: number, matchId: string): Promise<APIResponse> {
    const meet = this.states.meets.getByMeetId(meetId);
    const match = meet?.matches.find(({ id }) => id === matchId);
    if (!meet || !match) return this.showNotFound();
    const others = () => meet.matches.filter(({ id }) => id !== matchId);
    runInAction(() => (meet.matches = others()));
    const send = () => this.api.deleteMatch(meetId, matchId);
    const response = this.showFailure(await this.sendChange(meetId, send));
    if (!response.isSuccess && !response.isOutdated) runInAction(() => (meet.matches = [...others(), match]));
    return response;
  }

  /** What is undefined stays as it is. */
  async updateMatch(
    meetId: number,
    matchId: string,
    round?: number | null,
    sublocationIdx?: number | null,
    status?: CompetitionMatchStatus,
    options?: WriteOptions,
  ): Promise<APIResponse> {
    const match = this.states.meets.getByMeetId(meetId)?.matches.find(({ id }) => id === matchId);
    if (!match) return this.showNotFound(options);
    const change = { round, sublocation_idx: sublocationIdx, status };
    const send = () => this.sendChange(meetId, () => this.api.updateMatch(meetId, matchId, change));
    const shown = {
      ...(round !== undefined && { round }),
      ...(sublocationIdx !== undefined && { sublocationIdx }),
      ...(status !== undefined && { status }),
    };
    return this.optimistic(match, shown, send, options);
  }

  /**
   * Without `persist` it is a preview, which `persistMatches` can store; with it `models` is the meet's whole
   * list.
   */
  async generateMatches(
    meetId: number,
    config: MeetMatchConfig,
    persist = false,
    options?: WriteOptions,
  ): Promise<WithModels<MeetMatch>> {
    const meet = this.states.meets.getByMeetId(meetId);
    if (!meet) return this.showNotFound(options);
    const settings = {
      scheme: config.scheme,
      participant_ids: config.participantIds,
      team_ids: config.teamIds,
      sublocations: config.sublocations,
      limit_rounds: config.limitRounds,
      persist,
      ranking_criteria: config.rankingCriteria,
      prioritize_least_matches: config.prioritizeLeastMatches,
    };
    const createAll = () =>
      this.createOnce(
        options?.draft ?? {},
        (requestId) => this.api.generateMatches(meetId, settings, requestId),
        async () => (await this.api.getMatches(meetId)).withBody((matches) => ({ matches })),
      );
    const response = await (persist
      ? this.sendChange(meetId, createAll)
      : this.api.generateMatches(meetId, settings));
    return attachModels(this.showFailure(response, options), ({ matches }) =>
      persist ? this.replace(meet, matches) : matches.map((record) => new MeetMatch(this.states, record)),
    );
  }

  /** With `replaced` they are new rounds, which replace those matches unless they have points. */
  async persistMatches(
    meetId: number,
    matches: readonly (MeetMatch | Wire)[],
    replaced?: readonly MeetMatch[],
    options?: WriteOptions,
  ): Promise<WithModels<MeetMatch>> {
    const meet = this.states.meets.getByMeetId(meetId);
    if (!meet) return this.showNotFound(options);
    const send = () => this.api.persistMatches(meetId, matches, replaced);
    const response = this.showFailure(await this.sendChange(meetId, send), options);
    return attachModels(response, (body) =>
      replaced ? this.replace(meet, body.matches) : this.mergeMatches(meet, body.matches),
    );
  }

  /** `total_rounds` is the number of rounds until everybody has played each other. */
  async getGeneratorStats(
    scheme: MeetMatchGeneratorScheme,
    numParticipants: number,
    numSublocations: number,
  ): Promise<WithModel<{ total_rounds: number }>> {
    const response = await this.api.getGeneratorStats(scheme, numParticipants, numSublocations);
    return attachModel(response, (body) => body);
  }

  private async load(meetId: number): Promise<WithModels<MeetMatch>> {
    const meet = this.states.meets.getByMeetId(meetId);
    if (!meet) return notFound();
    const asked = this.responses.startRequest();
    const response = await this.api.getMatches(meetId);
    if (!response.isSuccess) return response;
    if (!response.body || this.responses.defers(meetId))
      return Object.assign(response, { models: [...meet.matches] });
    if (this.responses.isStale(meetId, asked)) return this.load(meetId);
    this.responses.accept(meetId, asked);
    return attachModels(response, (records) => this.replace(meet, records));
  }

  /** Loads that may predate the change are skipped, and repeated afterwards. */
  private sendChange<Body>(
    meetId: number,
    send: () => Promise<APIResponse<Body>>,
  ): Promise<APIResponse<Body>> {
    return this.responses.change(meetId, send, () => void this.loadMeetMatches(meetId));
  }

  /** Replaces all of the meet's matches. */
  private replace(meet: Meet, records: readonly Wire[] = []): MeetMatch[] {
    return runInAction(() => {
      const merged = this.mergeMatches(meet, records);
      setMatches(meet, merged);
      return merged;
    });
  }
}
