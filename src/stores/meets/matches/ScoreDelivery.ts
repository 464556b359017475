import { CompetitionMatchStatus } from 'contract';
import { runInAction } from 'mobx';
import { type APIResponse, cancelled, noReply, notFound } from '~/common/http';
import i18n from '~/common/i18n';
import { timeout } from '~/common/utilities';
import { BaseService, type Wire } from '../../base';
import { failureText } from '../../base/failureText';
import type { MeetMatch } from './MeetMatch';
import { MeetMatchScore } from './MeetMatchScore';

const { Completed } = CompetitionMatchStatus;

/** Milliseconds until a result that didn't reach the server is sent again. */
const NEXT_ATTEMPT = 5000;
/** Milliseconds that a draw waits for results. Minutes later, somebody else may have drawn and played the matches. */
const PATIENCE = 15_000;
/** Services show each failure, and a result is tried again and again. */
const SILENT = { silent: true };

type Points = Pick<MeetMatchScore, 'team1Score' | 'team2Score'>;

/** What the user has changed in a set. */
export interface SetChange {
  readonly id: string;
  readonly createdAt: number;
  readonly isRemoved: boolean;
  /** The sides that were scored. Empty for a set that was added without points. */
  readonly points: Partial<Points>;
  /** The server's points before that, for the same sides. */
  readonly seen: Partial<Points>;
}

export const isScored = ({ isRemoved, points }: SetChange): boolean =>
  !isRemoved && Object.keys(points).length > 0;

/** What the user has changed in a match when saving it. It is stored as JSON until it has reached the server. */
export interface ResultChange {
  readonly meetId: number;
  readonly place: Partial<Pick<MeetMatch, 'round' | 'sublocationIdx'>>;
  readonly sets: readonly SetChange[];
  /** The ids of the sets that the match had. */
  readonly seenSets: readonly string[];
  /** The match is completed with it. */
  readonly hasResult: boolean;
}

/** Sends the results of meet matches until they arrive, also once their page or the app was closed. */
export class ScoreDelivery extends BaseService {
  /** By match. */
  private readonly attempts = new Map<string, Promise<unknown>>();
  private timer?: ReturnType<typeof setTimeout>;

  /** What was saved last and hasn't reached the server yet. */
  unsentOf(matchId: string): ResultChange | undefined {
    return this.states.unsent.get('matchResult', matchId);
  }

  /** Resolves to the failure if something wasn't saved. Without a connection, the change is sent again and again. */
  async save(matchId: string, change: ResultChange): Promise<APIResponse | undefined> {
    const isFirst = !this.unsentOf(matchId);
    this.states.unsent.keep('matchResult', matchId, change);
    return this.deliver(matchId, change, { isFirst });
  }

  /** Call at the start of the app. */
  sendUnsent(): void {
    for (const [matchId, change] of this.states.unsent.all<ResultChange>('matchResult'))
      void this.deliver(matchId, change, { isRetry: true });
  }

  /** Call before matches are drawn from a meet's results. Resolves to the failure if one of them wasn't saved. */
  async sendNow(meetId: number): Promise<APIResponse | undefined> {
    const waiting = this.states.unsent.all<ResultChange>('matchResult');
    const sent = Promise.all(
      waiting.map(([matchId, change]) =>
        change.meetId === meetId ? this.deliver(matchId, change, { isRetry: true }) : undefined,
      ),
    );
    const failures = await Promise.race([sent, timeout(PATIENCE).then(() => [noReply()])]);
    // Another attempt may have sent it meanwhile.
    return failures.find((failure) => failure && !failure.isCancelled);
  }

  private async deliver(
    matchId: string,
    change: ResultChange,
    { isFirst = false, isRetry = false },
  ): Promise<APIResponse | undefined> {
    const isWanted = () => this.unsentOf(matchId) === change;
    const send = async () => {
      if (!isWanted()) return cancelled();
      return (isFirst ? undefined : await this.load(change.meetId)) ?? this.send(matchId, change);
    };
    // One attempt after the other, or both would add the same sets.
    const attempt = (this.attempts.get(matchId) ?? Promise.resolve()).then(send);
    this.attempts.set(matchId, attempt);
    const failure = await attempt;
    // A later save replaces it, or the user has signed out.
    if (!isWanted()) return failure;
    const { ui } = this.services.app;
    if (failure?.isWorthRetrying) {
      clearTimeout(this.timer);
      this.timer = setTimeout(() => this.sendUnsent(), NEXT_ATTEMPT);
      if (!isRetry) ui.indicateError(i18n.s('matches:score_unsaved'));
      return failure;
    }
    this.states.unsent.drop('matchResult', matchId);
    if (!failure && isRetry) {
      ui.indicate(i18n.s('common:saved'));
      // A list that was requested before this was saved may have put the old points back.
      void this.services.meets.matches.loadMeetMatches(change.meetId);
    }
    if (failure && !failure.isOutdated) {
      ui.indicateError(failureText(failure, 'matches:score_refused'));
      // Somebody else's points may still be on their way.
      await this.load(change.meetId);
    }
    return failure;
  }

