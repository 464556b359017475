import {
  CompetitionStatContextType,
  CompetitionStatsSummaryFormat,
  type StatsSummaryRecord,
  type StatSummaryUpdate,
} from 'contract';
import { runInAction } from 'mobx';
import type { RenderedImage } from '~/common/http';
import i18n from '~/common/i18n';
import { asyncTime } from '~/common/timings';
import { Debouncer } from '~/common/utilities';
import { attachModel, type WithModel, type WithModels } from '../../base';
import { CompetitionChangeServices } from '../CompetitionChangeServices';
import type { ScoreSet } from '../scores/ScoreEntry';
import { CompetitionStatAPI, type SummaryQuery } from './CompetitionStatAPI';
import { CompetitionStatsSummary, CompetitionStatsSummaryParticipant } from './CompetitionStatsSummary';

/** One tap on a player's stat counter. */
export interface StatChange {
  meetId?: number | null;
  competitionId?: string | null;
  matchId: string;
  scoreId: string;
  sportStatId: number;
  referenceId: string | number;
  diff: number;
}

/** The unsaved taps for one participant and stat in one set. */
interface Taps {
  score: ScoreSet;
  change: StatChange;
  userId: number | null;
  isSending: boolean;
}

interface Counted {
  statsSummary: readonly CompetitionStatsSummary[];
}

/** The debounce delay and maximum wait for sending taps, in milliseconds. */
const PAUSE = 700;
const LONGEST = 5000;

/** Records player stats, such as aces or rebounds, in competitions and meets. */
export class CompetitionStatServices extends CompetitionChangeServices {
  readonly api = new CompetitionStatAPI();
  private readonly taps = new Map<string, Taps>();
  private readonly debouncer = new Debouncer(() => this.sendAll(), PAUSE, LONGEST);

  /** Updates the count optimistically, and sends it batched with the taps that follow. */
  saveCompetitionStat(change: StatChange): void {
    const { competitionId, matchId, meetId, referenceId, scoreId, sportStatId, diff } = change;
    const match = this.services.competitions.score.findMatch(matchId, meetId, competitionId);
    const score = match?.scores.find(({ id }) => id === scoreId);
    if (!score) return;
    const key = `${scoreId} ${referenceId} ${sportStatId}`;
    const { userId } = this.states.user;
    const taps = this.taps.get(key) ?? { score, change: { ...change, diff: 0 }, userId, isSending: false };
    taps.change.diff += diff;
    this.taps.set(key, taps);
    runInAction(() => setCount(score, change, (count) => count + diff));
    this.debouncer.call();
  }

  private sendAll(): void {
    for (const [key, taps] of this.taps) if (!taps.isSending) void this.send(key, taps);
  }

  /** Requests are sent in sequence, so that the last response is the newest. */
  private async send(key: string, taps: Taps): Promise<void> {
    const { change, score, userId } = taps;
    if (userId !== this.states.user.userId) return void this.taps.delete(key);
    const { CompetitionParticipant, MeetParticipant } = CompetitionStatContextType;
    const { diff, referenceId, scoreId, sportStatId } = change;
    change.diff = 0;
    taps.isSending = true;
    const { isSuccess, isOutdated, isWorthRetrying, body } = await this.api.upsertStat({
      contextType: change.meetId ? MeetParticipant : CompetitionParticipant,
      contextId: referenceId,
      scoreId,
      sportStatId,
      diff,
    });
    taps.isSending = false;
    // Failed taps are rolled back, so that the scorer sees it and taps again.
    const count = (shown: number) => (isSuccess ? (body?.count ?? 0) + change.diff : shown - diff);
    runInAction(() => setCount(score, change, count));
    if (change.diff) this.debouncer.call();
    else this.taps.delete(key);
    if (isSuccess || isOutdated) return;
    // The server may have counted them although its response was lost. Tapping again would then count twice.
    if (isWorthRetrying)
      await this.loadStatsSummary({ ...change, format: CompetitionStatsSummaryFormat.JSON });
    this.services.app.ui.indicateError(i18n.s('matches:stat_unsaved'));
  }

