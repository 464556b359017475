import { isDeepStrictEqual } from 'node:util';
import { MeetPrivacy, type Id } from '../../contract/index.ts';
import { isLive } from '../core/live/broker.ts';
import { recentViewers, publish } from '../core/live/publish.ts';
import { users } from '../core/data/users.ts';
import { membersFor } from './clubs.ts';
import { idsOf, maySeeMeet, peopleOf } from './participants/people.ts';
import { isFull } from './rules/spots.ts';
import { MEET, type Meet } from './stored.ts';

type MeetMessage = 'load_meet' | 'load_meet_matches' | 'load_meet_media' | 'delete_meet' | 'meet_ended';

const isPublic = (meet: Meet) => meet.privacy === MeetPrivacy.Public;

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

/** Whether the change is visible in the discovery lists. */
function affectsLists(meet: Meet, before: Meet): boolean {
  const listedFields = ({ start_datetime, duration, location_id, privacy, status, community_id }: Meet) =>
    [start_datetime, duration, location_id, privacy, status, community_id].join();
  return listedFields(meet) !== listedFields(before) || isFull(meet) !== isFull(before);
}

/**
 * Publishes to the meet's audience, and to the whole community if its lists are affected. `before` is null
 * for a new meet, and omitted for a change that no list shows.
 */
export function publishMeet(type: MeetMessage, meet: Meet, before?: Meet | null): void {
  // Skip computing the audience while seeding: it is large, and no client is connected.
  if (!isLive()) return;
  const payload = { meet_id: meet.id };
  const towns = new Set<Id>();
  if (before !== undefined && (!before || affectsLists(meet, before)))
    for (const each of [meet, before]) if (each && isPublic(each)) towns.add(each.community_id);
  const people = [...liveAudienceOf(meet), ...(before ? idsOf(peopleOf(before)) : [])];
  if (before && !isDeepStrictEqual(before.groups, meet.groups)) people.push(...membersFor(before.groups));
  const [community = null, formerly] = towns;
  publish(type, payload, { users: people, community });
  if (formerly != null) publish(type, payload, { community: formerly });
}