  /** The last attempt may have arrived without a response. Resolves to the failure. */
  private async load(meetId: number): Promise<APIResponse | undefined> {
    const { meets } = this.services;
    const meet = await meets.loadMeetById(meetId, false);
    const response = meet.isSuccess ? await meets.matches.loadMeetMatches(meetId) : meet;
    return response.isSuccess ? undefined : response;
  }

  /** Resolves to the first failure. */
  private async send(matchId: string, change: ResultChange): Promise<APIResponse | undefined> {
    const { meetId, place, sets, hasResult } = change;
    const { matches } = this.services.meets;
    const stored = this.states.meets.getByMeetId(meetId)?.matches.find(({ id }) => id === matchId);
    if (!stored) return notFound();
    const isStored = (set: SetChange) => stored.scores.some(({ id }) => id === set.id);
    // Points take the status with them, as stats count only completed matches.
    const isAlone = hasResult && stored.status !== Completed && !sets.some(isScored);
    const updates = sets.filter((set) => isScored(set) && isStored(set));
    const responses = await Promise.all([
      ...updates.map((set) => this.changeSet(stored, set, change)),
      (isAlone || Object.keys(place).length > 0) &&
        matches.updateMatch(
          meetId,
          matchId,
          place.round,
          place.sublocationIdx,
          isAlone ? Completed : undefined,
          SILENT,
        ),
    ]);
    const failure = responses.find((response) => response && !response.isSuccess);
    // Sets are added only to points that were accepted.
    if (failure) return failure;
    const { score } = this.services.competitions;
    const rest = sets.filter((set) => set.isRemoved === isStored(set));
    const others = await Promise.all(
      rest.map((set) =>
        set.isRemoved
          ? score.deleteScore(set.id, meetId, null, matchId, SILENT)
          : this.createSet(stored, set, change),
      ),
    );
    return others.find((response) => !response.isSuccess);
  }

  private async changeSet(
    match: MeetMatch,
    { id, points, seen }: SetChange,
    { hasResult }: ResultChange,
  ): Promise<APIResponse> {
    const set = match.scores.find((held) => held.id === id)!;
    const before = { team1Score: set.team1Score, team2Score: set.team2Score };
    // The server does the same where only one side was entered.
    const empty = hasResult ? { team1Score: before.team1Score ?? 0, team2Score: before.team2Score ?? 0 } : {};
    runInAction(() => Object.assign(set, empty, points));
    const change = Object.assign(new MeetMatchScore(this.states), points);
    const alongside = { seen: this.wireOf(seen), status: hasResult ? Completed : undefined };
    const response = await this.services.competitions.score._updateScore(id, set, change, {
      ...SILENT,
      alongside,
    });
    runInAction(() => {
      if (!response.isSuccess) Object.assign(set, before);
      else if (hasResult) match.status = Completed;
    });
    return response;
  }

  private async createSet(
    match: MeetMatch,
    set: SetChange,
    { meetId, seenSets, hasResult }: ResultChange,
  ): Promise<APIResponse> {
    const { id, createdAt, points } = set;
    const completes = hasResult && isScored(set);
    const empty = { id, created_at: createdAt, team1_score: null, team2_score: null };
    const created = Object.assign(new MeetMatchScore(this.states, empty), points);
    const alongside = { seen: seenSets, status: completes ? Completed : undefined };
    // It joins the match once it is saved: an open card drops a set that was in the match and is gone.
    const response = await this.services.competitions.score.createScore(created, match.id, meetId, null, {
      ...SILENT,
      alongside,
    });
    runInAction(() => {
      // Of several new sets, any can be saved first.
      match.scores = match.scores.toSorted((a, b) => a.createdAt - b.createdAt);
      if (response.isSuccess && completes) match.status = Completed;
    });
    return response;
  }

  private wireOf(points: Partial<Points>): Wire {
    return Object.assign(new MeetMatchScore(this.states), points).toJSON();
  }
}
