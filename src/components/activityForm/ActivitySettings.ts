import type { MeetAgeGroup, MeetGender, MeetSportLevelBasis, MeetSportLevelGateType } from 'contract';
import type { SportConfig } from '~/stores/meets';

/** The observable fields that the shared row groups edit in place. Draft meets and draft schedules both fit. */
export interface ActivitySettings {
  minSportLevelValue: number | null;
  maxSportLevelValue: number | null;
  sportLevelBasis: MeetSportLevelBasis;
  sportLevelGateType: MeetSportLevelGateType;
  gender: MeetGender | null;
  ageGroup: MeetAgeGroup | null;
  autoApproval: boolean;
  allowPlusOne: boolean;
  sportConfig: SportConfig | null;
}

/** The props of a controlled row. */
export interface ValueProps<Value> {
  value: Value;
  onChange: (value: Value) => void;
}
