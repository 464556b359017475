import type { CompetitionMatchStatus, MeetMatchGeneratorScheme } from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { BaseService, StaleResponseGuard, type Wire } from '../../base';
import { askUntilAnswered } from '../askUntilAnswered';
import type { Meet } from '../Meet';
import type { MeetMatchConfig } from '../meetFields';
import { MeetMatch } from './MeetMatch';
import { MeetMatchesAPI } from './MeetMatchesAPI';

/** The matches that are played during a meet. The server works out who plays whom. */
export class MeetMatchesServices extends BaseService {
  readonly api = new MeetMatchesAPI();
  /** By meet. */
  private readonly responses = new StaleResponseGuard<number>();

  /** What is held already stays the same object, so that an open score sheet goes on with it. */
  mergeMatches(meet: Meet | undefined, records: readonly Wire[] = []): MeetMatch[] {
    if (!meet) return [];
    const held = new Map(meet.matches.map((match) => [match.id, match]));
    return runInAction(() => {
      const merged = records.map(
        (record) => held.get(record.id)?.parseJson(record) ?? new MeetMatch(this.states, record),
      );
      for (const match of merged) held.set(match.id, match);
      meet.matches = [...held.values()];
      return merged;
    });
  }

  async loadMeetMatches(meetId: number): Promise<readonly MeetMatch[]> {
    const meet = this.states.meets.getByMeetId(meetId);
    if (!meet) return [];
    const asked = this.responses.startRequest();
    const { isSuccess, body } = await askUntilAnswered(() => this.api.getMatches(meetId));
    if (!isSuccess || !body || this.responses.defers(meetId)) return meet.matches;
    if (this.responses.isStale(meetId, asked)) return this.loadMeetMatches(meetId);
    this.responses.accept(meetId, asked);
    return this.replace(meet, body);
  }

  async deleteMatches(meetId: number): Promise<void> {
    const meet = this.states.meets.getByMeetId(meetId);
    if (meet)
      await this.optimistic(meet, { matches: [] }, () =>
        this.sendChange(meetId, () => this.api.deleteMatches(meetId)),
      );
  }

  async deleteMatch(meetId: number, matchId: string): Promise<void> {
    const meet = this.states.meets.getByMeetId(meetId);
    const match = meet?.matches.find(({ id }) => id === matchId);
    if (!meet || !match) return;
    const others = () => meet.matches.filter(({ id }) => id !== matchId);
    runInAction(() => (meet.matches = others()));
    const send = () => this.api.deleteMatch(meetId, matchId);
    const { isSuccess, isOutdated } = this.showFailure(await this.sendChange(meetId, send));
    if (!isSuccess && !isOutdated) runInAction(() => (meet.matches = [...others(), match]));
  }

  async updateMatch(
    meetId: number,
    matchId: string,
    round: number | null,
    sublocationIdx: number | null,
    status: CompetitionMatchStatus,
  ): Promise<void> {
    const match = this.states.meets.getByMeetId(meetId)?.matches.find(({ id }) => id === matchId);
    if (!match) return;
    const place = { round, sublocation_idx: sublocationIdx, status };
    await this.optimistic(match, { round, sublocationIdx, status }, () =>
      this.sendChange(meetId, () => this.api.updateMatch(meetId, matchId, place)),
    );
  }

  /**
   * Null when nothing could be made; the caller says so. Without `persist` it is a preview, which `persistMatches` can
   * store; with it the answer is the meet's whole list.
   */
  async generateMatches(
    meetId: number,
    config: MeetMatchConfig,
    persist = false,
  ): Promise<MeetMatch[] | null> {
    const meet = this.states.meets.getByMeetId(meetId);
    if (!meet) return null;
    const send = () =>
      this.api.generateMatches(meetId, {
        scheme: config.scheme,
        participant_ids: config.participantIds,
        team_ids: config.teamIds,
        sublocations: config.sublocations,
        limit_rounds: config.limitRounds,
        persist,
        ranking_criteria: config.rankingCriteria,
        prioritize_least_matches: config.prioritizeLeastMatches,
      });
    const { isSuccess, body } = await (persist ? this.sendChange(meetId, send) : send());
    if (!isSuccess) return null;
    const records: Wire[] = body?.matches ?? [];
    return persist
      ? this.replace(meet, records)
      : records.map((record) => new MeetMatch(this.states, record));
  }

  /** Undefined when they were not stored; the caller says so. With `reset` they take the place of all matches. */
  async persistMatches(
    meetId: number,
    matches: readonly MeetMatch[],
    reset = true,
  ): Promise<MeetMatch[] | undefined> {
    const meet = this.states.meets.getByMeetId(meetId);
    if (!meet) return undefined;
    const send = () => this.api.persistMatches(meetId, matches, reset);
    const { isSuccess, body } = await this.sendChange(meetId, send);
    if (!isSuccess) return undefined;
    return reset ? this.replace(meet, body?.matches) : this.mergeMatches(meet, body?.matches);
  }

  /** `total_rounds` tells how many rounds there are until everybody has met. Null when it is not known. */
  async getGeneratorStats(
    scheme: MeetMatchGeneratorScheme,
    numParticipants: number,
    numSublocations: number,
  ): Promise<{ total_rounds: number } | null> {
    const { isSuccess, body } = await this.api.getGeneratorStats(scheme, numParticipants, numSublocations);
    return isSuccess ? body : null;
  }

  /** Loads that may not know of the change are not taken over. Afterwards they are made up for. */
  private sendChange(meetId: number, send: () => Promise<APIResponse>): Promise<APIResponse> {
    return this.responses.change(meetId, send, () => void this.loadMeetMatches(meetId));
  }

  /** The meet has these matches and no others. */
  private replace(meet: Meet, records: readonly Wire[] = []): MeetMatch[] {
    return runInAction(() => {
      const merged = this.mergeMatches(meet, records);
      meet.matches = merged;
      return merged;
    });
  }
}
