import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { getCurrentTimestamp } from '~/common/time';
import type { Wire } from '../../base';
import type { MeetMatchScore } from '../../meets/matches/MeetMatchScore';
import type { CompetitionScore } from './CompetitionScore';
import type { ScoreRecord } from './ScoreAPI';

export type ScoreSet = CompetitionScore | MeetMatchScore;

/** The fields that a scorer enters, by wire name. */
const ENTERED = { team1_score: 'team1Score', team2_score: 'team2Score', score_type: 'scoreType' } as const;
type Name = keyof typeof ENTERED;
const NAMES = Object.keys(ENTERED) as Name[];

/** The debounce delay of a save, in milliseconds. */
const PAUSE = 500;
export const ATTEMPTS = 3;
/** Milliseconds until a failed save is retried. */
const NEXT_ATTEMPT = 5000;
/** Milliseconds after a save during which incoming records may still predate it. */
const LATE = 60_000;

/** What the server hasn't confirmed yet. */
export interface UnsentPoints {
  points: Wire;
  /** The server's values before these changes. Those that it never sent are absent. Also who played, see `Line.teams`. */
  seen: Wire;
}

interface Line {
  /** Who plays the match, by wire name. A draw that changes gives the same set to others. */
  teams(): Wire;
  send(change: UnsentPoints): Promise<APIResponse>;
  /** Stores the change on the device until the server has it, and nothing from then on. */
  keep(change: UnsentPoints | null): void;
  /** Fetches the set from the server, as a list of one. */
  ask(): Promise<APIResponse<ScoreRecord[]>>;
  /** Called when the displayed score differs from an incoming record. */
  onDifference(): void;
  /** Saving has failed. Refused points are dropped; others are kept and retried. */
  onFailure(isRefused: boolean): void;
}

/**
 * Syncs the locally entered score of one set. Local changes take precedence until the server has saved them,
 * because responses, reloads and live updates may be stale. A conflicting record triggers a refetch instead
 * of a rollback. Only the changed fields are sent, so that two people can each score for one side, and what they were
 * counted from, so that a late request can't undo what somebody else has counted since.
 */
export class ScoreEntry {
  private readonly set: ScoreSet;
  private readonly line: Line;
  /** The last known server values. Empty for a set that was never loaded. */
  private readonly known: Partial<Record<Name, unknown>> = {};
  /** The last known server values before changes that may have arrived without a response. */
  private readonly seen: Partial<Record<Name, unknown>> = {};
  /** For whom the unsaved points were counted. */
  private teams: Wire | null = null;
  private readonly sentAt: Partial<Record<Name, number>> = {};
  private timer?: ReturnType<typeof setTimeout>;
  private delivery: Promise<boolean> = Promise.resolve(true);
  private isSending = false;
  /** Another user may have changed the values entered here, so a refetch is due. */
  private needsRefetch = false;
  private isRefetching = false;
  private isTold = false;
  /** Counts incoming records and sends, to detect a stale refetch. */
  private events = 0;

  constructor(set: ScoreSet, line: Line, isKnown: boolean) {
    this.set = set;
    this.line = line;
    if (isKnown) for (const name of NAMES) this.known[name] = this.held(name);
    // Intercepts `parseJson`, so that every record of the set is filtered, whatever its source.
    const { parseJson } = set;
    set.parseJson = (record) => parseJson.call(set, record && this.applicableValues(record)) as never;
  }

  /** All local changes are saved. */
  get isSettled(): boolean {
    return !this.isSending && !this.unsavedChanges;
  }

  /** Call after each change. */
  enter(): void {
    this.teams ??= this.line.teams();
    this.keepUnsent();
    this.deliverIn(PAUSE);
  }

  /** Continues with what the device has stored since it was last open. */
  resume({ points, seen }: UnsentPoints): void {
    const { team1_id, team2_id } = seen;
    this.teams = { team1_id, team2_id };
    runInAction(() => this.set.parseJson(points));
    for (const name of NAMES) if (name in points) this.forgetKnown(name, seen[name]);
    this.set.isUnsaved = true;
    void this.deliver();
  }

  /** Sends the unsaved changes. Resolves to true if everything is saved. */
  deliver(): Promise<boolean> {
    clearTimeout(this.timer);
    const isQueued = this.isSending;
    this.delivery = this.delivery.then(async () => {
      // The attempt before has just failed and is due again soon. Whoever finalizes the match waits for this one.
      if (isQueued && this.set.isUnsaved) return false;
      const isDone = await this.send();
      if (isDone) void this.refetchIfStale();
      return isDone;
    });
    return this.delivery;
  }

