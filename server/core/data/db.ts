import { randomUUID } from 'node:crypto';
import { DatabaseSync, type StatementSync } from 'node:sqlite';
import { clock } from '../clock.ts';
import { columnValue, conditions, type Condition } from './conditions.ts';
import { deepFreeze, mutableCopy, type Frozen } from './frozen.ts';
import { StartupError } from '../StartupError.ts';

export type { Frozen } from './frozen.ts';

interface Stored {
  id: number | string;
}

interface Options<T> {
  /** Fields that `where` may filter and sort by. A nested list is a composite index. */
  indexes?: ((keyof T & string) | (keyof T & string)[])[];
  /** Use auto-incrementing integer ids instead of UUIDs. */
  numbered?: boolean;
  /** Responses include a hash, which must still resolve to the object after it is deleted. */
  hashed?: boolean;
  /** The document that embeds this one in its responses. Its `rev` is incremented on every write too. */
  parent?: { of: { touch(id: never): void }; by: keyof T & string };
}

type Filter<T> = Partial<Record<keyof T, Condition>>;

interface Page {
  /** A field name, with a "-" prefix for descending order. Ties are sorted by id. */
  order?: string;
  offset?: number;
  limit?: number;
}

/** Increment when a change to documents or tables breaks older files. New indexes don't need it. */
export const SCHEMA_VERSION = 2;
const CACHED = 20_000;

let database: DatabaseSync | null = null;
let open = false;
let afterCommitCallbacks: (() => void)[] = [];
const tables: string[] = [
  'CREATE TABLE IF NOT EXISTS counters (name TEXT PRIMARY KEY, value INTEGER NOT NULL) WITHOUT ROWID',
  'CREATE TABLE IF NOT EXISTS objects (num INTEGER PRIMARY KEY, kind TEXT NOT NULL, id NOT NULL, deleted_at INTEGER, UNIQUE (kind, id))',
];
const collections = new Map<string, { prepare(): void; forget(): void }>();
const statements = new Map<string, StatementSync>();
const closeCallbacks: (() => void)[] = [];
/** The last number issued per counter. Creating a meet uses a dozen, so they are saved only on commit. */
const numbers = new Map<string, number>();
const newNumbers = new Set<string>();
/** Cached documents that the open transaction has written. A rollback evicts only these. */
let evictions: (() => void)[] = [];

/** Declares a raw SQL table or index, for the few that are not collections. */
export function table(definition: string): void {
  tables.push(definition);
  database?.exec(definition);
}

/**
 * Returns a cached prepared statement. Write limits as `LIMIT ? + 0`: with a bare parameter SQLite replans on
 * every call, which takes longer than most queries.
 */
export function sql(text: string): StatementSync {
  let statement = statements.get(text);
  if (!statement) {
    if (!database) throw new Error('No database is open.');
    statement = database.prepare(text);
    statements.set(text, statement);
  }
  return statement;
}

/** Registers a callback that clears a module's in-memory state when the database is closed. */
export function forgetWithDatabase(forget: () => void): void {
  closeCallbacks.push(forget);
}

export function openDatabase(path: string, content?: Uint8Array): void {
  closeDatabase();
  database = new DatabaseSync(path);
  if (content) database.deserialize(content);
  checkVersion(database, path);
  database.exec('PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; BEGIN');
  for (const definition of tables) database.exec(definition);
  for (const collection of collections.values()) collection.prepare();
  database.exec(`PRAGMA user_version = ${SCHEMA_VERSION}; COMMIT`);
}

function checkVersion(file: DatabaseSync, path: string): void {
  const version = file.prepare('PRAGMA user_version').get()!.user_version;
  if (version === SCHEMA_VERSION || !file.prepare('SELECT 1 FROM sqlite_schema').get()) return;
  closeDatabase();
  throw new StartupError(
    `${path} has schema version ${version}, but this server needs ${SCHEMA_VERSION}. ` +
      'Set DB to another file, or run "npm start -- --fresh", which deletes its data.',
  );
}

export function closeDatabase(): void {
  forgetChanges();
  for (const collection of collections.values()) collection.forget();
  for (const forget of closeCallbacks) forget();
  statements.clear();
  database?.close();
  database = null;
}

export function databaseContent(): Uint8Array {
  return database!.serialize();
}

function forgetChanges(): void {
  for (const evict of evictions) evict();
  evictions = [];
  numbers.clear();
  newNumbers.clear();
}

function commit(): void {
  keepNumbers();
  sql('COMMIT').run();
  evictions = [];
}

/** Runs `work` atomically. It must be synchronous. A nested call joins the outer transaction. */
export function transaction<T>(work: () => T): T {
  if (open) return work();
  sql('BEGIN').run();
  open = true;
  try {
    const result = work();
    if (result instanceof Promise) throw new Error('A transaction cannot wait: prepare before it.');
    commit();
    for (const act of afterCommitCallbacks) setImmediate(act);
    return result;
  } catch (error) {
    sql('ROLLBACK').run();
    forgetChanges();
    throw error;
  } finally {
    open = false;
    afterCommitCallbacks = [];
  }
}

