import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { getCurrentTimestamp } from '~/common/time';
import type { Wire } from '../../base';
import type { MeetMatchScore } from '../../meets/matches/MeetMatchScore';
import type { CompetitionScore } from './CompetitionScore';
import type { ScoreRecord } from './ScoreAPI';

export type ScoreSet = CompetitionScore | MeetMatchScore;

/** What is entered at the table, by wire name. */
const ENTERED = { team1_score: 'team1Score', team2_score: 'team2Score', score_type: 'scoreType' } as const;
type Name = keyof typeof ENTERED;
const NAMES = Object.keys(ENTERED) as Name[];

/** Milliseconds after the last change until it is sent. */
const PAUSE = 500;
export const ATTEMPTS = 3;
/** Milliseconds until what could not be sent is tried again. */
const NEXT_ATTEMPT = 5000;
/** Milliseconds for which news may still be older than what was sent. */
const LATE = 60_000;

interface Line {
  send(points: Wire): Promise<APIResponse>;
  /** Brings what the server has now, as a list of one. */
  ask(): Promise<APIResponse<ScoreRecord[]>>;
  /** What is shown is not what a record has said. */
  onDifference(): void;
  /** Saving has failed. Refused points are dropped; others are kept and retried. */
  onFailure(isRefused: boolean): void;
}

/**
 * Keeps the score of one set on this device. What is entered stands until the server has it, whatever replies, reloads
 * and live updates say meanwhile: they may be older. News that differ are a reason to ask the server, never to step
 * back. Only what was changed here is sent, so that two people can each count for one side.
 */
export class ScoreEntry {
  private readonly set: ScoreSet;
  private readonly line: Line;
  /** What the server has, as far as this device can tell. Nothing is known of a set that was never loaded. */
  private readonly known: Partial<Record<Name, unknown>> = {};
  private readonly sentAt: Partial<Record<Name, number>> = {};
  private timer?: ReturnType<typeof setTimeout>;
  private delivery: Promise<boolean> = Promise.resolve(true);
  private isSending = false;
  /** Somebody else may have changed what was entered here. */
  private isDoubtful = false;
  private isAsking = false;
  private isTold = false;
  /** Counts what was heard of the set, and what was sent. */
  private events = 0;

  constructor(set: ScoreSet, line: Line, isKnown: boolean) {
    this.set = set;
    this.line = line;
    if (isKnown) for (const name of NAMES) this.known[name] = this.held(name);
    // From now on every record of the set passes here first, whichever way it comes.
    const { parseJson } = set;
    set.parseJson = (record) => parseJson.call(set, record && this.sift(record)) as never;
  }

  /** Everything that was entered is with the server. */
  get isSettled(): boolean {
    return !this.isSending && !this.news;
  }

  /** To be called after each change. */
  enter(): void {
    this.deliverIn(PAUSE);
  }

  /** Brings to the server what it does not have; true when it has everything. */
  deliver(): Promise<boolean> {
    clearTimeout(this.timer);
    this.delivery = this.delivery.then(async () => {
      const isDone = await this.send();
      if (isDone) void this.dispelDoubt();
      return isDone;
    });
    return this.delivery;
  }

  /** The server has taken these points, from here or by another way. */
  agree(points: Wire): void {
    this.noteSent(points);
    for (const name of NAMES) if (name in points) this.known[name] = points[name];
  }

  /** What of a record the set may take over. */
  private sift(record: Wire): Wire {
    const { isTold } = this;
    this.events += 1;
    const sifted = { ...record };
    for (const name of NAMES) {
      const said = record[name];
      if (said === undefined) continue;
      const own = this.held(name);
      const isNews = own !== this.known[name];
      const mayBeOld = !isTold && getCurrentTimestamp(true) < (this.sentAt[name] ?? 0) + LATE;
      if (isTold || (!isNews && !mayBeOld)) this.known[name] = said;
      if (!isNews && !mayBeOld) continue;
      sifted[name] = own;
      if (said === own) continue;
      this.line.onDifference();
      this.doubt();
    }
    return sifted;
  }

  private held(name: Name): unknown {
    return (this.set as unknown as Record<string, unknown>)[ENTERED[name]];
  }

  /** What was entered and the server does not have. */
  private get news(): Wire | null {
    const names = NAMES.filter((name) => this.held(name) !== this.known[name]);
    return names.length ? Object.fromEntries(names.map((name) => [name, this.held(name)])) : null;
  }

  private noteSent(points: Wire): void {
    this.events += 1;
    for (const name of NAMES) if (name in points) this.sentAt[name] = getCurrentTimestamp(true);
  }

  private deliverIn(milliseconds: number): void {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.deliver(), milliseconds);
  }

  private async send(): Promise<boolean> {
    for (let attempt = 1; ; attempt += 1) {
      const { news } = this;
      if (!news) {
        this.set.isUnsaved = false;
        return true;
      }
      this.noteSent(news);
      this.isSending = true;
      const response = await this.line.send(news);
      this.isSending = false;
      if (response.isOutdated) return false;
      if (response.isSuccess) {
        this.agree(news);
        this.set.isUnsaved = false;
        return true;
      }
      if (attempt === ATTEMPTS) return this.fail(response, news);
    }
  }

  private fail({ isWorthRetrying }: APIResponse, news: Wire): false {
    if (!this.set.isUnsaved || !isWorthRetrying) this.line.onFailure(!isWorthRetrying);
    this.set.isUnsaved = isWorthRetrying;
    if (isWorthRetrying) {
      // Perhaps only the response was lost, so even a return to the previous value must be sent.
      for (const name of NAMES) if (name in news) delete this.known[name];
      this.deliverIn(NEXT_ATTEMPT);
    } else this.withdraw(news);
    return false;
  }

  /** The server will never take these points, for instance since the match is over. */
  private withdraw(news: Wire): void {
    this.agree(news);
    this.doubt();
  }

  private doubt(): void {
    this.isDoubtful = true;
    // Not before the record that raised it has been read. An earlier doubt may have come at a time when nobody could ask.
    setTimeout(() => void this.dispelDoubt(), 0);
  }

  /** Until everything is sent, the answer could not be told from an old one. */
  private async dispelDoubt(): Promise<void> {
    if (!this.isDoubtful || this.isAsking || !this.isSettled) return;
    this.isDoubtful = false;
    this.isAsking = true;
    const { events } = this;
    const { isSuccess, isOutdated, isWorthRetrying, body } = await this.line.ask();
    this.isAsking = false;
    if (isOutdated) return;
    if (isSuccess && events !== this.events) this.doubt();
    else if (isSuccess && body?.[0]) this.hear(body[0]);
    else if (isWorthRetrying) {
      this.isDoubtful = true;
      this.deliverIn(NEXT_ATTEMPT);
    }
  }

  private hear(record: Wire): void {
    this.isTold = true;
    runInAction(() => this.set.parseJson(record));
    this.isTold = false;
  }
}
