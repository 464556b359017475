import { CompetitionMatchStatus } from 'contract';
import { runInAction } from 'mobx';
import { type APIResponse, cancelled } from '~/common/http';
import i18n from '~/common/i18n';
import { getCurrentTimestamp } from '~/common/time';
import { BaseService } from '../../base';
import { failureText } from '../../base/failureText';
import type { Meet } from '../Meet';
import type { MeetMatch } from './MeetMatch';
import { MeetMatchScore } from './MeetMatchScore';

const { Completed } = CompetitionMatchStatus;

/** Milliseconds until a draft that didn't reach the server is sent again. */
const NEXT_ATTEMPT = 5000;
/** Services show each failure, and a draft is tried again and again. */
const SILENT = { silent: true };
const SCORE_SIDES = ['team1Score', 'team2Score'] as const;

type Points = Pick<MeetMatchScore, (typeof SCORE_SIDES)[number]>;

interface DraftSet extends Readonly<Points> {
  readonly id: string;
  readonly createdAt: number;
  readonly isRemoved: boolean;
  readonly isChanged: boolean;
  readonly hasValue: boolean;
  /** What a save sends. */
  readonly changes: Partial<Points>;
}

/** The sets, round and court of a match as the user has saved them. */
export interface SavedDraft {
  readonly meet: Meet;
  readonly match: MeetMatch;
  readonly sets: readonly DraftSet[];
  readonly initial: Pick<MeetMatch, 'round' | 'sublocationIdx'>;
  /** The match itself, unless it is gone. */
  readonly stored: MeetMatch | undefined;
  readonly canScore: boolean;
  readonly canUpdateScore: boolean;
  readonly hasMoved: boolean;
  /** Takes over what others have saved. */
  follow(): void;
}

/** The points of both sides, by set. */
type PointsBySet = Map<string, number[]>;
const pointsOf = (sets: readonly (Points & { id: string })[]): PointsBySet =>
  new Map(sets.map((set) => [set.id, SCORE_SIDES.map((side) => set[side] ?? 0)]));

interface Delivery {
  draft: SavedDraft;
  /** The stored points and those of the draft when the user saved it, after those of earlier saves that failed. */
  seen: PointsBySet[];
  last: Promise<unknown>;
}

/** Sends the results of meet matches until they arrive, also once their page is closed. */
export class ScoreDelivery extends BaseService {
  /** What was saved last and hasn't reached the server yet, by match. */
  private readonly unsent = new Map<string, Delivery>();

  unsentOf(match: MeetMatch): SavedDraft | undefined {
    return this.unsent.get(match.id)?.draft;
  }

  /**
   * Returns false if something wasn't saved. Without a connection, the draft is sent again while the app is open: it must
   * not change any more.
   */
  async save(draft: SavedDraft): Promise<boolean> {
    const { id } = draft.match;
    const former = this.unsent.get(id);
    const seen = [...(former?.seen ?? []), pointsOf(draft.stored?.scores ?? []), pointsOf(draft.sets)];
    const saved = { draft, seen, last: former?.last ?? Promise.resolve() };
    this.unsent.set(id, saved);
    return this.deliver(saved, { isFirst: !former });
  }

  private isWanted(saved: Delivery): boolean {
    return this.unsent.get(saved.draft.match.id) === saved;
  }

  private async deliver(saved: Delivery, { isFirst = false, isRetry = false }): Promise<boolean> {
    // One attempt after the other, or both would add the same sets.
    const delivery = saved.last.then(() => (isFirst ? this.send(saved.draft) : this.sendAgain(saved)));
    saved.last = delivery;
    const failure = await delivery;
    // It was given up, or a later save replaces it.
    if (!this.isWanted(saved)) return !failure;
    const { ui } = this.services.app;
    if (failure?.isWorthRetrying) {
      setTimeout(() => this.isWanted(saved) && void this.deliver(saved, { isRetry: true }), NEXT_ATTEMPT);
      if (!isRetry) ui.indicateError(i18n.s('matches:score_unsaved'));
      return false;
    }
    this.unsent.delete(saved.draft.match.id);
    if (failure && !failure.isOutdated) ui.indicateError(failureText(failure));
    else if (!failure && isRetry) ui.indicate(i18n.s('common:saved'));
    return !failure;
  }

