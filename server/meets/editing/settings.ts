import {
  DUPRAccountGateType,
  MeetAgeGroup,
  MeetFeeType,
  MeetGender,
  MeetPrivacy,
  MeetSportLevelBasis,
  MeetSportLevelGateType,
  PICKLEBALL_SPORT_ID,
  SportFormatMeetType,
  sportsById,
  type Id,
  type SportConfigRecord,
} from '../../../contract/index.ts';
import { invalid } from '../../core/http/errors.ts';
import { Input, oneOf, orNull, shortText } from '../../core/http/input.ts';
import { given } from '../objects.ts';
import { locationIn } from './locations.ts';
import { SEATS_AT_A_TEE_TIME } from '../rules/places.ts';
import type { StoredSettings } from '../stored.ts';

const LONGEST_NAME = 100;
const LONGEST_NOTES = 10_000;
const MOST_PLAYERS = 1000;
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

function within(value: number | null | undefined, least: number, most: number): number | undefined {
  if (value == null) return undefined;
  if (value < least || value > most) throw invalid();
  return value;
}

/** 0 is no bound. */
const bound = (value: number | null | undefined) => (value === undefined ? undefined : value || null);

function sportConfigIn(sent: Record<string, unknown> | null): SportConfigRecord | null {
  if (!sent) return null;
  const config = new Input(sent);
  return {
    dupr_submit: config.flag('dupr_submit') ?? false,
    dupr_account: orNull(DUPRAccountGateType, config.integer('dupr_account')),
  };
}

/** Reads and validates the settings that meets and schedules share. */
export function settingsIn(input: Input): Partial<StoredSettings> {
  const sent = input.fields({
    duration: 'integer',
    sport_format_id: 'integer',
    num_players: 'integer',
    min_sport_level_value: 'number',
    max_sport_level_value: 'number',
    sport_level_basis: 'integer',
    sport_level_gate_type: 'integer',
    privacy: 'integer',
    name: 'text',
    notes: 'text',
    gender: 'text',
    age_group: 'text',
    fee_type: 'integer',
    fee_amount: 'number',
    fee_currency: 'text',
    auto_approval: 'flag',
    cancellation_threshold: 'integer',
    allow_plus_one: 'flag',
    sport_config: 'record',
  });
  const chosen = <T extends string | number>(table: Record<string, T>, value: unknown) =>
    value === undefined ? undefined : orNull(table, value);
  const text = (value: string | null | undefined, longest: number) =>
    value === undefined ? undefined : shortText(value, longest);
  return given({
    duration: within(sent.duration, 1, LONGEST_MEET),
    sport_format_id: sent.sport_format_id ?? undefined,
    num_players: within(sent.num_players, 0, MOST_PLAYERS),
    min_sport_level_value: bound(sent.min_sport_level_value),
    max_sport_level_value: bound(sent.max_sport_level_value),
    sport_level_basis: chosen(MeetSportLevelBasis, sent.sport_level_basis),
    sport_level_gate_type: chosen(MeetSportLevelGateType, sent.sport_level_gate_type),
    privacy: sent.privacy == null ? undefined : oneOf(MeetPrivacy, sent.privacy),
    name: text(sent.name, LONGEST_NAME),
    notes: text(sent.notes, LONGEST_NOTES),
    gender: chosen(MeetGender, sent.gender),
    age_group: chosen(MeetAgeGroup, sent.age_group),
    fee_type: chosen(MeetFeeType, sent.fee_type),
    fee_amount: sent.fee_amount === null ? null : within(sent.fee_amount, 0, Number.MAX_SAFE_INTEGER),
    fee_currency: text(sent.fee_currency, 3),
    auto_approval: sent.auto_approval ?? undefined,
    cancellation_threshold: bound(sent.cancellation_threshold),
    allow_plus_one: sent.allow_plus_one ?? undefined,
    sport_config: sent.sport_config === undefined ? undefined : sportConfigIn(sent.sport_config),
    slots: input.has('slots') ? input.integers('slots') : undefined,
    location_id: locationIn(input),
  });
}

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
  return { ...settings, slots, num_players: slots.length * SEATS_AT_A_TEE_TIME };
}
