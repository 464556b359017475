import { hasWholeWords, includesWords, typedWords, UserStatus } from '../../contract/index.ts';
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
const MOST_WORDS = 6;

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

/** Matches words or their parts in the name, a prefix of the username, or the exact id. Ignores accents and case. */
export function matches(user: Pick<User, 'id' | 'name' | 'username'>, keyword: string): boolean {
  const wanted = normalised(keyword);
  if (!wanted) return false;
  return (
    includesWords(folded(user.name), wanted) ||
    folded(user.username).startsWith(wanted) ||
    String(user.id) === wanted
  );
}

const namesOf = ({ name, username }: Pick<User, 'name' | 'username'>) => folded(`${name} ${username}`);

/** Names have a space on either side, so that whole words can be looked up. */
table(
  `CREATE VIRTUAL TABLE IF NOT EXISTS player_names USING fts5(names, tokenize = 'trigram case_sensitive 1')`,
);
users.watch((id, user, before) => {
  if (user?.name === before?.name && user?.username === before?.username) return;
  sql('DELETE FROM player_names WHERE rowid = ?').run(BigInt(id));
  if (user)
    sql('INSERT INTO player_names (rowid, names) VALUES (?, ?)').run(BigInt(id), ` ${namesOf(user)} `);
});

/** Up to FEW + 1 of the users whose names contain these texts. Only the first few texts are looked at. */
function idsByNames(texts: readonly string[]): number[] {
  const values = texts.slice(0, MOST_WORDS);
  const conditions = values.map(() => 'instr(names, ?)');
  // The trigram index needs three characters.
  const phrases = values.filter((text) => [...text].length >= 3);
  if (phrases.length) {
    conditions.unshift('names MATCH ?');
    values.unshift(phrases.map((text) => `"${text.replaceAll('"', '""')}"`).join(' '));
  }
  const rows = sql(`SELECT rowid FROM player_names WHERE ${conditions.join(' AND ')} LIMIT ${FEW + 1}`).all(
    ...values,
  );
  return rows.map((row) => row.rowid as number);
}

/** Those whose names have all words in full come first. Staff who manage users also find closed accounts. */
export function playersNamed(
  viewer: User,
  keyword: string,
  home: Pick<Filter, 'community_ids' | 'active_community'>,
  { offset, limit }: Page,
): User[] {
  const wanted = normalised(keyword);
  const words = typedWords(wanted);
  if (!words.length) return [];
  const blocked = blockedFor(viewer.id);
  const end = { offset: 0, limit: offset + limit };
  const isFound = (user: User) =>
    (user.status === UserStatus.Active || managesUsers(viewer)) &&
    !blocked.has(user.id) &&
    isAtHome(user, home) &&
    matches(user, keyword);
  const isFirst = (user: User) => hasWholeWords(namesOf(user), wanted);

  const first = pageOf(
    idsByNames(words.map((word) => ` ${word} `)),
    false,
    end,
    (user) => isFirst(user) && isFound(user),
  );
  if (first.length === end.limit) return first.slice(offset);
  const ids = idsByNames(words);
  if (/^\d{1,15}$/.test(wanted)) ids.push(Number(wanted));
  const others = pageOf(ids, false, end, (user) => !isFirst(user) && isFound(user));
  return [...first, ...others].slice(offset, offset + limit);
}
