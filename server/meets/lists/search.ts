import {
  activityRank,
  communitiesById,
  GetMeetsScopes,
  MeetStatus,
  MOST_IDS,
  Times,
  wallTimeAt,
  type Id,
  type MeetRecord,
} from '../../../contract/index.ts';
import { need } from '../../core/auth/permissions.ts';
import { changedOnly } from '../../core/http/hash.ts';
import type { Input } from '../../core/http/input.ts';
import { atMost, oneOf } from '../../core/http/input.ts';
import { links } from '../../core/data/links.ts';
import type { User } from '../../core/data/users.ts';
import { locationRecord } from '../../core/locations.ts';
import { kilometres } from '../../maps/index.ts';
import { meetByCode } from '../access.ts';
import { clubsOf, isForMember } from '../clubs.ts';
import { LONGEST_MEET } from '../editing/settings.ts';
import { chatPicturesOf } from '../hooks.ts';
import { entryOf, maySeeMeet } from '../people.ts';
import { meetRecord, summaryRecord } from '../records.ts';
import { isFull } from '../rules/spots.ts';
import { MEET, meets, meetsOfClub, type Meet } from '../stored.ts';

const HOUR = 3600;
/** The participants in one list of meets: 200 meets of 50. A picture takes a third of the bytes of a participant. */
const MOST_LISTED_ENTRIES = 10_000;

/** The stored bytes that weigh as much as one participant. Clubs, tags and texts can take more. */
const ENTRY_SIZE = 450;
const weightOf = (meet: Meet): number =>
  Math.max(meet.participants.length, meets.size({ id: meet.id }) / ENTRY_SIZE) +
  (meet.media.length + chatPicturesOf(meet.id).length) / 3;

const WEIGHT = {
  most: MOST_LISTED_ENTRIES,
  of(id: Id): number {
    const meet = meets.get(id);
    return meet ? weightOf(meet) : 0;
  },
};

type Bounds = { min: number | null; max: number | null };
const isWithin = (value: number, { min, max }: Bounds) =>
  (min == null || value >= min) && (max == null || value <= max);

/** Evenings last until five in the morning. */
function timeOfDay({ start_datetime, community_id }: Pick<Meet, 'start_datetime' | 'community_id'>): Times {
  const hour = wallTimeAt(start_datetime, communitiesById.get(community_id)!.timezone).timeOfDay / HOUR;
  if (hour < 5 || hour >= 17) return Times.Evenings;
  return hour < 12 ? Times.Mornings : Times.Afternoons;
}

/** Meets in which the viewer has any entry, plus those that their clubs host for them. */
function related(viewer: User, ends: Bounds): Meet[] {
  const bounds = { min: ends.min ?? undefined, max: ends.max ?? undefined };
  const own = links.of<Id>(viewer.id, MEET, bounds).map((link) => link.object_id);
  const ofClubs = clubsOf(viewer.id)
    .flatMap((clubId) => meetsOfClub(clubId, bounds))
    .filter((meet) => meet.status !== MeetStatus.Cancelled && isForMember(viewer.id, meet));
  return meets.all(new Set([...own, ...ofClubs.map(({ id }) => id)]));
}

/** The meets that the viewer may open. Cancelled ones are included only if the viewer has an entry. */
function open(viewer: User, communityIds: readonly Id[], starts: Bounds, ends: Bounds): Meet[] {
  const communities = communityIds.length ? communityIds : viewer.community_ids;
  const range = ({ min, max }: Bounds) => ({ min: min ?? undefined, max: max ?? undefined });
  // A query can use only one index, so filter on the start if it has an upper bound, else on the end.
  const earliest = starts.min ?? (ends.min == null ? null : ends.min - LONGEST_MEET);
  const period =
    starts.max == null
      ? { end_datetime: range(ends) }
      : { start_datetime: range({ min: earliest, max: starts.max }) };
  return meets
    .where({ community_id: communities, ...period })
    .filter((meet) => meet.status !== MeetStatus.Cancelled || entryOf(meet, viewer.id) != null)
    .filter((meet) => maySeeMeet(viewer, meet));
}

