import { randomUUID } from 'node:crypto';
import { DatabaseSync, type StatementSync } from 'node:sqlite';
import { clock } from './clock.ts';

type Value = string | number | boolean | null;
type Condition = Value | readonly (string | number)[] | { min?: number; max?: number };
/** A stored document as it is read: nobody changes it in place. */
export type Frozen<T> = T extends object ? { readonly [K in keyof T]: Frozen<T[K]> } : T;

interface Stored {
  id: number | string;
}

interface Options<T> {
  /** Fields that `where` may filter and order by; a list makes one index over several. */
  indexes?: ((keyof T & string) | (keyof T & string)[])[];
  /** Whole numbers from 1 instead of UUIDs. */
  numbered?: boolean;
  /** Replies carry a hash, so a deleted object must stay known by its number. */
  hashed?: boolean;
  /** The object that shows this one: it counts as changed too. */
  parent?: { of: { touch(id: never): void }; by: keyof T & string };
}

interface Page {
  /** "name" or "-name" for the highest first. Equal ones follow by id. */
  order?: string;
  offset?: number;
  limit?: number;
}

const CACHED = 20_000;

let database: DatabaseSync | null = null;
let open = false;
let following: (() => void)[] = [];
const tables: string[] = [
  'CREATE TABLE IF NOT EXISTS counters (name TEXT PRIMARY KEY, value INTEGER NOT NULL) WITHOUT ROWID',
  'CREATE TABLE IF NOT EXISTS objects (num INTEGER PRIMARY KEY, kind TEXT NOT NULL, id NOT NULL, deleted_at INTEGER, UNIQUE (kind, id))',
];
const collections = new Map<string, { prepare(): void; forget(): void }>();
const statements = new Map<string, StatementSync>();
const memories: (() => void)[] = [];

/** For the few tables that are no collection. */
export function table(definition: string): void {
  tables.push(definition);
  database?.exec(definition);
}

export function sql(text: string): StatementSync {
  let statement = statements.get(text);
  if (!statement) {
    if (!database) throw new Error('No database is open.');
    statement = database.prepare(text);
    statements.set(text, statement);
  }
  return statement;
}

/** What a module keeps in memory about the stored world goes with it. */
export function forgetWithDatabase(forget: () => void): void {
  memories.push(forget);
}

export function openDatabase(path: string, content?: Uint8Array): void {
  closeDatabase();
  database = new DatabaseSync(path);
  if (content) database.deserialize(content);
  database.exec('PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; BEGIN');
  for (const definition of tables) database.exec(definition);
  for (const collection of collections.values()) collection.prepare();
  database.exec('COMMIT');
}

export function closeDatabase(): void {
  for (const collection of collections.values()) collection.forget();
  for (const forget of memories) forget();
  statements.clear();
  database?.close();
  database = null;
}

export function databaseContent(): Uint8Array {
  return database!.serialize();
}

/** All of `work` or nothing. It never awaits; inside another transaction it is a part of that one. */
export function transaction<T>(work: () => T): T {
  if (open) return work();
  sql('BEGIN').run();
  open = true;
  try {
    const result = work();
    if (result instanceof Promise) throw new Error('A transaction cannot wait: prepare before it.');
    sql('COMMIT').run();
    for (const act of following) setImmediate(act);
    return result;
  } catch (error) {
    sql('ROLLBACK').run();
    for (const collection of collections.values()) collection.forget();
    throw error;
  } finally {
    open = false;
    following = [];
  }
}

/** Runs once the change is kept and the reply is on its way; never when it was undone. */
export function afterCommit(act: () => void): void {
  if (open) following.push(act);
  else setImmediate(act);
}

/** The next whole number of a kind, from 1; none is given twice. */
export function nextNumber(kind: string): number {
  const row = sql(
    'INSERT INTO counters VALUES (?, 1) ON CONFLICT DO UPDATE SET value = value + 1 RETURNING value',
  ).get(kind) as { value: number };
  return row.value;
}

function freeze<T>(value: T): Frozen<T> {
  if (typeof value === 'object' && value && !Object.isFrozen(value)) {
    for (const part of Object.values(value)) freeze(part);
    Object.freeze(value);
  }
  return value as Frozen<T>;
}

/**
 * Documents of one kind. What comes out is frozen: change it with `patch` or `edit`.
 * Every write raises the document's `rev`.
 */
