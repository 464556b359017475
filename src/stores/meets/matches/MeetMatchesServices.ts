import type { CompetitionMatchStatus, MeetMatchGeneratorScheme } from 'contract';
import { runInAction } from 'mobx';
import { BaseService, type Wire } from '../../base';
import type { Meet } from '../Meet';
import type { MeetMatchConfig } from '../meetFields';
import { MeetMatch } from './MeetMatch';
import { MeetMatchesAPI } from './MeetMatchesAPI';

/** The matches that are played during a meet. The server works out who plays whom. */
export class MeetMatchesServices extends BaseService {
  readonly api = new MeetMatchesAPI();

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
    const { isSuccess, body } = await this.api.getMatches(meetId);
    if (isSuccess && body) this.replace(meet, body);
    return meet.matches;
  }

  async deleteMatches(meetId: number): Promise<void> {
    const meet = this.states.meets.getByMeetId(meetId);
    if (meet) await this.changeFirst(meet, { matches: [] }, () => this.api.deleteMatches(meetId));
  }

  async deleteMatch(meetId: number, matchId: string): Promise<void> {
    const meet = this.states.meets.getByMeetId(meetId);
    const match = meet?.matches.find(({ id }) => id === matchId);
    if (!meet || !match) return;
    const others = () => meet.matches.filter(({ id }) => id !== matchId);
    runInAction(() => (meet.matches = others()));
    const { isSuccess, isOutdated } = this.tellFailure(await this.api.deleteMatch(meetId, matchId));
    if (isOutdated) return;
    // A load from before may have brought it back.
    runInAction(() => (meet.matches = isSuccess ? others() : [...others(), match]));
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
    await this.changeFirst(match, { round, sublocationIdx, status }, () =>
      this.api.updateMatch(meetId, matchId, place),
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
    const { isSuccess, body } = await this.api.generateMatches(meetId, {
      scheme: config.scheme,
      participant_ids: config.participantIds,
      team_ids: config.teamIds,
      sublocations: config.sublocations,
      limit_rounds: config.limitRounds,
      persist,
      ranking_criteria: config.rankingCriteria,
      prioritize_least_matches: config.prioritizeLeastMatches,
    });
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
    const { isSuccess, body } = await this.api.persistMatches(meetId, matches, reset);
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

  /** The meet has these matches and no others. */
  private replace(meet: Meet, records: readonly Wire[] = []): MeetMatch[] {
    return runInAction(() => {
      const merged = this.mergeMatches(meet, records);
      meet.matches = merged;
      return merged;
    });
  }
}
