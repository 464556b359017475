import {
  GroupUserStatus,
  includesWords,
  isClubCode,
  normaliseCode,
  type ClubRecord,
  type GroupType,
} from '../../contract/index.ts';
import { changedOnly } from '../core/http/hash.ts';
import { links } from '../core/data/links.ts';
import type { User } from '../core/data/users.ts';
import { areBlocked } from '../core/auth/permissions.ts';
import { folded } from '../core/data/slugs.ts';
import { clubAccessOrNull } from './access.ts';
import { AROUND_CLUB, CLUB, clubs, isIn, membershipOf, type Club } from './clubs.ts';
import { clubRecord } from './records.ts';

/** Omits inaccessible clubs. */
export const clubsByIds = (viewer: User, ids: Iterable<number>, scopes: readonly string[]): ClubRecord[] =>
  clubs.all(new Set(ids)).flatMap((club) => {
    const access = clubAccessOrNull(viewer, club);
    return access ? [clubRecord(access, scopes)] : [];
  });

const latestFirst = (a: Club, b: Club) => b.updated_at - a.updated_at || a.id - b.id;

/** The user's clubs, plus any other club named by one of the hashes. */
export function clubsOfPerson(
  viewer: User,
  userId: number,
  hashes: readonly string[],
  scopes: readonly string[],
) {
  if (areBlocked(viewer.id, userId)) return [];
  const status = userId === viewer.id ? AROUND_CLUB : [GroupUserStatus.Admin, GroupUserStatus.Member];
  const own = clubs.all(links.of<number>(userId, CLUB, { status }).map((link) => link.object_id));
  const ids = own.toSorted(latestFirst).map(({ id }) => id);
  return changedOnly('clubs', hashes, ids, (id: number) => clubsByIds(viewer, [id], scopes)[0] ?? null);
}

interface Filter {
  communities: readonly number[];
  sports: readonly number[];
  type: GroupType | null;
  /** Part of a name, or an exact code. A code also finds private clubs, and those elsewhere. */
  keyword: string;
}

export function clubsByFilter(
  viewer: User,
  { communities, sports, type, keyword }: Filter,
  page: { offset: number; limit: number },
): Club[] {
  const wanted = folded(keyword);
  const byCode = clubByCode(keyword);
  const community_id = communities.length ? communities : undefined;
  return clubs.page(
    byCode ? {} : { community_id },
    { order: '-updated_at', ...page },
    (club) =>
      club.id === byCode?.id ||
      ((!community_id || community_id.includes(club.community_id)) &&
        (!sports.length || sports.includes(club.sport_id)) &&
        (type == null || club.type === type) &&
        includesWords(folded(club.name), wanted) &&
        clubAccessOrNull(viewer, club) != null),
  );
}

/** The club with this code, or null. A code also finds private clubs, but only lets a user ask to join. */
export const clubByCode = (code: string): Club | null =>
  isClubCode(code) ? clubs.first({ ref_code: normaliseCode(code) }) : null;

/** A user's status in these clubs. Viewers who may invite see any status; others see only memberships. */
export function statusesOf(viewer: User, userId: number, clubIds: Iterable<number>) {
  return clubs.all(new Set(clubIds)).flatMap((club) => {
    const membership = membershipOf(club.id, userId);
    const access = clubAccessOrNull(viewer, club);
    const isSeen = viewer.id === userId || access?.isHandler || (access?.isInside && isIn(membership));
    return membership && isSeen ? [{ group_id: club.id, status: membership.status }] : [];
  });
}
