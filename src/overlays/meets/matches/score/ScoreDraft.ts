import { CompetitionMatchStatus, MOST_SETS } from 'contract';
import { observableRef, runInAction } from 'mobx';
import { getCurrentTimestamp } from '~/common/time';
import { generateUUID } from '~/common/utilities';
import { duprSubmissionOf } from '~/components/matches/duprSubmission';
import stores from '~/stores';
import { type Meet, MeetMatch, MeetMatchScore } from '~/stores/meets';
import { isChosen, playsIn, sidesOf } from '../sides';
import { SetDraft } from './SetDraft';

const { Completed } = CompetitionMatchStatus;

/** A working copy of a match's sets, round and court. Saving sends only what the user changed. */
export class ScoreDraft {
  readonly meet: Meet;
  readonly match: MeetMatch;
  @observableRef accessor sets: readonly SetDraft[];
  private readonly initial: Pick<MeetMatch, 'round' | 'sublocationIdx'>;

  /** With `edited`, what the user has changed there stays, and all else follows the stored match. */
  constructor(meet: Meet, stored: MeetMatch, edited?: ScoreDraft) {
    this.meet = meet;
    this.match = new MeetMatch(meet.states, stored.toJSON());
    this.initial = { round: stored.round, sublocationIdx: stored.sublocationIdx };
    const own = edited?.sets.filter((set) => set.isChanged || set.isRemoved) ?? [];
    const sets = stored.scores.map((set) => own.find(({ id }) => id === set.id) ?? new SetDraft(set));
    this.sets = [...sets, ...own.filter((set) => !set.isRemoved && !sets.includes(set))];
    for (const key of ['round', 'sublocationIdx'] as const)
      if (edited && edited.match[key] !== edited.initial[key]) this.match[key] = edited.match[key];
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

  get hasChanges(): boolean {
    return this.hasMoved || this.sets.some((set) => set.isChanged || set.isRemoved);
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
    this.sets = [
      ...this.sets,
      new SetDraft({ id: generateUUID(), team1Score: 0, team2Score: 0, createdAt }, true),
    ];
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
    const before = { team1Score: existing.team1Score, team2Score: existing.team2Score };
    runInAction(() => Object.assign(existing, set.values));
    const { isSuccess } = await score._updateScore(set.id, existing);
    if (!isSuccess) runInAction(() => Object.assign(existing, before));
    return isSuccess;
  }

  private async createSet({ id, createdAt, values }: SetDraft, stored: MeetMatch): Promise<boolean> {
    const created = Object.assign(
      new MeetMatchScore(this.meet.states, { id, created_at: createdAt }),
      values,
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
