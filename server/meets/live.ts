import { isDeepStrictEqual } from 'node:util';
import type { Id } from '../../contract/index.ts';
import { isLive } from '../core/live/broker.ts';
import { recentViewers, publish } from '../core/live/publish.ts';
import { users } from '../core/data/users.ts';
import { membersFor } from './clubs.ts';
import { idsOf, maySeeMeet, peopleOf } from './people.ts';
import { MEET, type Meet } from './stored.ts';

type MeetMessage = 'load_meet' | 'load_meet_matches' | 'load_meet_media' | 'delete_meet' | 'meet_ended';

/** The audience for live updates: participants, eligible club members and recent viewers. */
export const liveAudienceOf = (meet: Meet): Id[] => [
  ...new Set([...idsOf(peopleOf(meet)), ...membersFor(meet.groups), ...recentViewers(MEET, meet.id)]),
];

/** The audience for live updates that contain a score. */
export function scoreAudienceOf(meet: Meet): Id[] {
  // Eligible members may see it. Asking for each of thousands would keep the server busy.
  const members = new Set(membersFor(meet.groups));
  return liveAudienceOf(meet).filter((id) => members.has(id) || maySeeMeet(users.get(id)!, meet));
}

/**
 * Publishes to the meet's audience. `before` is the meet before a change that people or clubs may have left. Others in
 * town hear nothing: their lists load anew whenever they are shown, and a busy host would keep every phone loading.
 */
export function publishMeet(type: MeetMessage, meet: Meet, before: Meet | null = null): void {
  // Skip computing the audience while seeding: it is large, and no client is connected.
  if (!isLive()) return;
  const people = [...liveAudienceOf(meet), ...(before ? idsOf(peopleOf(before)) : [])];
  if (before && !isDeepStrictEqual(before.groups, meet.groups)) people.push(...membersFor(before.groups));
  publish(type, { meet_id: meet.id }, { users: people });
}
