import { MeetParticipantStatus, MeetParticipantType, type Id } from '../../../contract/index.ts';
import { notify } from '../../core/live/notify.ts';
import { aboutMeet, gotSpotNotice, lostRoleNotice, newRoleNotice, type MeetRole } from '../notices.ts';
import type { Entry, Meet } from '../stored.ts';
import { peopleOf } from '../people.ts';

const ROLES: readonly MeetRole[] = ['is_host', 'is_coach', 'is_referee'];

/** Tells people that somebody else has given or taken a role. Returns whether there was anything to tell. */
export function notifyOfRole(
  meet: Meet,
  entry: Entry,
  before: Entry | null,
  by: Id | null,
  weeks = 0,
): boolean {
  const role = ROLES.find((each) => entry[each] !== (before?.[each] ?? false));
  // An invitation comes first.
  if (entry.status === MeetParticipantStatus.Invited) return false;
  if (!role || entry.reference_id == null || entry.reference_type === MeetParticipantType.PlusOne)
    return false;
  const kind = entry[role] ? newRoleNotice : lostRoleNotice;
  notify([entry.reference_id], kind, { ...aboutMeet(meet, entry), weeks, role }, by);
  return true;
}

/**
 * Tells people what somebody else, or a schedule, has entered them as. Invitations are sent separately, since they are
 * limited.
 */
export function notifyEntered(meet: Meet, before: Meet | null, by: Id | null, weeks = 0): void {
  const earlier = new Map(before?.participants.map((entry) => [entry.id, entry]));
  for (const entry of peopleOf(meet)) {
    const held = earlier.get(entry.id) ?? null;
    if (notifyOfRole(meet, entry, held, by, weeks) || held) continue;
    if (entry.status === MeetParticipantStatus.Approved)
      notify([entry.reference_id!], gotSpotNotice, { ...aboutMeet(meet, entry), weeks }, by);
  }
}
