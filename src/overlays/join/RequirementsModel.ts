import type { PlayerAgeGroup, PlayerGender } from 'contract';
import { observable, observableRef } from 'mobx';
import { toggled } from '~/common/utilities';

export type Requirement = 'sport' | 'age_group' | 'gender' | 'golf';

/** The details that a club or a meet requires. */
interface Context {
  sportId?: number;
  /** The level of the club or meet; null for all levels. */
  sportLevelId?: number | null;
}

interface Answers {
  sportLevelId?: number | null;
  sportPositionIds?: readonly number[];
  ageGroup?: PlayerAgeGroup | null;
  gender?: PlayerGender | null;
  /** The tee time, in seconds after midnight. */
  slot?: number | null;
  /** The caddie. */
  jersey?: string | null;
}

/** The questions for joining, and the answers so far. */
export class RequirementsModel {
  readonly type: 'club' | 'meet';
  readonly requirements: readonly Requirement[];
  readonly context: Context;
  @observable accessor sportLevelId: number | null;
  @observableRef accessor sportPositionIds: readonly number[];
  @observable accessor ageGroup: PlayerAgeGroup | null;
  @observable accessor gender: PlayerGender | null;
  @observable accessor slot: number | null;
  @observable accessor jersey: string | null;

  constructor(
    type: 'club' | 'meet',
    requirements: readonly Requirement[],
    context: Context,
    {
      sportLevelId = null,
      sportPositionIds = [],
      ageGroup = null,
      gender = null,
      slot = null,
      jersey = null,
    }: Answers = {},
  ) {
    this.type = type;
    this.requirements = requirements;
    this.context = context;
    this.sportLevelId = sportLevelId;
    this.sportPositionIds = sportPositionIds;
    this.ageGroup = ageGroup;
    this.gender = gender;
    this.slot = slot;
    this.jersey = jersey;
  }

  asks(requirement: Requirement): boolean {
    return this.requirements.includes(requirement);
  }

  /** Positions and the caddie are optional. */
  get isValid(): boolean {
    return (
      !(this.asks('sport') && this.sportLevelId === null) &&
      !(this.asks('age_group') && this.ageGroup === null) &&
      !(this.asks('gender') && this.gender === null) &&
      !(this.asks('golf') && this.slot === null)
    );
  }

  readonly togglePosition = (id: number) => {
    const held = this.sportPositionIds;
    const positions = toggled(held, id);
    this.sportPositionIds = positions;
  };
}