  /** Records that the server has accepted these points, whichever request sent them. */
  confirmSaved(points: Wire): void {
    this.noteSent(points);
    for (const name of NAMES)
      if (name in points) {
        this.known[name] = points[name];
        delete this.seen[name];
      }
    if (!this.unsavedChanges) this.teams = null;
    this.keepUnsent();
  }

  /** Filters a record down to the values that may be applied to the set. */
  private applicableValues(record: Wire): Wire {
    const { isTold } = this;
    this.events += 1;
    const sifted = { ...record };
    for (const name of NAMES) {
      const received = record[name];
      if (received === undefined) continue;
      const own = this.held(name);
      const isNews = own !== this.known[name];
      const mayBeOld = !isTold && getCurrentTimestamp(true) < (this.sentAt[name] ?? 0) + LATE;
      if (isTold || (!isNews && !mayBeOld)) this.known[name] = received;
      if (!isNews && !mayBeOld) continue;
      sifted[name] = own;
      if (received === own) continue;
      this.line.onDifference();
      this.markStale();
    }
    return sifted;
  }

  private held(name: Name): unknown {
    return (this.set as unknown as Record<string, unknown>)[ENTERED[name]];
  }

  /** The unsaved changes, or null if there are none. */
  private get unsavedChanges(): Wire | null {
    const names = NAMES.filter((name) => this.held(name) !== this.known[name]);
    return names.length ? Object.fromEntries(names.map((name) => [name, this.held(name)])) : null;
  }

  private changeOf(points: Wire): UnsentPoints {
    const before = Object.entries({ ...this.known, ...this.seen }).filter(([name]) => name in points);
    return { points, seen: { ...Object.fromEntries(before), ...this.teams } };
  }

  private keepUnsent(): void {
    const { unsavedChanges } = this;
    this.line.keep(unsavedChanges && this.changeOf(unsavedChanges));
  }

  /** Perhaps only the response was lost, so even a return to the previous value must be sent. */
  private forgetKnown(name: Name, before: unknown): void {
    if (before !== undefined && !(name in this.seen)) this.seen[name] = before;
    delete this.known[name];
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
    const start = getCurrentTimestamp(true);
    for (let attempt = 1; ; attempt += 1) {
      const { unsavedChanges } = this;
      if (!unsavedChanges) {
        this.teams = null;
        this.set.isUnsaved = false;
        return true;
      }
      this.noteSent(unsavedChanges);
      this.isSending = true;
      const response = await this.line.send(this.changeOf(unsavedChanges));
      this.isSending = false;
      if (response.isOutdated) return false;
      if (response.isSuccess) {
        this.confirmSaved(unsavedChanges);
        this.set.isUnsaved = false;
        return true;
      }
      const hasHung = getCurrentTimestamp(true) - start > NEXT_ATTEMPT;
      if (attempt === ATTEMPTS || hasHung) return this.fail(response, unsavedChanges);
    }
  }

  private fail({ isWorthRetrying }: APIResponse, unsavedChanges: Wire): false {
    if (!this.set.isUnsaved || !isWorthRetrying) this.line.onFailure(!isWorthRetrying);
    this.set.isUnsaved = isWorthRetrying;
    if (isWorthRetrying) {
      for (const name of NAMES) if (name in unsavedChanges) this.forgetKnown(name, this.known[name]);
      this.deliverIn(NEXT_ATTEMPT);
    } else this.withdraw(unsavedChanges);
    return false;
  }

  /**
   * Gives up on points that the server has rejected, for example because the match is over, and refetches.
   */
  private withdraw(unsavedChanges: Wire): void {
    this.confirmSaved(unsavedChanges);
    this.markStale();
  }

  private markStale(): void {
    this.needsRefetch = true;
    // Deferred until the conflicting record has been applied. Scheduled every time, because an earlier
    // refetch may not have been able to run.
    setTimeout(() => void this.refetchIfStale(), 0);
  }

  /**
   * Refetches the set, but only once everything is saved: until then, a fresh response looks like a stale
   * one.
   */
  private async refetchIfStale(): Promise<void> {
    if (!this.needsRefetch || this.isRefetching || !this.isSettled) return;
    this.needsRefetch = false;
    this.isRefetching = true;
    const { events } = this;
    const { isSuccess, isOutdated, isWorthRetrying, body } = await this.line.ask();
    this.isRefetching = false;
    if (isOutdated) return;
    if (isSuccess && events !== this.events) this.markStale();
    else if (isSuccess && body?.[0]) this.hear(body[0]);
    else if (isWorthRetrying) {
      this.needsRefetch = true;
      this.deliverIn(NEXT_ATTEMPT);
    }
  }

  private hear(record: Wire): void {
    this.isTold = true;
    runInAction(() => this.set.parseJson(record));
    this.isTold = false;
  }
}
