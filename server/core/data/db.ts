import { randomUUID } from 'node:crypto';
import { DatabaseSync, type StatementSync } from 'node:sqlite';
import { clock } from '../clock.ts';
import { holdsDemoWorld } from './demoAccounts.ts';
import { columnValue, conditions, type Condition } from './conditions.ts';
import { deepFreeze, mutableCopy, type Frozen } from './frozen.ts';
import { migrate, OLDEST_VERSION, SCHEMA_VERSION } from './migrations.ts';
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

const CACHED = 20_000;
/** 52 bits, which JavaScript numbers hold exactly. */
const RANDOM_NUMBER = 'random() & 0xfffffffffffff';

let database: DatabaseSync | null = null;
let open = false;
let afterCommitCallbacks: (() => void)[] = [];
const tables: string[] = [
  'CREATE TABLE IF NOT EXISTS counters (name TEXT PRIMARY KEY, value INTEGER NOT NULL) WITHOUT ROWID',
  'CREATE TABLE IF NOT EXISTS objects (num INTEGER PRIMARY KEY, kind TEXT NOT NULL, id NOT NULL, deleted_at INTEGER, UNIQUE (kind, id))',
];
const collections = new Map<string, { prepare(file: DatabaseSync): void; forget(): void }>();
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
  const version = versionOf(database, path);
  // Otherwise what is deleted stays in the file until something else is written there.
  database.exec('PRAGMA secure_delete = ON');
  database.exec('PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; BEGIN');
  migrate(database, version);
  for (const definition of tables) database.exec(definition);
  for (const collection of collections.values()) collection.prepare(database);
  database.exec(`PRAGMA user_version = ${SCHEMA_VERSION}; COMMIT`);
}

