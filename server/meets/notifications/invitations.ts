import { MeetParticipantStatus, MeetType, sportsById, type Id } from '../../../contract/index.ts';
import type { User } from '../../core/data/users.ts';
import { notify } from '../../core/live/notify.ts';
import { locationRecord } from '../../core/locations.ts';
import { clubs } from '../../groups/index.ts';
import { clubsReachedBy, membersFor } from '../clubs.ts';
import { meetEvent } from '../hooks.ts';
import { entryOf, idsOf, peopleOf } from '../people.ts';
import { freeSpots, isFull } from '../rules/spots.ts';
import type { Meet } from '../stored.ts';
import {
  aboutMeet,
  invitedToMeetNotice,
  MEET_ROLES,
  newClubMeetNotice,
  promotedMeetNotice,
  type MeetRole,
} from './notices.ts';
import { changedParts } from './plans.ts';

/** Notifies the eligible club members who are not participants yet. */
export function announce(
  meet: Meet,
  by: User | null,
  { told = [], weeks }: { told?: Iterable<Id>; weeks?: number } = {},
): void {
  const club = clubs.get(meet.groups[0]?.groupId ?? 0);
  // A schedule sends no invitations of its own.
  const informed = peopleOf(meet).filter(({ status }) => by || status !== MeetParticipantStatus.Invited);
  const known = new Set([...idsOf(informed), ...told]);
  const { groups } = by ? clubsReachedBy(by, meet) : meet;
  const members = membersFor(groups).filter((id) => !known.has(id));
  if (!club) return;
  const about = {
    ...aboutMeet(meet),
    weeks,
    club: club.name,
    isListing: meet.type === MeetType.Listing,
    isFull: isFull(meet),
  };
  notify(members, newClubMeetNotice, about, by?.id ?? null);
}

export const roleIn = (meet: Meet, userId: Id): MeetRole | undefined =>
  MEET_ROLES.find((role) => entryOf(meet, userId)?.[role]);

export function invite(meet: Meet, people: Iterable<Id>, by: User, weeks = 0): void {
  for (const [role, invited] of Map.groupBy(people, (id) => roleIn(meet, id)))
    notify(invited, invitedToMeetNotice, { ...aboutMeet(meet), weeks, by: by.name, role }, by.id);
}

/** Advertises the meet to people who may not know it. */
export function notifyOfFreeSpots(meet: Meet, people: readonly Id[], by: User): void {
  const about = {
    ...aboutMeet(meet),
    by: by.name,
    open: freeSpots(meet),
    sport: sportsById.get(meet.sport_id)!,
    place: locationRecord(meet.location_id)?.name ?? null,
  };
  notify(people, promotedMeetNotice, about, by.id);
}

/** Posts the changes in the meet's chat, and invites the members of new clubs unless `silent`. */
export function announceChanges(
  meet: Meet,
  before: Meet,
  { by, silent }: { by: User; silent: boolean },
): void {
  const { time, place, fee } = changedParts(meet, before);
  if (time) meetEvent.emit(meet, 'meet.updated_time', by);
  if (place) meetEvent.emit(meet, 'meet.updated_location', by);
  if (fee) meetEvent.emit(meet, 'meet.updated_fee', by);
  if (!silent) announceToNew(meet, before, by);
}

function announceToNew(meet: Meet, before: Meet, by: User): void {
  const knew = new Set(membersFor(before.groups));
  const isNew = meet.groups.some(
    (link) => !before.groups.some((old) => JSON.stringify(old) === JSON.stringify(link)),
  );
  if (isNew) announce(meet, by, { told: knew });
}
