import { observable, observableRef } from 'mobx';
import { parsePoints } from '~/components/matches/scoring/points';
import type { MeetMatchScore } from '~/stores/meets';

export type ScoreSide = 'team1Score' | 'team2Score';
export const SCORE_SIDES: readonly ScoreSide[] = ['team1Score', 'team2Score'];

type Values = Record<ScoreSide, number | null>;
type StoredSet = Values & Pick<MeetMatchScore, 'id' | 'createdAt'>;

/** One set while it is being scored: each side shows what was entered here, or else the stored points. */
export class SetDraft {
  readonly id: string;
  readonly createdAt: number;
  @observable accessor isRemoved = false;
  private readonly entered: Partial<Record<ScoreSide, number>> = observable({});
  /** Null for a set that was added here. */
  @observableRef private accessor stored: Values | null = null;

  constructor({ id, createdAt }: Pick<StoredSet, 'id' | 'createdAt'>) {
    this.id = id;
    this.createdAt = createdAt;
  }

  copy(): SetDraft {
    const copy = new SetDraft(this);
    copy.isRemoved = this.isRemoved;
    copy.stored = this.stored;
    Object.assign(copy.entered, this.entered);
    return copy;
  }

  /** Takes over what somebody else has saved. */
  follow({ team1Score, team2Score }: StoredSet): this {
    this.stored = { team1Score, team2Score };
    return this;
  }

  get team1Score(): number | null {
    return this.pointsOf('team1Score');
  }

  get team2Score(): number | null {
    return this.pointsOf('team2Score');
  }

  private pointsOf(side: ScoreSide): number | null {
    return this.entered[side] ?? this.stored?.[side] ?? null;
  }

  get isChanged(): boolean {
    return !this.stored || Object.keys(this.changes).length > 0;
  }

  get hasValue(): boolean {
    return this.isChanged || this.team1Score !== null || this.team2Score !== null;
  }

  /** What a save sends: only the sides entered here, and 0 for the other one if nobody has entered it. */
  get changes(): Partial<Record<ScoreSide, number>> {
    const { stored, entered } = this;
    const isChanged = (side: ScoreSide) => entered[side] !== undefined && entered[side] !== stored?.[side];
    if (stored && !SCORE_SIDES.some(isChanged)) return {};
    const sides = SCORE_SIDES.filter((side) => isChanged(side) || (stored?.[side] ?? null) === null);
    return Object.fromEntries(sides.map((side) => [side, this.pointsOf(side) ?? 0]));
  }

  step(side: ScoreSide, delta: number): void {
    this.entered[side] = Math.max(0, (this.pointsOf(side) ?? 0) + delta);
  }

  /** Takes the whole part of what was typed, and 0 for anything that is not a positive number. */
  enter(side: ScoreSide, typed: string): void {
    this.entered[side] = parsePoints(typed);
  }
}