/** An empty file counts as current. */
function versionOf(file: DatabaseSync, path: string): number {
  if (!file.prepare('SELECT 1 FROM sqlite_schema').get()) return SCHEMA_VERSION;
  const version = file.prepare('PRAGMA user_version').get()!.user_version as number;
  if (version >= OLDEST_VERSION && version <= SCHEMA_VERSION) return version;
  let advice = 'Set DB to another file.';
  if (version > SCHEMA_VERSION)
    advice = 'Start the newer version again, or restore a backup (see server/README.md).';
  if (holdsDemoWorld(file)) advice = 'Run "npm start -- --fresh", which opens a new demo world.';
  closeDatabase();
  throw new StartupError(
    `${path} has schema version ${version}, but this server reads ${OLDEST_VERSION} to ${SCHEMA_VERSION}. ${advice}`,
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
    forgetChanges();
    // After some errors, such as a full disk, SQLite has rolled back by itself.
    if (database!.isTransaction) sql('ROLLBACK').run();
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

/** Declares a table of JSON documents. */
export function collection<T extends Stored>(name: string, options: Options<T> = {}): Collection<T> {
  const declared = new Collection(name, options);
  collections.set(name, declared);
  if (database) declared.prepare(database);
  return declared;
}

type Watcher<T extends Stored> = (id: T['id'], doc: Frozen<T> | null, before: Frozen<T> | null) => void;

/** Documents are returned frozen: change them with `patch` or `edit`. Every write increments the `rev`. */
class Collection<T extends Stored> {
  readonly name: string;
  private readonly options: Options<T>;
  private readonly cache = new Map<T['id'], Frozen<T>>();
  private readonly watchers: Watcher<T>[] = [];
  private readonly indexes: (keyof T & string)[][];
  /** Indexed fields are duplicated into columns, so that SQLite doesn't have to parse the JSON. */
  private readonly columns: (keyof T & string)[];
  private readonly insertion: string;

  constructor(name: string, options: Options<T>) {
    this.name = name;
    this.options = options;
    this.indexes = (options.indexes ?? []).map((fields) => (Array.isArray(fields) ? fields : [fields]));
    this.columns = [...new Set(this.indexes.flat())].filter((field) => field !== 'id');
    this.insertion = `INSERT INTO ${name} (${['id', 'doc', 'rev', ...this.columns].join(', ')})
      VALUES (?, ?, 1${', ?'.repeat(this.columns.length)}) ON CONFLICT DO UPDATE
      SET ${['doc', ...this.columns].map((field) => `${field} = excluded.${field}`).join(', ')}, rev = rev + 1`;
  }

  /** Creates the table and its indexes in a database that was just opened. */
  prepare(file: DatabaseSync): void {
    const { name, columns } = this;
    const id = `id ${this.options.numbered ? 'INTEGER' : 'TEXT'} PRIMARY KEY`;
    const definition = [id, 'doc TEXT NOT NULL', 'rev INTEGER NOT NULL', ...columns].join(', ');
    file.exec(`CREATE TABLE IF NOT EXISTS ${name} (${definition})`);
    const present = file.prepare(`PRAGMA table_info(${name})`).all();
    if (columns.some((field) => !present.some((column) => column.name === field)))
      this.rebuild(file, definition);
    // Ending with the id makes the index covering, and gives it the order that `where` asks for.
    for (const fields of this.indexes)
      file.exec(
        `CREATE INDEX IF NOT EXISTS ${name}_${fields.join('_')} ON ${name} (${[...fields, 'id'].join(', ')})`,
      );
  }

  /** Migrates a table that lacks the column for a newer index. */
  private rebuild(file: DatabaseSync, definition: string): void {
    const { name } = this;
    const values = this.columns.map((field) => `, doc ->> '$.${field}'`).join('');
    file.exec(`ALTER TABLE ${name} RENAME TO older; CREATE TABLE ${name} (${definition});
      INSERT INTO ${name} SELECT id, doc, rev${values} FROM older; DROP TABLE older`);
  }

  /** Clears the cache when the database is closed. */
  forget(): void {
    this.cache.clear();
  }

  get(id: T['id']): Frozen<T> | null {
    const cached = this.cache.get(id);
    if (cached) return cached;
    const row = sql(`SELECT doc FROM ${this.name} WHERE id = ?`).get(id) as { doc: string } | undefined;
    if (!row) return null;
    return this.remember(deepFreeze(JSON.parse(row.doc) as T));
  }

  /** The documents with these ids, in the same order. Missing ones are skipped. */
  all(ids: Iterable<T['id']>): Frozen<T>[] {
    return [...ids].map((id) => this.get(id)).filter((doc) => doc != null);
  }

  where(filter: Filter<T>, page: Page = {}): Frozen<T>[] {
    const field = page.order?.replace(/^-/, '') ?? 'id';
    this.requireIndexes([...Object.keys(filter), field]);
    const [clause, values] = conditions(filter);
    const order = field === 'id' ? '' : `${field}${page.order!.startsWith('-') ? ' DESC' : ''}, `;
    const last = page.order === '-id' ? 'id DESC' : 'id';
    const rows = sql(
      `SELECT id FROM ${this.name}${clause} ORDER BY ${order}${last} LIMIT ? + 0 OFFSET ?`,
    ).all(...values, page.limit ?? -1, page.offset ?? 0);
    return this.all(rows.map((row) => row.id as T['id']));
  }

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
      const docs = this.where(filter, { order, offset: read, limit: batch });
      for (const doc of docs) if (found.length < offset + limit && accept(doc)) found.push(doc);
      if (docs.length < batch) break;
    }
    return found.slice(offset);
  }

  first(filter: Filter<T>, order?: string): Frozen<T> | null {
    return this.where(filter, { order, limit: 1 })[0] ?? null;
  }

  count(filter: Filter<T> = {}): number {
    this.requireIndexes(Object.keys(filter));
    const [clause, values] = conditions(filter);
    return (sql(`SELECT count(*) AS n FROM ${this.name}${clause}`).get(...values) as { n: number }).n;
  }

  /** The stored size of these documents in bytes, read without loading them. */
  size(filter: Filter<T>): number {
    this.requireIndexes(Object.keys(filter));
    const [clause, values] = conditions(filter);
    const row = sql(`SELECT total(octet_length(doc)) AS bytes FROM ${this.name}${clause}`).get(...values);
    return Number(row!.bytes);
  }

  /** Rejects unindexed fields, which would cause a full table scan. */
  private requireIndexes(fields: Iterable<string>): void {
    for (const field of fields)
      if (field !== 'id' && !this.columns.includes(field as never))
        throw new Error(`${this.name} has no index on ${field}.`);
  }

  /**
   * For derived data: called after each write, in its transaction. `before` is null for `add`, `doc` for
   * `remove`.
   */
  watch(watcher: Watcher<T>): void {
    this.watchers.push(watcher);
  }

  /** Inserts a document. Without an id it gets the next number or a UUID. */
  add(doc: Frozen<Omit<T, 'id'>> & { id?: T['id'] }): Frozen<T> {
    const id = doc.id ?? (this.options.numbered ? nextNumber(this.name) : randomUUID());
    if (this.options.hashed)
      sql(`INSERT INTO objects (num, kind, id) VALUES (${RANDOM_NUMBER}, ?, ?)
        ON CONFLICT (kind, id) DO UPDATE SET deleted_at = NULL`).run(this.name, id);
    const added = { ...doc, id } as unknown as T;
    const values = this.columns.map((field) => columnValue(added[field]));
    sql(this.insertion).run(id, JSON.stringify(added), ...values);
    return this.written(added, null);
  }

  /** Replaces the given fields. */
  patch(id: T['id'], fields: Partial<Frozen<Omit<T, 'id'>>>): Frozen<T> {
    const before = this.getOrThrow(id);
    return this.replace(before, { ...before, ...fields, id } as T);
  }

  /** For nested changes: `meets.edit(5, (meet) => { meet.slots.push(600); })`. */
  edit(id: T['id'], change: (doc: T) => void): Frozen<T> {
    const before = this.getOrThrow(id);
    const copy = mutableCopy(before);
    change(copy);
    return this.replace(before, copy);
  }

  remove(id: T['id']): void {
    const doc = this.get(id);
    if (!doc) return;
    this.cache.delete(id);
    sql(`DELETE FROM ${this.name} WHERE id = ?`).run(id);
    for (const watcher of this.watchers) watcher(id, null, doc);
    if (this.options.hashed)
      sql('UPDATE objects SET deleted_at = ? WHERE kind = ? AND id = ?').run(clock.now(), this.name, id);
    this.touchParent(doc as T);
  }

  /** Increments `rev` when related data in this document's response has changed. */
  touch(id: T['id']): void {
    sql(`UPDATE ${this.name} SET rev = rev + 1 WHERE id = ?`).run(id);
  }

  rev(id: T['id']): number {
    const row = sql(`SELECT rev FROM ${this.name} WHERE id = ?`).get(id) as { rev: number } | undefined;
    return row?.rev ?? 0;
  }

  private getOrThrow(id: T['id']): Frozen<T> {
    const doc = this.get(id);
    if (!doc) throw new Error(`There is no ${id} in ${this.name}.`);
    return doc;
  }

  /** Updates only the changed columns, so that other indexes are not rewritten. */
  private replace(before: Frozen<T>, doc: T): Frozen<T> {
    const changed = this.columns.filter((field) => doc[field] !== (before as T)[field]);
    const changes = changed.map((field) => `, ${field} = ?`).join('');
    sql(`UPDATE ${this.name} SET doc = ?, rev = rev + 1${changes} WHERE id = ?`).run(
      JSON.stringify(doc),
      ...changed.map((field) => columnValue(doc[field])),
      doc.id,
    );
    return this.written(doc, before);
  }

  private written(doc: T, before: Frozen<T> | null): Frozen<T> {
    if (open) evictions.push(() => this.cache.delete(doc.id));
    this.touchParent(doc);
    const saved = this.remember(deepFreeze(doc));
    for (const watcher of this.watchers) watcher(doc.id, saved, before);
    return saved;
  }

  private touchParent(doc: T): void {
    const { parent } = this.options;
    if (parent) parent.of.touch(doc[parent.by] as never);
  }

  private remember(doc: Frozen<T>): Frozen<T> {
    const { cache } = this;
    if (cache.size >= CACHED && !cache.has(doc.id)) cache.delete(cache.keys().next().value!);
    cache.set(doc.id, doc);
    return doc;
  }
}
