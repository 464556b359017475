import { observable, observableRef } from 'mobx';
import { parsePoints } from '~/components/matches/scoring/points';
import type { MeetMatchScore } from '~/stores/meets';
import type { SetChange } from '~/stores/meets/matches/ScoreDelivery';

export type ScoreSide = 'team1Score' | 'team2Score';
export const SCORE_SIDES: readonly ScoreSide[] = ['team1Score', 'team2Score'];

type Values = Record<ScoreSide, number | null>;
type StoredSet = Values & Pick<MeetMatchScore, 'id' | 'createdAt'>;

/** One set while it is being scored: each side shows what was entered here, or else the stored points. */
export class SetDraft {
  readonly id: string;
  readonly createdAt: number;
  @observable accessor isRemoved = false;
  private readonly entered: Partial<Values> = observable({});
  /** What was stored when a side was entered. */
  private readonly seen: Partial<Values> = {};
  private readonly unsent?: SetChange;
  /** Null for a set that was added here. */
  @observableRef private accessor stored: Values | null = null;

  constructor({ id, createdAt }: Pick<StoredSet, 'id' | 'createdAt'>, unsent?: SetChange) {
    this.id = id;
    this.createdAt = createdAt;
    this.unsent = unsent;
    this.isRemoved = unsent?.isRemoved ?? false;
    Object.assign(this.entered, unsent?.points);
    Object.assign(this.seen, unsent?.seen);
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

  private isEntered(side: ScoreSide): boolean {
    return this.entered[side] !== undefined && this.entered[side] !== this.stored?.[side];
  }

  get isChanged(): boolean {
    return !this.stored || SCORE_SIDES.some((side) => this.isEntered(side));
  }

  get hasValue(): boolean {
    return this.team1Score !== null || this.team2Score !== null;
  }

  /**
   * What a save sends: only the sides entered here, and both of a set that was added and scored. Also points that are as
   * the stored ones again, since others may have arrived without a response.
   */
  get change(): SetChange {
    const { id, createdAt, hasValue, isRemoved, stored, seen } = this;
    const sides = SCORE_SIDES.filter((side) => (!stored && hasValue) || this.entered[side] !== undefined);
    const valuesOf = (read: (side: ScoreSide) => number | null) =>
      Object.fromEntries(sides.map((side) => [side, read(side)]));
    const points = valuesOf((side) => this.pointsOf(side) ?? 0);
    return { id, createdAt, isRemoved, points, seen: valuesOf((side) => seen[side] ?? null) };
  }

  private put(side: ScoreSide, points: number): void {
    // While unsent points are on their way, the match shows them as if they were stored.
    const isUnsent = this.unsent?.points[side] !== undefined;
    if (!isUnsent && !this.isEntered(side)) this.seen[side] = this.stored?.[side] ?? null;
    this.entered[side] = points;
  }

  step(side: ScoreSide, delta: number): void {
    this.put(side, Math.max(0, (this.pointsOf(side) ?? 0) + delta));
  }

  /** Takes the whole part of what was typed, and 0 for anything that is not a positive number. */
  enter(side: ScoreSide, typed: string): void {
    this.put(side, parsePoints(typed));
  }
}