  /** Unless the user has signed out, the match is gone or somebody else has scored it or has to score it now. */
  private async sendAgain(saved: Delivery): Promise<APIResponse | undefined> {
    const { draft } = saved;
    const { app, meets } = this.services;
    // The last attempt may have arrived without a response, and live updates may still be on their way.
    const response = await meets.matches.loadMeetMatches(draft.meet.id);
    if (!this.isWanted(saved)) return cancelled();
    const isCurrent = !response.isOutdated && draft.meet === this.states.meets.getByMeetId(draft.meet.id);
    if (isCurrent && response.isWorthRetrying) return response;
    if (isCurrent && draft.stored && draft.canUpdateScore && !isOvertaken(saved)) {
      draft.follow();
      return this.send(draft);
    }
    this.unsent.delete(draft.match.id);
    if (isCurrent && isOvertaken(saved)) app.ui.indicateError(i18n.s('matches:score_refused'));
    return cancelled();
  }

  /**
   * The match is completed only after its sets are stored, since summaries and ratings are computed from them. Returns
   * the first failure.
   */
  private async send(draft: SavedDraft): Promise<APIResponse | undefined> {
    if (!draft.canUpdateScore) return undefined;
    const responses = await Promise.all(draft.sets.map((set) => this.saveSet(draft, set)));
    const failure = responses.find((response) => response && !response.isSuccess);
    const { meet, match, initial, stored } = draft;
    if (!stored) return undefined;
    const hasResult = !failure && draft.canScore && draft.sets.some((set) => !set.isRemoved && set.hasValue);
    const isCorrection =
      meet.endDateTime < getCurrentTimestamp() && draft.sets.some((set) => set.isChanged || set.isRemoved);
    const completes = hasResult && (stored.status !== Completed || isCorrection);
    if (!completes && !draft.hasMoved) return failure;
    const latest = (key: keyof typeof initial) => (match[key] === initial[key] ? stored[key] : match[key]);
    const status = completes ? Completed : stored.status;
    const response = await this.services.meets.matches.updateMatch(
      meet.id,
      stored.id,
      latest('round'),
      latest('sublocationIdx'),
      status,
      SILENT,
    );
    return failure ?? (response.isSuccess ? undefined : response);
  }

  /** Undefined when there is nothing to send. */
  private async saveSet({ meet, stored }: SavedDraft, set: DraftSet): Promise<APIResponse | undefined> {
    const { score } = this.services.competitions;
    const existing = stored?.scores.find(({ id }) => id === set.id);
    if (!stored || (set.isRemoved ? !existing : !set.isChanged)) return undefined;
    if (set.isRemoved) return score.deleteScore(set.id, meet.id, null, stored.id, SILENT);
    if (!existing) return this.createSet(meet, set, stored);
    const { changes } = set;
    const before = Object.fromEntries(SCORE_SIDES.map((side) => [side, existing[side]]));
    runInAction(() => Object.assign(existing, changes));
    const change = Object.assign(new MeetMatchScore(this.states), changes);
    const response = await score._updateScore(set.id, existing, change, SILENT);
    if (!response.isSuccess) runInAction(() => Object.assign(existing, before));
    return response;
  }

  private async createSet(
    meet: Meet,
    { id, createdAt, changes }: DraftSet,
    stored: MeetMatch,
  ): Promise<APIResponse> {
    const created = Object.assign(new MeetMatchScore(this.states, { id, created_at: createdAt }), changes);
    const { score } = this.services.competitions;
    // It joins the match once it is saved: an open card drops a set that was in the match and is gone.
    const response = await score.createScore(created, stored.id, meet.id, null, SILENT);
    // Of several new sets, any can be saved first.
    stored.scores = stored.scores.toSorted((a, b) => a.createdAt - b.createdAt);
    return response;
  }
}

/** Somebody else has entered other points, or further sets, since the user saved theirs. */
function isOvertaken({ draft: { stored }, seen }: Delivery): boolean {
  const [before, wanted] = seen.slice(-2) as [PointsBySet, PointsBySet];
  return [...pointsOf(stored?.scores ?? [])].some(([id, points]) => {
    const [old, own] = [before.get(id) ?? [0, 0], wanted.get(id)];
    if (!own) return wanted.size > before.size;
    const isNew = (now: number, side: number) => now && !seen.some((sets) => sets.get(id)?.[side] === now);
    return points.some((now, side) => own[side] !== old[side] && isNew(now, side));
  });
}
