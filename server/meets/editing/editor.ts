import {
  communitiesById,
  ErrorCode,
  instantAt,
  MeetParticipantStatus,
  MeetParticipantType,
  ScheduleFrequencyType,
  wallTimeAt,
  type Id,
} from '../../../contract/index.ts';
import { atMost, oneOf, type Input } from '../../core/http/input.ts';
import { clock } from '../../core/clock.ts';
import { countCreation } from '../../core/http/dailyLimits.ts';
import { invalid } from '../../core/http/errors.ts';
import { feeCurrency } from '../../core/money.ts';
import type { User } from '../../core/data/users.ts';
import { blockedFor } from '../../core/auth/permissions.ts';
import { changeMeet } from '../changes.ts';
import { isInClubOf, isTrustedBy } from '../clubs.ts';
import { announce, invite, announceChanges, roleIn } from '../notifications/invitations.ts';
import { notifyOfSavedMeet, notifyNewCollector } from '../notifications/participants.ts';
import { limitChange } from '../participants/consent.ts';
import { ofSamePerson, makeOnlyCollector, writeEntry } from '../participants/writeEntry.ts';
import { idsOf, peopleOf } from '../people.ts';
import { entryIn, type EntryChange } from '../rules/entries.ts';
import { isInPast, timesOf } from '../rules/times.ts';
import { MOST_ENTRIES, type Meet, type MeetDocument } from '../stored.ts';
import { createMeet, newcomer, type NewMeet } from './create.ts';
import { consistent, formatOf, meetSettingsIn } from './settings.ts';

const { Invited, Spectator } = MeetParticipantStatus;
const { User: player, PlusOne } = MeetParticipantType;
/** One year of weekly repeats. */
const MOST_REPEATS = 52;
/** Entries that one request may create, summed over all repeats. */
const MOST_NEW_ENTRIES = 10_000;

const invitedIn = (meet: Meet): Id[] => idsOf(peopleOf(meet).filter(({ status }) => status === Invited));

/**
 * Adds the creator as host, with the given status, unless an admin of the meet's club leaves that to one of its
 * members. Others may never accept, and the meet would have no host.
 */
function withHost(
  wishes: EntryChange[],
  meet: Pick<Meet, 'groups'>,
  host: User,
  status: MeetParticipantStatus | null,
): EntryChange[] {
  const isOwn = (wish: EntryChange) => wish.reference_id === host.id && wish.reference_type !== PlusOne;
  const own = wishes.find(isOwn);
  const blocked = blockedFor(host.id);
  const isOtherHost = ({ is_host, status = Invited, reference_type = player, reference_id }: EntryChange) =>
    is_host &&
    status !== Invited &&
    reference_type === player &&
    reference_id != null &&
    !blocked.has(reference_id) &&
    isInClubOf(reference_id, meet);
  if (!own?.is_host && isTrustedBy(host, meet) && wishes.some(isOtherHost)) return wishes;
  const entry = {
    ...own,
    reference_type: player,
    reference_id: host.id,
    status: status ?? own?.status ?? Spectator,
    is_host: true,
  };
  return [entry, ...wishes.filter((wish) => !isOwn(wish))];
}

/** The same local weekday and time, `weeks` weeks later. */
function weeksLater(start: number, weeks: number, communityId: Id): number {
  const zone = communitiesById.get(communityId)!.timezone;
  const { timeOfDay, ...date } = wallTimeAt(start, zone);
  return instantAt({ ...date, day: date.day + weeks * 7 }, timeOfDay, zone);
}