  /** The summaries of a single match or set are also cached on it. */
  @asyncTime()
  async loadStatsSummary(query: SummaryQuery): Promise<WithModels<CompetitionStatsSummary>> {
    const response = await this.api.getStatsSummary(query);
    if (!response.isSuccess) return response;
    const records = Array.isArray(response.body) ? response.body : [];
    const summaries = records
      .filter(({ participants }) => participants.some(({ value }) => value !== 0))
      .map((record) => new CompetitionStatsSummary(this.states, record));
    const { competitionId, matchId, meetId, scoreId } = query;
    const match = matchId && this.services.competitions.score.findMatch(matchId, meetId, competitionId);
    const target = match && scoreId ? match.scores.find(({ id }) => id === scoreId) : match;
    if (target) this.keepTaps(target, () => (target.statsSummary = summaries));
    return Object.assign(response, { models: summaries });
  }

  /** The same summary as an image to share. */
  @asyncTime()
  async loadStatsSummaryImage(query: SummaryQuery): Promise<WithModel<RenderedImage>> {
    const response = await this.api.getStatsSummary({ ...query, format: CompetitionStatsSummaryFormat.JPG });
    return attachModel(response, (body) => (Array.isArray(body) ? undefined : body));
  }

  /** Applies a live update of a competition match's stats. */
  takeUpdate({ competition_id, match_id, score_id, ...update }: StatSummaryUpdate): void {
    const match = this.services.competitions.score.findMatch(match_id, null, competition_id);
    const score = match?.scores.find(({ id }) => id === score_id);
    if (match) runInAction(() => this.mergeStatsSummary(match, update.match_stat_summary));
    if (score) this.keepTaps(score, () => this.mergeStatsSummary(score, update.score_stat_summary));
  }

  /** The records are complete, so a missing count has been removed. */
  private mergeStatsSummary(target: Counted, records: readonly StatsSummaryRecord[]): void {
    const held = new Map(target.statsSummary.map((summary) => [summary.sportStatId, summary]));
    target.statsSummary = records.map(
      (record) =>
        held.get(record.sport_stat_id)?.parseJson(record) ?? new CompetitionStatsSummary(this.states, record),
    );
  }

  /** Preserves the counts with unsaved taps, which are newer than the loaded ones. */
  private keepTaps(target: Counted, take: () => void): void {
    const waiting = [...this.taps.values()].filter(({ score }) => score === target);
    const counts = waiting.map(({ change, score }) => [score, change, countOf(score, change)] as const);
    runInAction(() => {
      take();
      for (const [score, change, count] of counts) setCount(score, change, () => count);
    });
  }
}

type Whose = Pick<StatChange, 'sportStatId' | 'referenceId'>;

const summaryOf = (score: ScoreSet, { sportStatId }: Whose) =>
  score.statsSummary.find((summary) => summary.sportStatId === sportStatId);

const countOf = (score: ScoreSet, whose: Whose) =>
  summaryOf(score, whose)?.participants.find(({ referenceId }) => referenceId === whose.referenceId)?.value ??
  0;

function setCount(score: ScoreSet, whose: Whose, change: (count: number) => number): void {
  const { states } = score;
  const { referenceId, sportStatId } = whose;
  let summary = summaryOf(score, whose);
  if (!summary) {
    summary = new CompetitionStatsSummary(states, { sport_stat_id: sportStatId, participants: [] });
    score.statsSummary = [...score.statsSummary, summary];
  }
  const entry = summary.participants.find((other) => other.referenceId === referenceId);
  const value = change(entry?.value ?? 0);
  if (entry) entry.value = value;
  else {
    const record = { reference_id: referenceId, value };
    summary.participants = [...summary.participants, new CompetitionStatsSummaryParticipant(states, record)];
  }
}
