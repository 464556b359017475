import {
  DUPRAccountGateType,
  MeetAgeGroup,
  MeetFeeType,
  MeetGender,
  MeetPrivacy,
  MeetSportLevelBasis,
  MeetSportLevelGateType,
  MeetType,
  MOST_PLAYERS,
  PICKLEBALL_SPORT_ID,
  PLAYERS_PER_TEE_TIME,
  SportFormatMeetType,
  sportsById,
  MAX_LENGTH,
  type Id,
  type MeetOnlySettings,
  type SportConfigRecord,
  type SportFormat,
} from '../../../contract/index.ts';
import { knownCommunity } from '../../core/catalogue.ts';
import type { Frozen } from '../../core/data/db.ts';
import type { User } from '../../core/data/users.ts';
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
import { knownCurrency } from '../../core/money.ts';
import { initialValues, readersOf, type Settings } from '../../core/http/settings.ts';
import { clubLinksIn } from '../clubs.ts';
import { given } from '../../core/objects.ts';
import { locationIn } from '../../core/locations.ts';
import type { Meet, StoredSettings } from '../stored.ts';

const DAY = 86400;
export const LONGEST_MEET = 31 * DAY;

function sportConfigIn(sent: Record<string, unknown> | null): SportConfigRecord | null {
  if (!sent) return null;
  const config = new Input(sent);
  return {
    dupr_submit: config.flag('dupr_submit') ?? false,
    dupr_account: orNull(DUPRAccountGateType, config.integer('dupr_account')),
  };
}

const text = (longest: number) => (input: Input, key: string) => shortText(input.text(key), longest);

/** The settings that meets and schedules share. The location is read apart, because it has several names. */
const SHARED: Settings<Omit<StoredSettings, 'location_id'>, SportFormat> = {
  duration: {
    initial: (format) => format.default_duration,
    read: (input, key) => within(input.integer(key), 1, LONGEST_MEET) ?? undefined,
  },
  sport_format_id: { initial: (format) => format.id, read: kept('integer') },
  num_players: {
    initial: (format) => format.default_player_count,
    read: (input, key) => within(input.integer(key), 0, MOST_PLAYERS) ?? undefined,
  },
  // 0 is no limit, here and in the threshold.
  min_sport_level_value: { initial: null, read: (input, key) => input.number(key) || null },
  max_sport_level_value: { initial: null, read: (input, key) => input.number(key) || null },
  sport_level_basis: { initial: null, read: (input, key) => orNull(MeetSportLevelBasis, input.integer(key)) },
  sport_level_gate_type: {
    initial: null,
    read: (input, key) => orNull(MeetSportLevelGateType, input.integer(key)),
  },
  privacy: { initial: MeetPrivacy.Public, read: (input, key) => orKept(MeetPrivacy, input.integer(key)) },
  name: { initial: null, read: (input, key) => shortLine(input.text(key), MAX_LENGTH.name) },
  notes: { initial: null, read: text(MAX_LENGTH.notes) },
  gender: { initial: null, read: (input, key) => orNull(MeetGender, input.text(key)) },
  age_group: { initial: null, read: (input, key) => orNull(MeetAgeGroup, input.text(key)) },
  fee_type: { initial: null, read: (input, key) => orNull(MeetFeeType, input.integer(key)) },
  fee_amount: { initial: null, read: (input, key) => within(input.number(key), 0, Number.MAX_SAFE_INTEGER) },
  fee_currency: { initial: null, read: (input, key) => knownCurrency(input.text(key)) },
  auto_approval: { initial: false, read: kept('flag') },
  cancellation_threshold: { initial: null, read: (input, key) => input.integer(key) || null },
  allow_plus_one: { initial: false, read: kept('flag') },
  sport_config: { initial: null, read: (input, key) => sportConfigIn(input.record(key)) },
  slots: { initial: [], read: (input, key) => input.integers(key) },
};

/** What a request for a new meet must have. */
type Needed = 'start_datetime' | 'community_id' | 'sport_id';

/** The settings that only a meet has. The clubs are read apart, because adding one requires permission. */
const OF_MEET: Settings<Omit<MeetOnlySettings, Needed | 'groups'>> = {
  type: { initial: MeetType.Managed, read: (input, key) => orKept(MeetType, input.integer(key)) },
  blind_teams: { initial: null, read: (input, key) => input.integer(key) || null },
  allow_player_scoring: { initial: false, read: kept('flag') },
};

const SHARED_READERS = readersOf(SHARED);

const MEET_READERS: Readers<Omit<MeetOnlySettings, 'groups'>> = {
  ...readersOf(OF_MEET),
  start_datetime: kept('timestamp'),
  community_id: (input, key) => knownCommunity(input.integer(key)),
  sport_id: kept('integer'),
};

/** Reads and validates the settings that meets and schedules share. */
export const settingsIn = (input: Input): Partial<StoredSettings> => ({
  ...input.read(SHARED_READERS),
  ...given({ location_id: locationIn(input) }),
});

/** Reads and validates all settings of a meet, which belongs to these clubs so far. */
export const meetSettingsIn = (input: Input, by: User, clubs: Meet['groups']) => ({
  ...settingsIn(input),
  ...input.read(MEET_READERS),
  ...given({ groups: clubLinksIn(input, by, clubs) }),
});

/** The settings of a new meet or schedule. */
export const initialSettings = (format: SportFormat): StoredSettings => ({
  ...initialValues(SHARED, format),
  location_id: null,
});

export const initialMeetSettings = (
  format: SportFormat,
): StoredSettings & Omit<MeetOnlySettings, Needed> => ({
  ...initialSettings(format),
  ...initialValues(OF_MEET, undefined),
  groups: [],
});

/** What a schedule passes on to its meets. */
export const sharedSettings = (schedule: Frozen<StoredSettings>) =>
  Object.fromEntries(
    Object.entries<any>(schedule).filter(([key]) => key in SHARED || key === 'location_id'),
  ) as StoredSettings;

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
