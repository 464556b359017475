import { PlayerAgeGroup, PlayerGender } from 'contract';

/** How lists name the players of an age group. */
export const PLAYER_AGE_GROUP_DESCRIPTION = {
  [PlayerAgeGroup.Junior]: { textKey: 'common:age.J' },
  [PlayerAgeGroup.Adult]: { textKey: 'common:age.A' },
  [PlayerAgeGroup.Senior]: { textKey: 'common:age.S' },
} as const;

/** How lists name the players of a gender. */
export const PLAYER_GENDER_DESCRIPTION = {
  [PlayerGender.Female]: { icon: 'ico-female', textKey: 'common:gender.F' },
  [PlayerGender.NonBinary]: { icon: 'ico-nonbinary', textKey: 'common:gender.N' },
  [PlayerGender.Male]: { icon: 'ico-male', textKey: 'common:gender.M' },
} as const;
