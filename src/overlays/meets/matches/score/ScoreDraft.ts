import { CompetitionMatchStatus, MOST_SETS } from 'contract';
import { actionBound, observableRef, runInAction } from 'mobx';
import { getCurrentTimestamp } from '~/common/time';
import { changedFields, generateUUID } from '~/common/utilities';
import { duprSubmissionOf } from '~/components/matches/duprSubmission';
import stores from '~/stores';
import { type Meet, MeetMatch, MeetMatchScore } from '~/stores/meets';
import { isChosen, playsIn, sidesOf } from '../sides';
import { SCORE_SIDES, SetDraft } from './SetDraft';

const { Completed } = CompetitionMatchStatus;

const placeOf = ({ round, sublocationIdx }: MeetMatch) => ({ round, sublocationIdx });

/** A working copy of a match's sets, round and court. Saving sends only what the user changed. */
export class ScoreDraft {
  readonly meet: Meet;
  readonly match: MeetMatch;
  @observableRef accessor sets: readonly SetDraft[] = [];
  private initial: Pick<MeetMatch, 'round' | 'sublocationIdx'>;

  constructor(meet: Meet, stored: MeetMatch) {
    this.meet = meet;
    this.match = new MeetMatch(meet.states, stored.toJSON());
    this.initial = placeOf(stored);
    this.followSets(stored);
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
      ...this.sets.filter((set) => set.isChanged && !set.isRemoved && !shown.includes(set)),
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
   * The match is completed only after its sets are stored, since summaries and ratings are computed from them. Returns
   * false if something wasn't saved; the draft then still has it.
   */
  async save(): Promise<boolean> {
    if (!this.canUpdateScore) return true;
    const areSetsSaved = (await Promise.all(this.sets.map((set) => this.saveSet(set)))).every(Boolean);
    const { meet, match, initial, stored } = this;
    if (!stored) return true;
    const hasResult =
      areSetsSaved && this.canScore && this.sets.some((set) => !set.isRemoved && set.hasValue);
    const isCorrection =
      meet.endDateTime < getCurrentTimestamp() && this.sets.some((set) => set.isChanged || set.isRemoved);
    const completes = hasResult && (stored.status !== Completed || isCorrection);
    if (!completes && !this.hasMoved) return areSetsSaved;
    const latest = (key: keyof typeof initial) => (match[key] === initial[key] ? stored[key] : match[key]);
    const status = completes ? Completed : stored.status;
    const { isSuccess } = await stores.services.meets.matches.updateMatch(
      meet.id,
      stored.id,
      latest('round'),
      latest('sublocationIdx'),
      status,
    );
    return areSetsSaved && isSuccess;
  }

  /** False when the server rejected it. The services show the error. */
  private async saveSet(set: SetDraft): Promise<boolean> {
    const { meet, stored } = this;
    if (!stored) return false;
    const { score } = stores.services.competitions;
    const existing = stored.scores.find(({ id }) => id === set.id);
    if (set.isRemoved)
      return !existing || (await score.deleteScore(set.id, meet.id, null, stored.id)).isSuccess;
    if (!set.isChanged) return true;
    if (!existing) return this.createSet(set, stored);
    const { changes } = set;
    const before = Object.fromEntries(SCORE_SIDES.map((side) => [side, existing[side]]));
    runInAction(() => Object.assign(existing, changes));
    const { isSuccess } = await score._updateScore(
      set.id,
      existing,
      Object.assign(new MeetMatchScore(meet.states), changes),
    );
    if (!isSuccess) runInAction(() => Object.assign(existing, before));
    return isSuccess;
  }

  private async createSet({ id, createdAt, changes }: SetDraft, stored: MeetMatch): Promise<boolean> {
    const created = Object.assign(
      new MeetMatchScore(this.meet.states, { id, created_at: createdAt }),
      changes,
    );
    stored.scores = [...stored.scores, created];
    const { isSuccess } = await stores.services.competitions.score.createScore(
      created,
      stored.id,
      this.meet.id,
    );
    if (!isSuccess) stored.scores = stored.scores.filter((set) => set.id !== id);
    return isSuccess;
  }
}
