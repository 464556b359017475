import { observable } from 'mobx';
import { parsePoints } from '~/components/matches/scoring/points';
import type { MeetMatchScore } from '~/stores/meets';

export type ScoreSide = 'team1Score' | 'team2Score';

type Values = Pick<MeetMatchScore, ScoreSide>;

/** The unsaved points of one set. */
export class SetDraft {
  readonly id: string;
  readonly createdAt: number;
  @observable accessor team1Score: number | null;
  @observable accessor team2Score: number | null;
  @observable accessor isRemoved = false;
  /** Null for a set that was added here. */
  private readonly initial: Values | null;

  constructor(
    { id, createdAt, team1Score, team2Score }: Values & Pick<MeetMatchScore, 'id' | 'createdAt'>,
    isNew = false,
  ) {
    this.id = id;
    this.createdAt = createdAt;
    this.team1Score = team1Score;
    this.team2Score = team2Score;
    this.initial = isNew ? null : { team1Score, team2Score };
  }

  get isChanged(): boolean {
    return this.team1Score !== this.initial?.team1Score || this.team2Score !== this.initial.team2Score;
  }

  get hasValue(): boolean {
    return this.team1Score !== null || this.team2Score !== null;
  }

  /** What is saved: an empty side counts as 0 once the other side has scored. */
  get values(): Values {
    const { team1Score, team2Score } = this;
    return {
      team1Score: team1Score ?? (team2Score ? 0 : null),
      team2Score: team2Score ?? (team1Score ? 0 : null),
    };
  }

  step(side: ScoreSide, delta: number): void {
    this[side] = Math.max(0, (this[side] ?? 0) + delta);
  }

  /** Takes the whole part of what was typed, and 0 for anything that is not a positive number. */
  enter(side: ScoreSide, typed: string): void {
    this[side] = parsePoints(typed);
  }
}
