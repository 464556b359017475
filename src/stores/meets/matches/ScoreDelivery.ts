import { CompetitionMatchStatus, MOST_SETS } from 'contract';
import { actionBound, observableRef, runInAction } from 'mobx';
import { type APIResponse, cancelled } from '~/common/http';
import i18n from '~/common/i18n';
import { getCurrentTimestamp } from '~/common/time';
import { changedFields, generateUUID } from '~/common/utilities';
import { duprSubmissionOf } from '~/components/matches/duprSubmission';
import stores from '~/stores';
import { failureText } from '~/stores/base/failureText';
import { type Meet, MeetMatch, MeetMatchScore } from '~/stores/meets';
import { isChosen, playsIn, sidesOf } from '../sides';
import { SCORE_SIDES, type ScoreSide, SetDraft } from './SetDraft';

const { Completed } = CompetitionMatchStatus;

/** Milliseconds until a draft that didn't reach the server is sent again. */
const NEXT_ATTEMPT = 5000;
/** Services show each failure, and a draft is tried again and again. */
const SILENT = { silent: true };
/** What was saved last and hasn't reached the server yet, by match. */
const unsent = new Map<string, ScoreDraft>();

/** With the points that were entered earlier and are still unsent. */
export function draftOf(meet: Meet, match: MeetMatch): ScoreDraft {
  const held = unsent.get(match.id);
  return held?.meet === meet ? held.copy() : new ScoreDraft(meet, match);
}

/** The points of both sides, by set. */
type PointsBySet = Map<string, number[]>;
const pointsOf = (sets: readonly Pick<SetDraft, 'id' | ScoreSide>[]): PointsBySet =>
  new Map(sets.map((set) => [set.id, SCORE_SIDES.map((side) => set[side] ?? 0)]));

const placeOf = ({ round, sublocationIdx }: MeetMatch) => ({ round, sublocationIdx });

/** A working copy of a match's sets, round and court. Saving sends only what the user changed. */
export class ScoreDraft {
  readonly meet: Meet;
  readonly match: MeetMatch;
  @observableRef accessor sets: readonly SetDraft[] = [];
  private initial: Pick<MeetMatch, 'round' | 'sublocationIdx'>;
  /** The stored points and those of the draft when the user saved it, after those of earlier saves that failed. */
  private seen: PointsBySet[] = [];
  private delivery: Promise<unknown> = Promise.resolve();

  constructor(meet: Meet, stored: MeetMatch) {
    this.meet = meet;
    this.match = new MeetMatch(meet.states, stored.toJSON());
    this.initial = placeOf(stored);
    this.followSets(stored);
  }

  copy(): ScoreDraft {
    const copy = new ScoreDraft(this.meet, this.match);
    copy.initial = this.initial;
    copy.sets = this.sets.map((set) => set.copy());
    return copy;
  }

  /**
   * Shows what others have saved, and keeps what the user changed. The draft and its sets stay the same objects, since
   * an open prompt or picker holds them. The round and court may have been changed in the match editor since.
   */
  @actionBound follow({ keepsPlace = true } = {}): void {
    const { match, initial, stored } = this;
    if (!stored) return;
    const own = keepsPlace ? changedFields(placeOf(match), initial) : {};
    match.parseJson(stored.toJSON());
    this.initial = placeOf(stored);
    Object.assign(match, own);
    this.followSets(stored);
  }

  private followSets(stored: MeetMatch): void {
    const shown = stored.scores.map((score) =>
      (this.sets.find(({ id }) => id === score.id) ?? new SetDraft(score)).follow(score),
    );
    this.sets = [
      ...shown,
      ...this.sets.filter((set) => (set.isChanged || set.isRemoved) && !shown.includes(set)),
    ];
  }

  /** Looked up at every step: a live update can remove the match at any time. */
  get stored(): MeetMatch | undefined {
    return this.meet.matches.find(({ id }) => id === this.match.id);
  }

  get canScore(): boolean {
    return sidesOf(this.match).every(isChosen);
  }

  get canEdit(): boolean {
    return this.canUpdateScore && Boolean(this.meet.userParticipant?.canManageMatches);
  }

  get canUpdateScore(): boolean {
    const own = this.meet.userParticipant;
    if (!own || duprSubmissionOf(this.stored ?? this.match)) return false;
    return own.canManageMatches || (this.meet.allowPlayerScoring && playsIn(this.match, own));
  }

  private get hasMoved(): boolean {
    const { match, initial } = this;
    return match.round !== initial.round || match.sublocationIdx !== initial.sublocationIdx;
  }

  canRemove(set: SetDraft): boolean {
    return this.canEdit && Boolean(this.meet.userParticipant?.isHost) && set !== this.sets[0];
  }

  /** Counts removed sets too: the server still has them while a save adds the new ones. */
  get canAddSet(): boolean {
    return this.canEdit && this.canScore && this.sets.length < MOST_SETS;
  }

  addSet(): void {
    // Sets are ordered by their creation time, also when several are added within a second.
    const createdAt = Math.max(getCurrentTimestamp(), ...this.sets.map((set) => set.createdAt + 1));
    this.sets = [...this.sets, new SetDraft({ id: generateUUID(), createdAt })];
  }

