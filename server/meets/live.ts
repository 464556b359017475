import { isDeepStrictEqual } from 'node:util';
import { MeetPrivacy, type Id } from '../../contract/index.ts';
import { isLive } from '../core/live/broker.ts';
import { recentViewers, publish } from '../core/live/publish.ts';
import { membersFor } from './clubs.ts';
import { idsOf, peopleOf } from './participants/people.ts';
import { isFull } from './rules/places.ts';
import { MEET, type Meet } from './stored.ts';

type MeetMessage = 'load_meet' | 'load_meet_matches' | 'load_meet_media' | 'delete_meet' | 'meet_ended';

const isPublic = (meet: Meet) => meet.privacy === MeetPrivacy.Public;

/** Everyone with an entry, the clubs it is meant for, and whoever has its page open. */
export const circleOf = (meet: Meet): Id[] => [
  ...new Set([...idsOf(peopleOf(meet)), ...membersFor(meet.groups), ...recentViewers(MEET, meet.id)]),
];

/** Something that people see who look for a meet to join. */
function affectsLists(meet: Meet, before: Meet): boolean {
  const seen = ({ start_datetime, duration, location_id, privacy, status, community_id }: Meet) =>
    [start_datetime, duration, location_id, privacy, status, community_id].join();
  return seen(meet) !== seen(before) || isFull(meet) !== isFull(before);
}

/**
 * Tells the meet's circle. The whole town hears it only when its lists change: `before` is null for a new meet, and
 * left out for a change that no list shows.
 */
export function publishMeet(type: MeetMessage, meet: Meet, before?: Meet | null): void {
  // Nobody listens while a world is played, and circles are large.
  if (!isLive()) return;
  const payload = { meet_id: meet.id };
  const towns = new Set<Id>();
  if (before !== undefined && (!before || affectsLists(meet, before)))
    for (const each of [meet, before]) if (each && isPublic(each)) towns.add(each.community_id);
  const users = [...circleOf(meet), ...(before ? idsOf(peopleOf(before)) : [])];
  if (before && !isDeepStrictEqual(before.groups, meet.groups)) users.push(...membersFor(before.groups));
  const [community = null, formerly] = towns;
  publish(type, payload, { users, community });
  if (formerly != null) publish(type, payload, { community: formerly });
}
