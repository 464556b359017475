import { MOST_SETS } from 'contract';
import { actionBound, observableRef } from 'mobx';
import { getCurrentTimestamp } from '~/common/time';
import { changedFields, generateUUID } from '~/common/utilities';
import { duprSubmissionOf } from '~/components/matches/duprSubmission';
import stores from '~/stores';
import { type Meet, MeetMatch } from '~/stores/meets';
import { isScored, type ResultChange } from '~/stores/meets/matches/ScoreDelivery';
import { isChosen, playsIn, sidesOf } from '../sides';
import { SetDraft } from './SetDraft';

/** With the points that were entered earlier and are still unsent. */
export const draftOf = (meet: Meet, match: MeetMatch): ScoreDraft =>
  new ScoreDraft(meet, match, stores.services.meets.matches.scores.unsentOf(match.id));

const placeOf = ({ round, sublocationIdx }: MeetMatch) => ({ round, sublocationIdx });

/** A working copy of a match's sets, round and court. Saving sends only what the user changed. */
export class ScoreDraft {
  readonly meet: Meet;
  readonly match: MeetMatch;
  @observableRef accessor sets: readonly SetDraft[] = [];
  private initial: Pick<MeetMatch, 'round' | 'sublocationIdx'>;

  constructor(meet: Meet, stored: MeetMatch, unsent?: ResultChange) {
    this.meet = meet;
    this.match = new MeetMatch(meet.states, stored.toJSON());
    this.initial = placeOf(stored);
    Object.assign(this.match, unsent?.place);
    this.sets = unsent?.sets.map((change) => new SetDraft(change, change)) ?? [];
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

  private get change(): ResultChange {
    const { meet, match, initial, sets, stored } = this;
    const seenSets = stored?.scores.map(({ id }) => id) ?? [];
    return {
      meetId: meet.id,
      place: changedFields(placeOf(match), initial),
      sets: sets
        .map((set) => set.change)
        .filter((change) => change.isRemoved || isScored(change) || !seenSets.includes(change.id)),
      seenSets,
      hasResult: this.canScore && sets.some((set) => !set.isRemoved && set.hasValue),
    };
  }

  /**
   * Returns false if something wasn't saved; the draft then still has it, unless somebody else has gone on scoring. What
   * is changed here meanwhile waits for the next save.
   */
  async save(): Promise<boolean> {
    if (!this.canUpdateScore || !this.stored) return true;
    const failure = await stores.services.meets.matches.scores.save(this.match.id, this.change);
    if (failure?.errorCode === 'points_changed') {
      this.sets = [];
      this.follow();
    }
    return !failure;
  }
}
