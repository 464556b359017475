import {
  DUPRAccountGateType,
  MeetAgeGroup,
  MeetFeeType,
  MeetGender,
  MeetPrivacy,
  MeetSportLevelBasis,
  MeetSportLevelGateType,
  MOST_PLAYERS,
  PICKLEBALL_SPORT_ID,
  PLAYERS_PER_TEE_TIME,
  SportFormatMeetType,
  sportsById,
  MAX_LENGTH,
  type Id,
  type SportConfigRecord,
} from '../../../contract/index.ts';
import { invalid } from '../../core/http/errors.ts';
import {
  Input,
  kept,
  orKept,
  orNull,
  shortLine,
  shortText,
  within,
  type Readers,
} from '../../core/http/input.ts';
import { given } from '../objects.ts';
import { locationIn } from './locations.ts';
import type { StoredSettings } from '../stored.ts';

const DAY = 86400;
export const LONGEST_MEET = 31 * DAY;

/** Defaults for a new meet or schedule. */
export const USUAL_SETTINGS: Omit<StoredSettings, 'sport_format_id' | 'duration' | 'num_players'> = {
  min_sport_level_value: null,
  max_sport_level_value: null,
  sport_level_basis: null,
  sport_level_gate_type: null,
  privacy: MeetPrivacy.Public,
  name: null,
  notes: null,
  gender: null,
  age_group: null,
  fee_type: null,
  fee_amount: null,
  fee_currency: null,
  auto_approval: false,
  cancellation_threshold: null,
  allow_plus_one: false,
  sport_config: null,
  slots: [],
  location_id: null,
};

function sportConfigIn(sent: Record<string, unknown> | null): SportConfigRecord | null {
  if (!sent) return null;
  const config = new Input(sent);
  return {
    dupr_submit: config.flag('dupr_submit') ?? false,
    dupr_account: orNull(DUPRAccountGateType, config.integer('dupr_account')),
  };
}

const text = (longest: number) => (input: Input, key: string) => shortText(input.text(key), longest);

/** The location is read apart, because it has several names. */
const READERS: Readers<Omit<StoredSettings, 'location_id'>> = {
  duration: (input, key) => within(input.integer(key), 1, LONGEST_MEET) ?? undefined,
  sport_format_id: kept('integer'),
  num_players: (input, key) => within(input.integer(key), 0, MOST_PLAYERS) ?? undefined,
  // 0 is no limit, here and in the threshold.
  min_sport_level_value: (input, key) => input.number(key) || null,
  max_sport_level_value: (input, key) => input.number(key) || null,
  sport_level_basis: (input, key) => orNull(MeetSportLevelBasis, input.integer(key)),
  sport_level_gate_type: (input, key) => orNull(MeetSportLevelGateType, input.integer(key)),
  privacy: (input, key) => orKept(MeetPrivacy, input.integer(key)),
  name: (input, key) => shortLine(input.text(key), MAX_LENGTH.name),
  notes: text(MAX_LENGTH.notes),
  gender: (input, key) => orNull(MeetGender, input.text(key)),
  age_group: (input, key) => orNull(MeetAgeGroup, input.text(key)),
  fee_type: (input, key) => orNull(MeetFeeType, input.integer(key)),
  fee_amount: (input, key) => within(input.number(key), 0, Number.MAX_SAFE_INTEGER),
  fee_currency: text(3),
  auto_approval: kept('flag'),
  cancellation_threshold: (input, key) => input.integer(key) || null,
  allow_plus_one: kept('flag'),
  sport_config: (input, key) => sportConfigIn(input.record(key)),
  slots: (input, key) => input.integers(key),
};

/** Reads and validates the settings that meets and schedules share. */
export const settingsIn = (input: Input): Partial<StoredSettings> => ({
  ...input.read(READERS),
  ...given({ location_id: locationIn(input) }),
});

/** The sport's format with this id, or its default. Throws a 400 if there is none. */
export function formatOf(sportId: Id, formatId: Id | null | undefined) {
  const formats = sportsById.get(sportId)?.formats ?? [];
  const format = formatId == null ? formats[0] : formats.find(({ id }) => id === formatId);
  if (!format) throw invalid();
  return format;
}

type Dependent = 'sport_format_id' | 'slots' | 'num_players' | 'sport_config';

/**
 * Normalises dependent settings. Only golf has tee times, which are sorted and determine the number of
 * players. Only pickleball keeps `sport_config`, which is for DUPR.
 */
export function consistent<T extends Pick<StoredSettings, Dependent>>(sportId: Id, wanted: T): T {
  const isRated = sportId === PICKLEBALL_SPORT_ID;
  const settings = isRated ? wanted : { ...wanted, sport_config: null };
  const isGolf = formatOf(sportId, settings.sport_format_id).meet_type === SportFormatMeetType.GolfTeeTime;
  if (!isGolf) return { ...settings, slots: [] };
  const slots = [...new Set(settings.slots)].toSorted((a, b) => a - b);
  if (!slots.length || slots.some((slot) => slot < 0 || slot >= DAY)) throw invalid();
  return { ...settings, slots, num_players: slots.length * PLAYERS_PER_TEE_TIME };
}
