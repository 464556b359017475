import { UserStatus } from '../../contract/index.ts';
import { sportOfLevel } from '../core/catalogue.ts';
import { users, type User } from '../core/data/users.ts';
import { blockedFor, managesUsers } from '../core/auth/permissions.ts';
import { folded } from '../core/data/slugs.ts';

interface Filter {
  community_ids: readonly number[];
  sport_ids: readonly number[];
  sport_level_ids: readonly number[];
  gender: string | null;
  /** Only those who are active in one of the communities, not mere members. */
  active_community: boolean;
}

const meetOne = (wanted: readonly number[], held: readonly number[]) =>
  !wanted.length || held.some((id) => wanted.includes(id));

function isAtHome(user: User, filter: Pick<Filter, 'community_ids' | 'active_community'>): boolean {
  const { active_community_id } = user;
  const homes = filter.active_community
    ? active_community_id == null
      ? []
      : [active_community_id]
    : user.community_ids;
  return meetOne(filter.community_ids, homes);
}

/** The lately seen first; without the viewer, closed accounts and blocked people. */
export function playersBy(viewer: User, filter: Filter, isAscending: boolean): User[] {
  const blocked = blockedFor(viewer.id);
  return users
    .where({ status: UserStatus.Active }, { order: isAscending ? 'last_seen' : '-last_seen' })
    .filter(
      (user) =>
        user.id !== viewer.id &&
        !blocked.has(user.id) &&
        isAtHome(user, filter) &&
        meetOne(filter.sport_level_ids, user.sport_level_ids) &&
        meetOne(
          filter.sport_ids,
          user.sport_level_ids.map((level) => sportOfLevel(level)!.id),
        ) &&
        (filter.gender == null || user.gender === filter.gender),
    );
}

/** Anywhere in the name, the beginning of the user name, or the very id; without accents and case. */
export function matches(user: Pick<User, 'id' | 'name' | 'username'>, keyword: string): boolean {
  const wanted = folded(keyword.trim()).replace(/^@/, '');
  if (!wanted) return false;
  return (
    folded(user.name).includes(wanted) ||
    folded(user.username).startsWith(wanted) ||
    String(user.id) === wanted
  );
}

/** Whoever manages users finds closed accounts too. */
export function playersNamed(
  viewer: User,
  keyword: string,
  home: Pick<Filter, 'community_ids' | 'active_community'>,
): User[] {
  const blocked = blockedFor(viewer.id);
  const which = managesUsers(viewer) ? {} : { status: UserStatus.Active };
  return users
    .where(which, { order: '-last_seen' })
    .filter((user) => !blocked.has(user.id) && isAtHome(user, home) && matches(user, keyword));
}
