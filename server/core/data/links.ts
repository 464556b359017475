import { sql, table } from './db.ts';
import { MARKS, type Joinable, type LinkKind } from './linkKinds.ts';

/**
 * A two-way index between users and objects. Code that saves a meet, membership, participant or chat member
 * must update it too. The home page, inbox, profiles and live update audiences read it.
 */
table(`CREATE TABLE IF NOT EXISTS links (
  user_id INTEGER NOT NULL, kind TEXT NOT NULL, object_id NOT NULL, status INTEGER NOT NULL, time INTEGER NOT NULL,
  PRIMARY KEY (user_id, kind, object_id)) WITHOUT ROWID`);
table('CREATE INDEX IF NOT EXISTS links_time ON links (user_id, kind, time)');
table('CREATE INDEX IF NOT EXISTS links_object ON links (kind, object_id)');

type Id = number | string;

export interface Link<T extends Id = Id> {
  user_id: number;
  object_id: T;
  status: number;
  /** In seconds. The sort key for a user's objects, such as a meet's end time. */
  time: number;
}

interface Which {
  status?: number | readonly number[];
  min?: number;
  max?: number;
  order?: 'time' | '-time';
  offset?: number;
  limit?: number;
}

const statusList = (status: Which['status']) => (status == null ? null : JSON.stringify([status].flat()));

export const links = {
  set(user: number, kind: LinkKind, object: Id, status: number, time: number): void {
    sql(
      'INSERT INTO links VALUES (?, ?, ?, ?, ?) ON CONFLICT DO UPDATE SET status = excluded.status, time = excluded.time',
    ).run(user, kind, object, status, time);
  },

  drop(user: number, kind: LinkKind, object: Id): void {
    sql('DELETE FROM links WHERE user_id = ? AND kind = ? AND object_id = ?').run(user, kind, object);
  },

  /** Replaces all of the object's links of this kind. */
  replace(
    kind: LinkKind,
    object: Id,
    people: Iterable<{ user_id: number; status: number }>,
    time: number,
  ): void {
    links.forget(kind, object);
    for (const { user_id, status } of people) links.set(user_id, kind, object, status, time);
  },

  /** Replaces all of the user's links of this kind. */
  replaceOf(user: number, kind: LinkKind, objects: Iterable<Id>, status = 1, time = 0): void {
    sql('DELETE FROM links WHERE user_id = ? AND kind = ?').run(user, kind);
    for (const object of objects) links.set(user, kind, object, status, time);
  },

  /** Deletes all of the object's links of this kind. */
  forget(kind: LinkKind, object: Id): void {
    sql('DELETE FROM links WHERE kind = ? AND object_id = ?').run(kind, object);
  },

  /** Deletes who is and was in a deleted object. */
  forgetObject(kind: Joinable, object: Id): void {
    for (const each of [kind, ...Object.values(MARKS[kind])]) links.forget(each, object);
  },

  get(user: number, kind: LinkKind, object: Id): Link | null {
    const row = sql('SELECT * FROM links WHERE user_id = ? AND kind = ? AND object_id = ?').get(
      user,
      kind,
      object,
    );
    return (row as unknown as Link | undefined) ?? null;
  },

  /** The user's links of this kind. */
  of<T extends Id>(user: number, kind: LinkKind, which: Which = {}): Link<T>[] {
    const order = which.order === '-time' ? 'time DESC, object_id' : 'time, object_id';
    return sql(
      `SELECT * FROM links WHERE user_id = ? AND kind = ? AND time >= ? AND time <= ?
       AND (?5 IS NULL OR status IN (SELECT value FROM json_each(?5))) ORDER BY ${order} LIMIT ?6 + 0 OFFSET ?7`,
    ).all(
      user,
      kind,
      which.min ?? Number.MIN_SAFE_INTEGER,
      which.max ?? Number.MAX_SAFE_INTEGER,
      statusList(which.status),
      which.limit ?? -1,
      which.offset ?? 0,
    ) as unknown as Link<T>[];
  },

  count(kind: LinkKind, object: Id): number {
    return (
      sql('SELECT count(*) AS n FROM links WHERE kind = ? AND object_id = ?').get(kind, object) as {
        n: number;
      }
    ).n;
  },

  /** The ids of the users linked to an object. */
  people(kind: LinkKind, object: Id, status?: number | readonly number[]): number[] {
    return sql(
      `SELECT user_id FROM links WHERE kind = ? AND object_id = ?
       AND (?3 IS NULL OR status IN (SELECT value FROM json_each(?3))) ORDER BY user_id`,
    )
      .all(kind, object, statusList(status))
      .map((row) => row.user_id as number);
  },
};