  /**
   * Returns false if something wasn't saved; the draft then still has it. Without a connection, a copy is sent again
   * while the app is open, also once the page is closed. What is changed here meanwhile waits for the next save.
   */
  async save(): Promise<boolean> {
    const { id } = this.match;
    const saved = this.copy();
    const last = unsent.get(id);
    saved.seen = [...(last?.seen ?? []), pointsOf(this.stored?.scores ?? []), pointsOf(this.sets)];
    if (last) saved.delivery = last.delivery;
    unsent.set(id, saved);
    return saved.deliver({ isFirst: !last });
  }

  private async deliver({ isFirst = false, isRetry = false }): Promise<boolean> {
    // One attempt after the other, or both would add the same sets.
    const delivery = this.delivery.then(() => (isFirst ? this.send() : this.sendAgain()));
    this.delivery = delivery;
    const failure = await delivery;
    const { id } = this.match;
    // It was given up, or a later save replaces it.
    if (unsent.get(id) !== this) return !failure;
    const { ui } = stores.services.app;
    if (failure?.isWorthRetrying) {
      setTimeout(() => unsent.get(id) === this && void this.deliver({ isRetry: true }), NEXT_ATTEMPT);
      if (!isRetry) ui.indicateError(i18n.s('matches:score_unsaved'));
      return false;
    }
    unsent.delete(id);
    if (failure && !failure.isOutdated) ui.indicateError(failureText(failure));
    else if (!failure && isRetry) ui.indicate(i18n.s('common:saved'));
    return !failure;
  }

  /** Unless the user has signed out, the match is gone or somebody else has scored it or has to score it now. */
  private async sendAgain(): Promise<APIResponse | undefined> {
    const { app, meets } = stores.services;
    // The last attempt may have arrived without a response, and live updates may still be on their way.
    const response = await meets.matches.loadMeetMatches(this.meet.id);
    const { id } = this.match;
    if (unsent.get(id) !== this) return cancelled();
    const isCurrent = !response.isOutdated && this.meet === stores.states.meets.getByMeetId(this.meet.id);
    if (isCurrent && response.isWorthRetrying) return response;
    if (isCurrent && this.stored && this.canUpdateScore && !this.isOvertaken) {
      this.follow();
      return this.send();
    }
    unsent.delete(id);
    if (isCurrent && this.isOvertaken) app.ui.indicateError(i18n.s('matches:score_refused'));
    return cancelled();
  }

  /** Somebody else has entered other points, or further sets, since the user saved theirs. */
  private get isOvertaken(): boolean {
    const { seen, stored } = this;
    const [before, wanted] = seen.slice(-2) as [PointsBySet, PointsBySet];
    return [...pointsOf(stored?.scores ?? [])].some(([id, points]) => {
      const [old, own] = [before.get(id) ?? [0, 0], wanted.get(id)];
      if (!own) return wanted.size > before.size;
      const isNew = (now: number, side: number) => now && !seen.some((sets) => sets.get(id)?.[side] === now);
      return points.some((now, side) => own[side] !== old[side] && isNew(now, side));
    });
  }

  /**
   * The match is completed only after its sets are stored, since summaries and ratings are computed from them. Returns
   * the first failure.
   */
  private async send(): Promise<APIResponse | undefined> {
    if (!this.canUpdateScore) return undefined;
    const responses = await Promise.all(this.sets.map((set) => this.saveSet(set)));
    const failure = responses.find((response) => response && !response.isSuccess);
    const { meet, match, initial, stored } = this;
    if (!stored) return undefined;
    const hasResult = !failure && this.canScore && this.sets.some((set) => !set.isRemoved && set.hasValue);
    const isCorrection =
      meet.endDateTime < getCurrentTimestamp() && this.sets.some((set) => set.isChanged || set.isRemoved);
    const completes = hasResult && (stored.status !== Completed || isCorrection);
    if (!completes && !this.hasMoved) return failure;
    const latest = (key: keyof typeof initial) => (match[key] === initial[key] ? stored[key] : match[key]);
    const status = completes ? Completed : stored.status;
    const response = await stores.services.meets.matches.updateMatch(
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
  private async saveSet(set: SetDraft): Promise<APIResponse | undefined> {
    const { meet, stored } = this;
    const { score } = stores.services.competitions;
    const existing = stored?.scores.find(({ id }) => id === set.id);
    if (!stored || (set.isRemoved ? !existing : !set.isChanged)) return undefined;
    if (set.isRemoved) return score.deleteScore(set.id, meet.id, null, stored.id, SILENT);
    if (!existing) return this.createSet(set, stored);
    const { changes } = set;
    const before = Object.fromEntries(SCORE_SIDES.map((side) => [side, existing[side]]));
    runInAction(() => Object.assign(existing, changes));
    const change = Object.assign(new MeetMatchScore(meet.states), changes);
    const response = await score._updateScore(set.id, existing, change, SILENT);
    if (!response.isSuccess) runInAction(() => Object.assign(existing, before));
    return response;
  }

  private async createSet({ id, createdAt, changes }: SetDraft, stored: MeetMatch): Promise<APIResponse> {
    const created = Object.assign(
      new MeetMatchScore(this.meet.states, { id, created_at: createdAt }),
      changes,
    );
    const { score } = stores.services.competitions;
    // It joins the match once it is saved: an open card drops a set that was in the match and is gone.
    const response = await score.createScore(created, stored.id, this.meet.id, null, SILENT);
    // Of several new sets, any can be saved first.
    stored.scores = stored.scores.toSorted((a, b) => a.createdAt - b.createdAt);
    return response;
  }
}