export const inTransaction = () => open;

/**
 * For seeding: runs all of `work` in one transaction, because a commit per call would dominate the time.
 * Nested failures are not rolled back individually, so any failure must abort the whole run.
 */
export async function inSingleTransaction(work: () => Promise<void>): Promise<void> {
  sql('BEGIN').run();
  open = true;
  try {
    await work();
  } finally {
    open = false;
    afterCommitCallbacks = [];
  }
  commit();
}

/** Runs after the commit, once the response is being sent. Never runs after a rollback. */
export function afterCommit(act: () => void): void {
  if (open) afterCommitCallbacks.push(act);
  else setImmediate(act);
}

/** The next value of a counter, starting at 1. */
export function nextNumber(kind: string): number {
  const row = numbers.has(kind) ? null : sql('SELECT value FROM counters WHERE name = ?').get(kind);
  const number = (numbers.get(kind) ?? Number(row?.value ?? 0)) + 1;
  numbers.set(kind, number);
  newNumbers.add(kind);
  if (!open) keepNumbers();
  return number;
}

function keepNumbers(): void {
  for (const kind of newNumbers)
    sql('INSERT OR REPLACE INTO counters VALUES (?, ?)').run(kind, numbers.get(kind)!);
  newNumbers.clear();
}

/**
 * A table of JSON documents. Documents are returned frozen: change them with `patch` or `edit`. Every write
 * increments the document's `rev`.
 */