/** Creates a meet and its weekly repeats. */
export function createMeets(by: User, input: Input): Meet {
  const settings = meetSettingsIn(input, by, []);
  const { start_datetime, community_id, sport_id, groups = [] } = settings;
  if (start_datetime === undefined || community_id === undefined || sport_id === undefined) throw invalid();
  const hostStatus = input.integer('host_status');
  const meet: NewMeet = {
    ...settings,
    start_datetime,
    community_id,
    sport_id,
    participants: withHost(
      atMost(input.records('participants'), MOST_ENTRIES).map((sent) => entryIn(sent)),
      { groups },
      by,
      hostStatus == null ? null : oneOf(MeetParticipantStatus, hostStatus),
    ),
  };
  const silent = input.flag('silent') ?? false;
  const isRepeated = input.integer('repeat_interval') === ScheduleFrequencyType.Weekly;
  const repeats = isRepeated ? Math.min(MOST_REPEATS, input.integer('repeat_count') ?? 0) : 0;
  if (meet.participants!.length * (Math.max(0, repeats) + 1) > MOST_NEW_ENTRIES) throw invalid('too_many');
  countCreation(by.id);
  const first = createMeet(meet, { by, silent: true });
  if (!silent) announce(first, by, { weeks: repeats });
  notifyOfSavedMeet(first, null, by.id, repeats);
  invite(first, invitedIn(first), by, repeats);
  notifyNewCollector(first, null, by.id);
  for (let week = 1; week <= repeats; week++)
    createMeet(
      { ...meet, start_datetime: weeksLater(start_datetime, week, community_id) },
      { by, silent: true },
    );
  return first;
}

/** Applies changed settings. A start in the past is rejected only if the start has changed. */
export function withSettings(meet: Meet, changes: Partial<MeetDocument>) {
  const wanted = { ...(meet as MeetDocument), ...changes };
  const format = formatOf(wanted.sport_id, wanted.sport_format_id);
  const next = consistent(wanted.sport_id, wanted);
  const times = timesOf(next, format.default_duration);
  if (times.start_datetime !== meet.start_datetime && isInPast({ ...next, ...times }, clock.now()))
    throw invalid(ErrorCode.StartDatetimeInPast);
  return { ...next, ...times, fee_currency: feeCurrency(changes, meet, next.community_id) };
}

/** Matches by id, else by type and user. Omitted entries stay, and an invitation never overwrites an RSVP. */
function mergeEntry(meet: MeetDocument, sent: Record<string, unknown>, leftOut: Set<Id>, by: User): void {
  const wish = entryIn(sent);
  const held =
    meet.participants.find(({ id }) => id === sent.id) ??
    meet.participants.find(
      (entry) =>
        sent.id == null &&
        wish.reference_id != null &&
        entry.reference_id === wish.reference_id &&
        entry.reference_type === (wish.reference_type ?? player),
    );
  if (!held) {
    const isNobody = wish.reference_id == null && wish.reference_type !== MeetParticipantType.Reserved;
    const entry = isNobody ? null : newcomer(meet, wish, leftOut, { by });
    if (!entry) return;
    meet.participants.push(entry);
    if (entry.is_payment_collector) makeOnlyCollector(meet, entry.id);
    return;
  }
  const { status, ...others } = ofSamePerson(held, limitChange(meet, held, wish, by));
  const isInvitationOnly = sent.id == null && wish.status === Invited;
  writeEntry(meet, held.id, isInvitationOnly ? others : { ...others, status });
}

/** Saves the meet editor's changes to an existing meet. */
export function saveMeet(meet: Meet, by: User, input: Input): Meet {
  const changes = meetSettingsIn(input, by, meet.groups);
  if (changes.name === null) delete changes.name;
  const next = withSettings(meet, changes);
  const silent = input.flag('silent') ?? false;
  const saved = changeMeet(meet.id, { by: by.id, silent }, (draft) => {
    Object.assign(draft, next, { participants: draft.participants });
    const leftOut = new Set([...blockedFor(by.id), ...idsOf(peopleOf(draft))]);
    for (const sent of atMost(input.records('participants'), MOST_ENTRIES))
      mergeEntry(draft, sent, leftOut, by);
  });
  const before = new Set(invitedIn(meet));
  invite(
    saved,
    invitedIn(saved).filter((id) => !before.has(id) || roleIn(saved, id) !== roleIn(meet, id)),
    by,
  );
  notifyOfSavedMeet(saved, meet, by.id);
  announceChanges(saved, meet, { by, silent });
  return saved;
}
