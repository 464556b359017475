/*
 * Exercises the document store on a real SQLite engine, along with the hashing, input parsing and
 * HTML cleaning used around it. The collections are declared once, while every test gets a newly
 * opened empty database in which their tables are created again. Ids therefore restart at 1, and
 * no cached document survives from one test to the next. Most tests write through a collection,
 * then read back through it to compare cache, columns and `rev`.
 */
import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { closeDatabase, collection, openDatabase, sql, transaction } from './db.ts';
import { SCHEMA_VERSION } from './migrations.ts';
import { changedOnly, withHash } from '../http/hash.ts';
import { cleanHtml } from '../html.ts';
import { Input } from '../http/input.ts';
import type { User } from './users.ts';

interface Walk {
  id: number;
  name: string;
  town: number;
  length: number;
  stops: string[];
}
/**
 * Only `town` and `length` get columns of their own. `name` stays inside the JSON, so filtering by
 * it throws.
 */
const walks = collection<Walk>('walks', {
  numbered: true,
  hashed: true,
  indexes: ['town', ['town', 'length']],
});
const legs = collection<{ id: string; walk_id: number }>('legs', { parent: { of: walks, by: 'walk_id' } });

beforeEach(() => openDatabase(':memory:'));
afterAll(closeDatabase);

const add = (length: number, town = 1) => walks.add({ name: `${length} km`, town, length, stops: [] });

test('documents are filtered by their indexes, sorted and paginated', () => {
  for (const length of [5, 3, 8, 3]) add(length);
  add(4, 2);
  const ids = (found: readonly { id: number }[]) => found.map(({ id }) => id);
  // Lengths 5, 3, 8, 3 have ids 1 to 4. The tie at 3 stays in ascending id order although the
  // lengths descend.
  expect(ids(walks.where({ town: 1 }, { order: '-length' }))).toEqual([3, 1, 2, 4]);
  // Both limits of a range are inclusive: lengths 4, 5 and 8 pass, and the page keeps the first
  // two.
  expect(ids(walks.where({ town: [1, 2], length: { min: 4 } }, { order: 'length', limit: 2 }))).toEqual([
    5, 1,
  ]);
  expect(walks.count({ length: { max: 4 } })).toBe(3);
  expect(() => walks.where({ name: 'x' })).toThrow('no index');
});

test('a new index is added to an existing database file', () => {
  const path = join(mkdtempSync(join(tmpdir(), 'walks-')), 'older.sqlite');
  const older = new DatabaseSync(path);
  older.exec(`CREATE TABLE walks (id INTEGER PRIMARY KEY, doc TEXT NOT NULL, rev INTEGER NOT NULL,
    town AS (json_extract(doc, '$.town'))); CREATE INDEX walks_town ON walks (town);
    INSERT INTO walks VALUES (7, '{"id":7,"town":2,"length":5}', 3)`);
  // With the current version number the file is accepted as it is, so the missing column alone has
  // to trigger the rebuild.
  older.exec(`PRAGMA user_version = ${SCHEMA_VERSION}`);
  older.close();
  openDatabase(path);
  expect(walks.where({ town: 2, length: 5 })).toEqual([{ id: 7, town: 2, length: 5 }]);
  // The elements are evaluated in order: `rev` is read as 3, which the rebuild kept, before
  // `patch` increments it. The count then shows that `patch` also updated the `town` column.
  expect([walks.rev(7), walks.patch(7, { town: 3 }).town, walks.count({ town: 3 })]).toEqual([3, 3, 1]);
});

test('documents are returned frozen', () => {
  const { id } = add(5);
  expect(() => (walks.get(id)!.stops as string[]).push('lake')).toThrow();
  walks.edit(id, (walk) => void walk.stops.push('lake'));
  expect(walks.patch(id, { name: 'Lake' })).toMatchObject({ name: 'Lake', stops: ['lake'], length: 5 });
});

test('a failed transaction leaves no changes in the database or the cache', () => {
  const { id } = add(5);
  expect(() =>
    transaction(() => {
      walks.patch(id, { name: 'Lost' });
      // The nested call joins the outer transaction, so this walk must disappear with it although
      // its own callback succeeded.
      transaction(() => add(9));
      throw new Error('no');
    }),
  ).toThrow('no');
  expect([walks.get(id)!.name, walks.count()]).toEqual(['5 km', 1]);
});

