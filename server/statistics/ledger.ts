import type { Id, Seconds } from '../../contract/index.ts';
import { sql, table } from '../core/data/db.ts';
import type { TotalKind, Entry } from './entries.ts';

/** Running totals per book, owner and subject. A row is deleted when its match count reaches zero. */
table(`CREATE TABLE IF NOT EXISTS ledger (
  book TEXT NOT NULL, owner INTEGER NOT NULL, about NOT NULL, sport_id INTEGER NOT NULL, community_id INTEGER NOT NULL,
  time INTEGER NOT NULL, counted_at INTEGER NOT NULL,
  matches INTEGER NOT NULL, wins INTEGER NOT NULL, points INTEGER NOT NULL,
  PRIMARY KEY (book, owner, about, sport_id, community_id)) WITHOUT ROWID`);
table('CREATE INDEX IF NOT EXISTS ledger_time ON ledger (book, owner, time)');
table('CREATE INDEX IF NOT EXISTS ledger_ranking ON ledger (book, community_id, sport_id, points)');

/** A team is a distinct set of users who played on the same side. */
table(
  'CREATE TABLE IF NOT EXISTS stats_teams (id INTEGER PRIMARY KEY, users TEXT NOT NULL UNIQUE, size INTEGER NOT NULL)',
);
table(`CREATE TABLE IF NOT EXISTS stats_team_members (
  user_id INTEGER NOT NULL, team_id INTEGER NOT NULL, PRIMARY KEY (user_id, team_id)) WITHOUT ROWID`);

export function teamOf(people: readonly Id[]): Id {
  const users = [...people].toSorted((a, b) => a - b).join();
  const held = sql('SELECT id FROM stats_teams WHERE users = ?').get(users);
  if (held) return held.id as Id;
  const { id } = sql('INSERT INTO stats_teams (users, size) VALUES (?, ?) RETURNING id').get(
    users,
    people.length,
  ) as { id: Id };
  for (const user of people) sql('INSERT INTO stats_team_members VALUES (?, ?)').run(user, id);
  return id;
}

export function membersOfTeam(id: Id): Id[] | null {
  const row = sql('SELECT users FROM stats_teams WHERE id = ?').get(id) as { users: string } | undefined;
  return row ? row.users.split(',').map(Number) : null;
}

/** Where and when a match was played, and when it was first counted. */
export interface Stamp {
  sport_id: Id;
  community_id: Id;
  time: Seconds;
  /** The start of the whole activity. */
  start: Seconds;
  counted_at: Seconds;
}

/** Only rows about one match or activity get a time, so that the others don't depend on the posting order. */
export function postEntries(lines: readonly Entry[], stamp: Stamp): void {
  const { sport_id, community_id, time, start, counted_at } = stamp;
  const times: Partial<Record<TotalKind, Seconds>> = { activity: start, match: time, meeting: time };
  const add = sql(`INSERT INTO ledger VALUES (?, ?, ?, ?, ?, ?, ?, 1, ?, ?) ON CONFLICT DO UPDATE SET
    time = excluded.time, matches = matches + 1, wins = wins + excluded.wins, points = points + excluded.points`);
  for (const { book, owner, about, wins, points } of lines)
    add.run(
      book,
      owner,
      about,
      sport_id,
      community_id,
      times[book] ?? 0,
      book === 'match' ? counted_at : 0,
      wins,
      points,
    );
}

export function reverseEntries(
  lines: readonly Entry[],
  { sport_id, community_id }: Pick<Stamp, 'sport_id' | 'community_id'>,
): void {
  const where = 'WHERE book = ? AND owner = ? AND about = ? AND sport_id = ? AND community_id = ?';
  const reduce = sql(
    `UPDATE ledger SET matches = matches - 1, wins = wins - ?, points = points - ? ${where} RETURNING matches`,
  );
  const drop = sql(`DELETE FROM ledger ${where}`);
  for (const { book, owner, about, wins, points } of lines) {
    const left = reduce.get(wins, points, book, owner, about, sport_id, community_id);
    if (left?.matches === 0) drop.run(book, owner, about, sport_id, community_id);
  }
}

export interface Line {
  owner: Id;
  about: Id | string;
  sport_id: Id;
  community_id: Id;
  time: Seconds;
  matches: number;
  wins: number;
  points: number;
}

/** One owner's rows about one subject, by sport and community. */
export const linesBetween = (book: TotalKind, owner: Id, about: Id): Line[] =>
  sql('SELECT * FROM ledger WHERE book = ? AND owner = ? AND about = ?').all(
    book,
    owner,
    about,
  ) as unknown as Line[];

/** One owner's rows, latest first. */
export const linesOf = (book: TotalKind, owner: Id): Line[] =>
  sql('SELECT * FROM ledger WHERE book = ? AND owner = ? ORDER BY time DESC, about').all(
    book,
    owner,
  ) as unknown as Line[];
