/*
 * Ranks users by their linked rating and finds a single user's place in that ranking. Both calls
 * build the same filtered and sorted list, one to cut a page from it and the other to search it
 * whole. A rank is therefore relative to the filters of the request and to the viewer, whose
 * blocked users are left out.
 */
import {
  communitiesById,
  PICKLEBALL_SPORT_ID,
  PlayerGender,
  UserStatus,
  type DUPRRankingRecord,
  type Id,
} from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { orNull, type Input } from '../core/http/input.ts';
import { users } from '../core/data/users.ts';
import { blockedFor } from '../core/auth/permissions.ts';
import { ratings } from '../dupr/index.ts';

/**
 * The values are field names of the record, so the chosen one can index it directly when sorting.
 */
const BY = { duprSingles: 'duprSingles', duprDoubles: 'duprDoubles' } as const;

/** All users with a linked account in a community or region, highest rating first and unrated last. */
function ranked({ input, viewer }: { input: Input } & Pick<Call, 'viewer'>): DUPRRankingRecord[] {
  const community = input.integer('communityId');
  const region = input.text('region');
  const gender = orNull(PlayerGender, input.text('gender'));
  const by = orNull(BY, input.text('sortBy')) ?? BY.duprDoubles;
  const hidden = blockedFor(viewer.id);
  // Without a community or region, any id fits, and a user is listed under the first of their
  // communities.
  const isThere = (id: Id) =>
    (community == null || id === community) && (region == null || communitiesById.get(id)?.region === region);
  return ratings
    .where({})
    .flatMap((rating): DUPRRankingRecord[] => {
      const user = users.get(rating.id);
      const home = user?.community_ids.find(isThere);
      const isMeant = user?.status === UserStatus.Active && !hidden.has(user.id);
      // Somebody without a fitting community is dropped, even if their rating is known.
      if (!user || home == null || !isMeant || (gender && user.gender !== gender)) return [];
      return [
        {
          userId: user.id,
          sportId: PICKLEBALL_SPORT_ID,
          gender: user.gender,
          communityId: home,
          duprSingles: rating.singles,
          duprDoubles: rating.doubles,
        },
      ];
    })
    .toSorted((a, b) => (b[by] ?? -1) - (a[by] ?? -1) || a.userId - b.userId);
}

export function ratingRankings(call: Call): DUPRRankingRecord[] {
  const { offset, limit } = call.input.page(12);
  return ranked(call).slice(offset, offset + limit);
}

/** The user's rank in that list, or 0 if they are absent or unrated. */
export function rankByRating(call: Call): number {
  // The default has to stay the same as in `ranked`, or the list would be sorted by one rating and
  // checked for the other.
  const by = orNull(BY, call.input.text('sortBy')) ?? BY.duprDoubles;
  // Searches before any paging. `findIndex` gives -1 for a miss, which becomes 0, and the first
  // place becomes 1.
  return ranked(call).findIndex((each) => each.userId === call.id('user') && each[by] != null) + 1;
}