test('a full disk leaves no changes in the cache either', () => {
  const { id } = add(5);
  const { page_count } = sql('PRAGMA page_count').get() as { page_count: number };
  // Capping the file at its present size makes the next write that needs more pages fail.
  sql(`PRAGMA max_page_count = ${page_count}`).get();
  const fill = () => transaction(() => walks.patch(id, { name: 'x'.repeat(1e6) }));
  expect(fill).toThrow('full');
  expect(walks.get(id)!.name).toBe('5 km');
  sql('PRAGMA max_page_count = 1000000').get();
  // The same write now succeeds, which also shows that the failure left no transaction open.
  fill();
  expect(walks.get(id)!.name).toHaveLength(1e6);
});

test("changing a child document increments its parent's rev", () => {
  const { id } = add(5);
  const before = walks.rev(id);
  const leg = legs.add({ walk_id: id });
  legs.remove(leg.id);
  // Adding and removing the leg each count as one change to the walk.
  expect(walks.rev(id)).toBe(before + 2);
});

test('a client gets changed objects, and tombstones for cached ones that are gone', () => {
  const viewer = { id: 1 } as User;
  const record = (id: number) => {
    const walk = walks.get(id);
    // `last_seen` differs on every call, so `same` is left out of the answer only if the hash
    // ignores that field.
    return walk && withHash('walks', id, viewer, ['A'], { id, name: walk.name, last_seen: Math.random() });
  };
  const [same, changed, gone, fresh] = [add(1), add(2), add(3), add(4)].map(({ id }) => id) as [
    number,
    number,
    number,
    number,
  ];
  const hashes = [same, changed, gone].map((id) => record(id)!.hash);
  expect(hashes[0]).toMatch(/^[0-9a-f]{32}$/);
  walks.patch(changed, { name: 'Longer' });
  walks.remove(gone);
  // `changed` and `gone` are not among the requested ids. They are answered because the client
  // still holds their hashes, whereas a malformed hash is skipped.
  const answer = changedOnly('walks', [...hashes, 'nonsense'], [same, fresh], record);
  expect(answer).toMatchObject([
    { id: fresh },
    { id: changed, name: 'Longer' },
    { id: gone, deleted_at: expect.any(Number) },
  ]);
});

test('invented hashes name no objects', () => {
  const { id } = add(1);
  // The numbers run past the walk's id, so a hash that merely contained the id would be found
  // here. For example, 26 becomes "0000001a" followed by 24 zeros.
  const numbers = Array.from({ length: id + 50 }, (_, number) => number.toString(16));
  const invented = [8, 13].flatMap((length) =>
    numbers.map((number) => number.padStart(length, '0').padEnd(32, '0')),
  );
  const unknown = invented.map((hash) => ({ hash, deleted_at: expect.any(Number) }));
  // `toEqual` allows no further fields, so an answer that revealed an `id` would fail.
  expect(changedOnly('walks', invented, [], () => null)).toEqual(unknown);
});

test('lists and flags are parsed in several forms, and null differs from absent', () => {
  const input = Input.ofQuery({ 'a[]': ['1', '2'], b: '1,2', c: '', d: '0', e: null, f: '5,9' });
  expect([input.integers('a'), input.integers('b'), input.integers('c'), input.flag('d')]).toEqual([
    [1, 2],
    [1, 2],
    [],
    false,
  ]);
  // An explicit null is kept, so it can clear a field, while the absent `g` gets no key at all.
  expect(input.fields({ d: 'integer', e: 'text', g: 'text' })).toEqual({ d: 0, e: null });
  expect(() => input.integer('f')).toThrow('failed_validation');
});

test('strings and timestamps have upper limits', () => {
  // 9e15 is still an exactly representable integer, so checking for that alone would let it
  // through.
  const input = new Input({ text: 'x'.repeat(200_000), at: 9e15 });
  expect(() => input.text('text')).toThrow('too_long');
  expect(() => input.timestamp('at')).toThrow('failed_validation');
});

test('sanitised HTML keeps only text markup and safe links', async () => {
  const dirty = `<p onclick="x()">Hi <b>you</b><script>x()</script><img src=x onerror=x()>
    <a href="javascript:x()">a</a><a href="//evil.test">b</a><a href="tel:+84" style="x">c</a></p>`;
  expect((await cleanHtml(dirty)).replace(/\s+/g, ' ')).toBe(
    '<p>Hi <b>you</b> <a>a</a><a>b</a><a href="tel:+84">c</a></p>',
  );
  // Closing every tag would give 70,000 characters, so the nesting has to be cut off.
  expect((await cleanHtml('<b>'.repeat(10_000))).length).toBeLessThan(500);
});