export function collection<T extends Stored>(name: string, options: Options<T> = {}) {
  type Id = T['id'];
  const cache = new Map<Id, Frozen<T>>();
  const watchers: ((id: Id, doc: Frozen<T> | null, before: Frozen<T> | null) => void)[] = [];
  const indexes = (options.indexes ?? []).map((fields) => [fields].flat());
  const indexed = new Set(indexes.flat());
  /** Indexed fields are duplicated into columns, so that SQLite doesn't have to parse the JSON. */
  const columns = [...indexed].filter((field) => field !== 'id') as (keyof T & string)[];

  function prepare(): void {
    const id = `id ${options.numbered ? 'INTEGER' : 'TEXT'} PRIMARY KEY`;
    const definition = [id, 'doc TEXT NOT NULL', 'rev INTEGER NOT NULL', ...columns].join(', ');
    database!.exec(`CREATE TABLE IF NOT EXISTS ${name} (${definition})`);
    const present = database!.prepare(`PRAGMA table_info(${name})`).all();
    if (columns.some((field) => !present.some((column) => column.name === field))) rebuild(definition);
    // Ending with the id makes the index covering, and gives it the order that `where` asks for.
    for (const fields of indexes)
      database!.exec(
        `CREATE INDEX IF NOT EXISTS ${name}_${fields.join('_')} ON ${name} (${[...fields, 'id'].join(', ')})`,
      );
  }

  /** Migrates a table that lacks the column for a newer index. */
  function rebuild(definition: string): void {
    const values = columns.map((field) => `, doc ->> '$.${field}'`).join('');
    database!.exec(`ALTER TABLE ${name} RENAME TO older; CREATE TABLE ${name} (${definition});
      INSERT INTO ${name} SELECT id, doc, rev${values} FROM older; DROP TABLE older`);
  }

  function getOrThrow(id: Id): Frozen<T> {
    const doc = documents.get(id);
    if (!doc) throw new Error(`There is no ${id} in ${name}.`);
    return doc;
  }

  const insertion = `INSERT INTO ${name} (${['id', 'doc', 'rev', ...columns].join(', ')})
    VALUES (?, ?, 1${', ?'.repeat(columns.length)}) ON CONFLICT DO UPDATE
    SET ${['doc', ...columns].map((field) => `${field} = excluded.${field}`).join(', ')}, rev = rev + 1`;

  /** Updates only the changed columns, so that other indexes are not rewritten. */
  function replace(before: Frozen<T>, doc: T): Frozen<T> {
    const changed = columns.filter((field) => doc[field] !== (before as T)[field]);
    const changes = changed.map((field) => `, ${field} = ?`).join('');
    sql(`UPDATE ${name} SET doc = ?, rev = rev + 1${changes} WHERE id = ?`).run(
      JSON.stringify(doc),
      ...changed.map((field) => columnValue(doc[field])),
      doc.id,
    );
    return written(doc, before);
  }

  function written(doc: T, before: Frozen<T> | null): Frozen<T> {
    if (open) evictions.push(() => cache.delete(doc.id));
    if (options.parent) options.parent.of.touch(doc[options.parent.by] as never);
    const saved = remember(deepFreeze(doc));
    for (const watcher of watchers) watcher(doc.id, saved, before);
    return saved;
  }

  function remember(doc: Frozen<T>): Frozen<T> {
    if (cache.size >= CACHED && !cache.has(doc.id)) cache.delete(cache.keys().next().value!);
    cache.set(doc.id, doc);
    return doc;
  }

  /** Rejects unindexed fields, which would cause a full table scan. */
  function checked(fields: Iterable<string>): void {
    for (const field of fields)
      if (field !== 'id' && !indexed.has(field as never))
        throw new Error(`${name} has no index on ${field}.`);
  }

  const documents = {
    name,

    get(id: Id): Frozen<T> | null {
      const cached = cache.get(id);
      if (cached) return cached;
      const row = sql(`SELECT doc FROM ${name} WHERE id = ?`).get(id) as { doc: string } | undefined;
      if (!row) return null;
      return remember(deepFreeze(JSON.parse(row.doc) as T));
    },

    /** The documents with these ids, in the same order. Missing ones are skipped. */
    all(ids: Iterable<Id>): Frozen<T>[] {
      return [...ids].map(documents.get).filter((doc) => doc != null);
    },

    where(filter: Filter<T>, page: Page = {}): Frozen<T>[] {
      const field = page.order?.replace(/^-/, '') ?? 'id';
      checked([...Object.keys(filter), field]);
      const [clause, values] = conditions(filter);
      const order = field === 'id' ? '' : `${field}${page.order!.startsWith('-') ? ' DESC' : ''}, `;
      const last = page.order === '-id' ? 'id DESC' : 'id';
      const rows = sql(`SELECT id FROM ${name}${clause} ORDER BY ${order}${last} LIMIT ? + 0 OFFSET ?`).all(
        ...values,
        page.limit ?? -1,
        page.offset ?? 0,
      );
      return documents.all(rows.map((row) => row.id as Id));
    },

    /** A page of the documents that pass `accept`. Reads in index order and stops when the page is full. */
    page(
      filter: Filter<T>,
      { order, offset = 0, limit }: Page & { limit: number },
      accept: (doc: Frozen<T>) => boolean,
    ): Frozen<T>[] {
      const found: Frozen<T>[] = [];
      for (
        let read = 0, batch = Math.min(2 * (offset + limit), 1000);
        found.length < offset + limit;
        read += batch, batch *= 2
      ) {
        const docs = documents.where(filter, { order, offset: read, limit: batch });
        for (const doc of docs) if (found.length < offset + limit && accept(doc)) found.push(doc);
        if (docs.length < batch) break;
      }
      return found.slice(offset);
    },

    /**
     * For derived data: called after each write, in its transaction. `before` is null for `add`, `doc` for
     * `remove`.
     */
    watch(watcher: (typeof watchers)[number]): void {
      watchers.push(watcher);
    },

    first(filter: Filter<T>, order?: string): Frozen<T> | null {
      return documents.where(filter, { order, limit: 1 })[0] ?? null;
    },

    count(filter: Filter<T> = {}): number {
      checked(Object.keys(filter));
      const [clause, values] = conditions(filter);
      return (sql(`SELECT count(*) AS n FROM ${name}${clause}`).get(...values) as { n: number }).n;
    },

    /** Inserts a document. Without an id it gets the next number or a UUID. */
    add(doc: Frozen<Omit<T, 'id'>> & { id?: Id }): Frozen<T> {
      const id = doc.id ?? (options.numbered ? nextNumber(name) : randomUUID());
      if (options.hashed)
        sql('INSERT INTO objects (kind, id) VALUES (?, ?) ON CONFLICT DO UPDATE SET deleted_at = NULL').run(
          name,
          id,
        );
      const added = { ...doc, id } as unknown as T;
      const values = columns.map((field) => columnValue(added[field]));
      sql(insertion).run(id, JSON.stringify(added), ...values);
      return written(added, null);
    },

    /** Replaces the given fields. */
    patch(id: Id, fields: Partial<Frozen<Omit<T, 'id'>>>): Frozen<T> {
      const before = getOrThrow(id);
      return replace(before, { ...before, ...fields, id } as T);
    },

    /** For nested changes: `meets.edit(5, (meet) => { meet.slots.push(600); })`. */
    edit(id: Id, change: (doc: T) => void): Frozen<T> {
      const before = getOrThrow(id);
      const copy = mutableCopy(before);
      change(copy);
      return replace(before, copy);
    },

    remove(id: Id): void {
      const doc = documents.get(id);
      if (!doc) return;
      cache.delete(id);
      sql(`DELETE FROM ${name} WHERE id = ?`).run(id);
      for (const watcher of watchers) watcher(id, null, doc);
      if (options.hashed)
        sql('UPDATE objects SET deleted_at = ? WHERE kind = ? AND id = ?').run(clock.now(), name, id);
      if (options.parent) options.parent.of.touch(doc[options.parent.by as keyof typeof doc] as never);
    },

    /** Increments `rev` when related data in this document's response has changed. */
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
