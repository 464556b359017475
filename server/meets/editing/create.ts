import {
  communitiesById,
  generateAccessToken,
  generateMeetCode,
  ErrorCode,
  MeetParticipantType,
  MeetStatus,
  MeetType,
  firstNameIn,
  sportsById,
  UserPermissions,
  type Language,
  type Id,
  type MeetOnlySettings,
} from '../../../contract/index.ts';
import { formatName, sportName } from '../../core/catalogue.ts';
import { clock } from '../../core/clock.ts';
import { invalid } from '../../core/http/errors.ts';
import { isActive, languageOf, users, type User } from '../../core/data/users.ts';
import { blockedFor, may } from '../../core/auth/permissions.ts';
import { secureRandom } from '../../core/auth/tokens.ts';
import { touchClub } from '../../groups/index.ts';
import { afterMeetChange } from '../changes.ts';
import { meetEvent } from '../hooks.ts';
import { announce } from '../notifications/invitations.ts';
import { limitNewEntry } from '../participants/consent.ts';
import { newEntry } from '../participants/newEntry.ts';
import { makeOnlyCollector } from '../participants/writeEntry.ts';
import type { EntryChange } from '../rules/entries.ts';
import { bringerOf } from '../rules/spots.ts';
import { assignTeeTimes } from '../rules/teeTimes.ts';
import { isInPast, timesOf } from '../rules/times.ts';
import { meets, type EntryDocument, type Meet, type StoredSettings } from '../stored.ts';
import { consistent, formatOf, initialMeetSettings } from './settings.ts';

/** The input for a new meet. Other fields are derived or take initial values. */
export interface NewMeet extends Partial<StoredSettings & MeetOnlySettings> {
  start_datetime: number;
  community_id: Id;
  sport_id: Id;
  schedule_id?: string | null;
  schedule_week?: string | null;
  participants?: EntryChange[];
}

interface Making {
  /** Null when a schedule creates the meet. */
  by: User | null;
  /** The creator of that schedule. */
  author?: Id;
  /** For demo data: the participants have agreed, so none becomes an invitation. */
  haveAgreed?: boolean;
  /** Don't notify the members of its clubs. */
  silent: boolean;
}

function freeCode(): string {
  for (;;) {
    const reference_code = generateMeetCode(secureRandom);
    if (!meets.first({ reference_code })) return reference_code;
  }
}

/** The name that the app suggests, such as "Badminton doubles with Linh". */
export function defaultName(sportId: Id, formatId: Id, host: User | null, language: Language): string {
  const sport = sportsById.get(sportId)!;
  const format = formatName(sport, formatOf(sportId, formatId), language);
  const name = sport.key === 'other' ? SESSION[language] : `${sportName(sport, language)} ${format}`;
  return host ? `${name} ${WITH[language]} ${firstNameIn(host.name, language)}` : name;
}
const WITH: Record<Language, string> = { en: 'with', vi: 'với' };
const SESSION: Record<Language, string> = { en: 'Session', vi: 'Buổi tập' };

/**
 * Builds a new entry. Returns null for a user in `leftOut`, which includes those already added, and for a closed account,
 * which an older meet or a schedule may still name.
 */
export function newcomer(
  meet: Pick<Meet, 'groups'>,
  wish: EntryChange,
  leftOut: Set<Id>,
  { by, author, haveAgreed }: Omit<Making, 'silent'>,
): EntryDocument | null {
  const { reference_type = MeetParticipantType.User, reference_id = null } = wish;
  const isKnown = reference_id != null && users.get(reference_id) != null;
  if (!isKnown && (reference_id != null || reference_type !== MeetParticipantType.Reserved)) throw invalid();
  if (reference_id != null && reference_type !== MeetParticipantType.PlusOne) {
    if (leftOut.has(reference_id) || !isActive(reference_id)) return null;
    leftOut.add(reference_id);
  }
  const wanted = { ...wish, reference_type, reference_id };
  return newEntry(haveAgreed ? wanted : limitNewEntry(meet, wanted, by), by?.id ?? author ?? null);
}

/** The initial entries, without duplicates, blocked users, or guests whose player is missing. */
function entriesOf(wishes: readonly EntryChange[], meet: Pick<Meet, 'groups' | 'slots'>, making: Making) {
  const leftOut = making.by ? blockedFor(making.by.id) : new Set<Id>();
  const entries = wishes.flatMap((wish) => {
    if (wish.slot != null && !meet.slots.includes(wish.slot)) throw invalid();
    return newcomer(meet, wish, leftOut, making) ?? [];
  });
  const collector = entries.find((entry) => entry.is_payment_collector);
  if (collector) makeOnlyCollector({ participants: entries }, collector.id);
  assignTeeTimes(entries, meet.slots);
  return entries.filter(
    (entry) => entry.reference_type !== MeetParticipantType.PlusOne || bringerOf(entries, entry),
  );
}

export function createMeet(wanted: NewMeet, making: Making): Meet {
  const { by, silent } = making;
  const { participants: wishes = [], ...settings } = wanted;
  const format = formatOf(settings.sport_id, settings.sport_format_id);
  const community = communitiesById.get(settings.community_id);
  if (!community) throw invalid();
  const complete = consistent(settings.sport_id, {
    ...initialMeetSettings(format),
    schedule_id: null,
    schedule_week: null,
    ...settings,
    sport_format_id: format.id,
    fee_currency: settings.fee_currency ?? community.currency,
  });
  if (isInPast(complete, clock.now())) throw invalid(ErrorCode.StartDatetimeInPast);
  const times = timesOf(complete, format.default_duration);
  const created_by = by?.id ?? null;
  const participants = entriesOf(wishes, complete, making);
  const host = users.get(participants.find(({ is_host }) => is_host)?.reference_id ?? 0);
  const meet = meets.add({
    ...complete,
    ...times,
    name: complete.name ?? defaultName(complete.sport_id, format.id, host, by ? languageOf(by) : 'en'),
    reference_code: freeCode(),
    access_token: generateAccessToken(secureRandom),
    status: MeetStatus.Active,
    match_config: null,
    previewed_config: null,
    flags: {},
    media: [],
    participants,
    created_by,
    created_at: clock.now(),
  });
  afterMeetChange(meet, null, null);
  meetEvent.emit(meet, 'meet.created', by);
  for (const { groupId } of meet.groups) touchClub(groupId);
  if (!silent) announce(meet, by);
  return meet;
}

/** A listing advertises a meet run by a third party. Staff with ManageListings may edit and delete it. */
export const mayEditListing = (viewer: User, meet: Pick<Meet, 'type'>) =>
  meet.type === MeetType.Listing && may(viewer, UserPermissions.ManageListings);
