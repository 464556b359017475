import {
  DEFAULT_LEVEL_BASIS,
  type MeetAgeGroup,
  MeetFeeType,
  type MeetGender,
  type MeetOnlySettings,
  MeetPrivacy,
  type MeetSettings,
  MeetSportLevelGateType,
  MeetType,
} from 'contract';
import {
  clearable,
  type Field,
  type FieldsOf,
  flag,
  many,
  nullable,
  number,
  oneOf,
  one,
  text,
} from '../base';
import { Location } from './Location';
import { MeetGroup } from './MeetGroup';
import { SportConfig } from './SportConfig';

/** Tee times in seconds after midnight, sorted as strings. */
const slots: Field<number[], 'slots'> = {
  name: 'slots',
  empty: [],
  build: (wire: (number | string)[]) => wire.map(String).toSorted().map(Number),
  write: (times) => times,
};

/** The fields shared by meets and schedules. */
export const settings = {
  duration: number('duration'),
  sportFormatId: number('sport_format_id'),
  minSportLevelValue: nullable(number('min_sport_level_value')),
  maxSportLevelValue: nullable(number('max_sport_level_value')),
  sportLevelGateType: clearable(
    oneOf('sport_level_gate_type', MeetSportLevelGateType.Guidance as MeetSportLevelGateType),
  ),
  sportLevelBasis: clearable(oneOf('sport_level_basis', DEFAULT_LEVEL_BASIS)),
  numPlayers: number('num_players'),
  privacy: oneOf('privacy', MeetPrivacy.Public as MeetPrivacy),
  name: clearable(text('name')),
  notes: clearable(text('notes')),
  feeType: clearable(oneOf('fee_type', MeetFeeType.None as MeetFeeType)),
  feeAmount: nullable(number('fee_amount')),
  feeCurrency: clearable(text('fee_currency')),
  autoApproval: flag('auto_approval'),
  /**
   * Seconds before the start from which confirmed players can no longer leave on their own; 0 for no limit.
   */
  cancellationThreshold: clearable(number('cancellation_threshold')),
  gender: nullable(oneOf('gender', 'C' as MeetGender)),
  ageGroup: nullable(oneOf('age_group', 'A' as MeetAgeGroup)),
  allowPlusOne: flag('allow_plus_one'),
  slots,
  locationId: nullable(number('location_id')),
  /** Null while it is to be determined. */
  location: nullable(one('location', () => Location)),
  sportConfig: nullable(one('sport_config', () => SportConfig)),
} satisfies FieldsOf<MeetSettings>;

/** The settings that only a meet has, and not a schedule. */
export const meetOnlySettings = {
  startDateTime: number('start_datetime'),
  type: oneOf('type', MeetType.Managed as MeetType),
  communityId: number('community_id'),
  sportId: number('sport_id'),
  /** Seconds before the start from which players see the teams; 0 for always. */
  blindTeams: clearable(number('blind_teams')),
  allowPlayerScoring: flag('allow_player_scoring'),
  /** The clubs that the meet belongs to; the first one is its host. */
  groups: many('groups', () => MeetGroup, 'groupId'),
} satisfies FieldsOf<MeetOnlySettings>;