export function collection<T extends Stored>(name: string, options: Options<T> = {}) {
  type Id = T['id'];
  const cache = new Map<Id, Frozen<T>>();
  const indexes = (options.indexes ?? []).map((fields) => [fields].flat());
  const indexed = new Set(indexes.flat());

  function prepare(): void {
    const type = options.numbered ? 'INTEGER' : 'TEXT';
    database!.exec(
      `CREATE TABLE IF NOT EXISTS ${name} (id ${type} PRIMARY KEY, doc TEXT NOT NULL, rev INTEGER NOT NULL)`,
    );
    const known = new Set(
      database!
        .prepare(`PRAGMA table_xinfo(${name})`)
        .all()
        .map((column) => column.name),
    );
    for (const field of indexed)
      if (!known.has(field) && field !== 'id')
        database!.exec(`ALTER TABLE ${name} ADD COLUMN ${field} AS (json_extract(doc, '$.${field}'))`);
    for (const fields of indexes)
      database!.exec(
        `CREATE INDEX IF NOT EXISTS ${name}_${fields.join('_')} ON ${name} (${fields.join(', ')})`,
      );
  }

  function held(id: Id): Frozen<T> {
    const doc = documents.get(id);
    if (!doc) throw new Error(`There is no ${id} in ${name}.`);
    return doc;
  }

  function write(doc: Frozen<T>): Frozen<T> {
    const text = JSON.stringify(doc);
    sql(
      `INSERT INTO ${name} (id, doc, rev) VALUES (?, ?, 1) ON CONFLICT DO UPDATE SET doc = excluded.doc, rev = rev + 1`,
    ).run(doc.id, text);
    if (options.parent) options.parent.of.touch(doc[options.parent.by as keyof typeof doc] as never);
    const kept = freeze(JSON.parse(text) as T);
    cache.set(doc.id, kept);
    return kept;
  }

  function conditions(filter: Partial<Record<keyof T, Condition>>): [string, (string | number | null)[]] {
    const parts: string[] = [];
    const values: (string | number | null)[] = [];
    for (const [field, wanted] of Object.entries(filter) as [string, Condition | undefined][]) {
      if (wanted === undefined) continue;
      if (!indexed.has(field as never) && field !== 'id')
        throw new Error(`${name} has no index on ${field}.`);
      if (wanted === null) parts.push(`${field} IS NULL`);
      else if (Array.isArray(wanted)) {
        parts.push(`${field} IN (SELECT value FROM json_each(?))`);
        values.push(JSON.stringify(wanted));
      } else if (typeof wanted === 'object') {
        const { min, max } = wanted as { min?: number; max?: number };
        parts.push(`${field} BETWEEN ? AND ?`);
        values.push(min ?? -Infinity, max ?? Infinity);
      } else {
        parts.push(`${field} = ?`);
        values.push(typeof wanted === 'boolean' ? Number(wanted) : (wanted as string | number));
      }
    }
    return [parts.length ? ` WHERE ${parts.join(' AND ')}` : '', values];
  }

  const documents = {
    name,

    get(id: Id): Frozen<T> | null {
      const cached = cache.get(id);
      if (cached) return cached;
      const row = sql(`SELECT doc FROM ${name} WHERE id = ?`).get(id) as { doc: string } | undefined;
      if (!row) return null;
      if (cache.size >= CACHED) cache.delete(cache.keys().next().value!);
      const doc = freeze(JSON.parse(row.doc) as T);
      cache.set(id, doc);
      return doc;
    },

    /** The documents of these ids in this order, without those that are gone. */
    all(ids: Iterable<Id>): Frozen<T>[] {
      return [...ids].map(documents.get).filter((doc) => doc != null);
    },

    where(filter: Partial<Record<keyof T, Condition>>, page: Page = {}): Frozen<T>[] {
      const [clause, values] = conditions(filter);
      const field = page.order?.replace(/^-/, '') ?? 'id';
      if (!indexed.has(field as never) && field !== 'id')
        throw new Error(`${name} has no index on ${field}.`);
      const order = field === 'id' ? '' : `${field}${page.order!.startsWith('-') ? ' DESC' : ''}, `;
      const last = page.order === '-id' ? 'id DESC' : 'id';
      const rows = sql(`SELECT id FROM ${name}${clause} ORDER BY ${order}${last} LIMIT ? OFFSET ?`).all(
        ...values,
        page.limit ?? -1,
        page.offset ?? 0,
      );
      return documents.all(rows.map((row) => row.id as Id));
    },

    first(filter: Partial<Record<keyof T, Condition>>, order?: string): Frozen<T> | null {
      return documents.where(filter, { order, limit: 1 })[0] ?? null;
    },

    count(filter: Partial<Record<keyof T, Condition>> = {}): number {
      const [clause, values] = conditions(filter);
      return (sql(`SELECT count(*) AS n FROM ${name}${clause}`).get(...values) as { n: number }).n;
    },

    /** A new document; without an id it gets the next number or a UUID. */
    add(doc: Frozen<Omit<T, 'id'>> & { id?: Id }): Frozen<T> {
      const id = doc.id ?? (options.numbered ? nextNumber(name) : randomUUID());
      if (options.hashed)
        sql('INSERT INTO objects (kind, id) VALUES (?, ?) ON CONFLICT DO UPDATE SET deleted_at = NULL').run(
          name,
          id,
        );
      return write({ ...doc, id } as Frozen<T>);
    },

    /** Replaces the given fields. */
    patch(id: Id, fields: Partial<Frozen<Omit<T, 'id'>>>): Frozen<T> {
      return write({ ...held(id), ...fields, id } as Frozen<T>);
    },

    /** For changes deep inside: `meets.edit(5, (meet) => { meet.slots.push(600); })`. */
    edit(id: Id, change: (doc: T) => void): Frozen<T> {
      const copy = structuredClone(held(id)) as T;
      change(copy);
      return write(copy as Frozen<T>);
    },

    remove(id: Id): void {
      const doc = documents.get(id);
      if (!doc) return;
      cache.delete(id);
      sql(`DELETE FROM ${name} WHERE id = ?`).run(id);
      if (options.hashed)
        sql('UPDATE objects SET deleted_at = ? WHERE kind = ? AND id = ?').run(clock.now(), name, id);
      if (options.parent) options.parent.of.touch(doc[options.parent.by as keyof typeof doc] as never);
    },

    /** Something that this document shows has changed elsewhere. */
    touch(id: Id): void {
      sql(`UPDATE ${name} SET rev = rev + 1 WHERE id = ?`).run(id);
    },

    rev(id: Id): number {
      const row = sql(`SELECT rev FROM ${name} WHERE id = ?`).get(id) as { rev: number } | undefined;
      return row?.rev ?? 0;
    },
  };

  collections.set(name, { prepare, forget: () => cache.clear() });
  if (database) prepare();
  return documents;
}