/** Without a position or a maximum distance, every location matches. */
function isNear(input: Input): (meet: Meet) => boolean {
  const [latitude, longitude, most] = ['latitude', 'longitude', 'max_distance'].map((key) =>
    input.number(key),
  );
  if (latitude == null || longitude == null || !most) return () => true;
  return ({ location_id }) => {
    const place = locationRecord(location_id);
    if (place?.latitude == null || place.longitude == null) return true;
    return kilometres({ latitude: place.latitude, longitude: place.longitude }, latitude, longitude) <= most;
  };
}

function filtered(viewer: User, input: Input): Meet[] {
  const bounds = (name: 'start' | 'end'): Bounds => ({
    min: input.integer(`min_${name}_datetime`),
    max: input.integer(`max_${name}_datetime`),
  });
  const [starts, ends] = [bounds('start'), bounds('end')];
  // A meet never ends before it starts, so the minimum start also bounds the end.
  const narrowed = { min: ends.min ?? starts.min, max: ends.max };
  const communities = input.integers('community_ids');
  const found =
    input.text('filter') === 'related'
      ? related(viewer, narrowed)
      : open(viewer, communities, starts, narrowed);
  const sports = new Set(input.integers('sport_ids'));
  const times = new Set(input.texts('times').map((time) => oneOf(Times, time)));
  const near = isNear(input);
  return found.filter(
    (meet) =>
      isWithin(meet.start_datetime, starts) &&
      isWithin(meet.end_datetime, ends) &&
      (!communities.length || communities.includes(meet.community_id)) &&
      (!sports.size || sports.has(meet.sport_id)) &&
      (!times.size || times.has(timeOfDay(meet))) &&
      (!input.flag('not_full') || !isFull(meet)) &&
      near(meet),
  );
}

/** A meet requested by id or code. Empty if it is deleted. */
function named(viewer: User, input: Input): Meet[] {
  const id = input.integer('meet_id');
  const meet = id == null ? meetByCode(input.text('reference_code') ?? '') : meets.get(id);
  if (!meet) return [];
  need(maySeeMeet(viewer, meet, input.text('access_token')));
  return [meet];
}

const earliestFirst = (a: Meet, b: Meet) => a.start_datetime - b.start_datetime || a.id - b.id;

/** Those in which the user takes part come first, so that others can't push them out of the first part. */
function inOwnOrder(found: readonly Meet[], { id }: User): Meet[] {
  const ranks = new Map(found.map((meet) => [meet, activityRank(entryOf(meet, id))]));
  return found.toSorted((a, b) => ranks.get(a)! - ranks.get(b)! || earliestFirst(a, b));
}

export function meetsFor(viewer: User, input: Input): object[] {
  const isNamed = input.has('meet_id') || input.has('reference_code');
  const found = isNamed ? named(viewer, input) : filtered(viewer, input);
  const inOrder =
    input.text('filter') === 'related' ? inOwnOrder(found, viewer) : found.toSorted(earliestFirst);
  if (input.text('scope') === GetMeetsScopes.SUMMARY)
    return input.part(inOrder).map((meet) => summaryRecord(meet, viewer));
  return changedMeets(
    viewer,
    inOrder.map(({ id }) => id),
    input,
  );
}

/** Omits the meets that the client has cached unchanged. */
export const changedMeets = (viewer: User, ids: readonly Id[], input: Input) =>
  changedOnly(
    'meets',
    atMost(input.texts('hashes'), MOST_IDS),
    input.part(ids, WEIGHT),
    (id: Id): MeetRecord | null => {
      const meet = meets.get(id);
      return meet && maySeeMeet(viewer, meet) ? meetRecord(meet, viewer) : null;
    },
    WEIGHT,
  );
