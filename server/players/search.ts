import { UserStatus } from '../../contract/index.ts';
import { sportOfLevel } from '../core/catalogue.ts';
import { users, type User } from '../core/data/users.ts';
import { blockedFor, managesUsers } from '../core/auth/permissions.ts';
import { folded } from '../core/data/slugs.ts';
import { sql, table } from '../core/data/db.ts';

interface Filter {
  community_ids: readonly number[];
  sport_ids: readonly number[];
  sport_level_ids: readonly number[];
  gender: string | null;
  /** Match only users whose active community is one of these, not all members. */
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

type Page = { offset: number; limit: number };

/** Up to this many candidates are loaded and sorted. With more, an index scan fills a page quickly. */
const FEW = 300;

/** Sorted by last seen. `candidates` is a superset of the result if it has at most FEW ids. */
function pageOf(
  candidates: readonly number[] | null,
  isAscending: boolean,
  { offset, limit }: Page,
  accept: (user: User) => boolean,
): User[] {
  if (!candidates || candidates.length > FEW)
    return users.page({}, { order: isAscending ? 'last_seen' : '-last_seen', offset, limit }, accept);
  return users
    .all(new Set(candidates))
    .filter(accept)
    .toSorted((a, b) => (isAscending ? 1 : -1) * (a.last_seen - b.last_seen) || a.id - b.id)
    .slice(offset, offset + limit);
}

/** The active users of these communities or sports, or null if there are more than FEW. */
function fewIn(kind: 'community' | 'sport', ids: readonly number[]): number[] | null {
  if (!ids.length) return null;
  const rows = sql(
    `SELECT user_id FROM links WHERE kind = ? AND object_id IN (SELECT value FROM json_each(?)) LIMIT ${FEW + 1}`,
  ).all(kind, JSON.stringify(ids));
  return rows.length > FEW ? null : rows.map((row) => row.user_id as number);
}

/** Without the viewer, closed accounts and blocked people. */
export function playersBy(viewer: User, filter: Filter, isAscending: boolean, page: Page): User[] {
  const blocked = blockedFor(viewer.id);
  const candidates = fewIn('community', filter.community_ids) ?? fewIn('sport', filter.sport_ids);
  return pageOf(
    candidates,
    isAscending,
    page,
    (user) =>
      user.status === UserStatus.Active &&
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

const normalised = (keyword: string) => folded(keyword.trim()).replace(/^@/, '');

/** Matches a substring of the name, a prefix of the username, or the exact id. Ignores accents and case. */
export function matches(user: Pick<User, 'id' | 'name' | 'username'>, keyword: string): boolean {
  const wanted = normalised(keyword);
  if (!wanted) return false;
  return (
    folded(user.name).includes(wanted) ||
    folded(user.username).startsWith(wanted) ||
    String(user.id) === wanted
  );
}

table(
  `CREATE VIRTUAL TABLE IF NOT EXISTS player_names USING fts5(names, tokenize = 'trigram case_sensitive 1')`,
);
users.watch((id, user, before) => {
  if (user?.name === before?.name && user?.username === before?.username) return;
  sql('DELETE FROM player_names WHERE rowid = ?').run(BigInt(id));
  if (user)
    sql('INSERT INTO player_names (rowid, names) VALUES (?, ?)').run(
      BigInt(id),
      folded(`${user.name} ${user.username}`),
    );
});

function candidatesNamed(wanted: string): number[] {
  // The trigram index needs three characters, and its query syntax ends at a NUL.
  const isIndexed = [...wanted].length >= 3 && !wanted.includes('\0');
  const rows = sql(
    `SELECT rowid FROM player_names WHERE ${isIndexed ? 'names MATCH ?' : 'instr(names, ?)'} LIMIT ${FEW + 1}`,
  ).all(isIndexed ? `"${wanted.replaceAll('"', '""')}"` : wanted);
  return [...rows.map((row) => row.rowid as number), ...(/^\d{1,15}$/.test(wanted) ? [Number(wanted)] : [])];
}

/** Staff who manage users also find closed accounts. */
export function playersNamed(
  viewer: User,
  keyword: string,
  home: Pick<Filter, 'community_ids' | 'active_community'>,
  page: Page,
): User[] {
  const wanted = normalised(keyword);
  if (!wanted) return [];
  const blocked = blockedFor(viewer.id);
  return pageOf(
    candidatesNamed(wanted),
    false,
    page,
    (user) =>
      (user.status === UserStatus.Active || managesUsers(viewer)) &&
      !blocked.has(user.id) &&
      isAtHome(user, home) &&
      matches(user, keyword),
  );
}
