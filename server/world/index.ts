import { createHash } from 'node:crypto';
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { dirname, join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { clock } from '../core/clock.ts';
import { closeDatabase, databaseContent, inSingleTransaction, openDatabase } from '../core/data/db.ts';
import { holdsDemoWorld } from '../core/data/demoAccounts.ts';
import type { InProcessRouter } from '../core/http/inProcess.ts';
import { root, settings, type Settings } from '../core/settings.ts';
import { StartupError } from '../core/StartupError.ts';
import { scripts } from './scripts.ts';
import { World } from './World.ts';
import { applyDemoPassword, isDemoWorld, requireDemoPassword } from './demoPassword.ts';

const MINUTE = 60_000;
const DAY = 86_400_000;
/** The number of cache files to keep, two per world. */
const KEPT = 20;
const worlds = join(root, 'data', 'worlds');

/** Opens the existing database, or creates one with the demo world or empty. */
export async function openWorld(calls: InProcessRouter, kind: Settings['world']): Promise<void> {
  const isNew = settings.db === ':memory:' || settings.fresh || !existsSync(settings.db);
  if (settings.fresh) requireDemoWorld(settings.db);
  if (isNew && kind === 'full') return openFresh(await demoWorld(calls));
  if (isNew) return openFresh();
  openDatabase(settings.db);
  await applyDemoPassword();
  if (!isDemoWorld()) return;
  const age = Math.floor((Date.now() - statSync(settings.db).birthtimeMs) / DAY);
  if (age > 2) console.log(`This demo world is ${age} days old. "npm start -- --fresh" opens a new one.`);
}

/** A new world may only replace a demo world, never the data of real people. */
function requireDemoWorld(path: string): void {
  if (path === ':memory:' || !existsSync(path)) return;
  const file = new DatabaseSync(path, { readOnly: true });
  const isDemo = holdsDemoWorld(file);
  file.close();
  if (!isDemo)
    throw new StartupError(
      `${path} isn't a demo world, so "--fresh" doesn't delete it. Set DB to another file, or delete it yourself.`,
    );
}

/** Replaces the database with a fresh one. */
export async function resetWorld(
  calls: InProcessRouter,
  kind: Settings['world'],
  at?: number,
): Promise<void> {
  openFresh(kind === 'full' ? await demoWorld(calls, at) : undefined);
}

function openFresh(content?: Uint8Array): void {
  const { db } = settings;
  if (db === ':memory:') return openDatabase(db, content);
  closeDatabase();
  mkdirSync(dirname(db), { recursive: true });
  // Write and rename, so that a server killed meanwhile leaves a complete file or none.
  if (content) writeFileSync(`${db}.new`, content);
  // Delete only the database file and SQLite's two companion files.
  for (const end of ['', '-wal', '-shm']) rmSync(db + end, { force: true });
  if (content) renameSync(`${db}.new`, db);
  openDatabase(db);
}

/**
 * Returns the seeded database, cached per day and code version. With `at`, it is cached for exactly that
 * time.
 */
async function demoWorld(calls: InProcessRouter, at?: number): Promise<Uint8Array> {
  requireDemoPassword();
  const day = new Date(clock.nowMs()).toISOString().slice(0, 10);
  const file = join(worlds, `${at ?? day}-${fingerprint()}.sqlite`);
  if (existsSync(file)) return readFileSync(file);
  mkdirSync(worlds, { recursive: true });
  // If several servers start at once, one seeds and the others wait for its file. The lock dies with its
  // process.
  const turn = new DatabaseSync(`${file}.turn`, { timeout: MINUTE });
  turn.exec('BEGIN EXCLUSIVE');
  try {
    if (existsSync(file)) return readFileSync(file);
    const content = await seededWorld(calls);
    removeOldWorlds();
    // Write and rename, so that readers who skip the lock never see a partial file.
    writeFileSync(`${file}.new`, content);
    renameSync(`${file}.new`, file);
    return content;
  } finally {
    turn.close();
  }
}

/** Each change of the code leaves a cached world behind. Only the newest are kept. */
function removeOldWorlds(): void {
  const modifiedAt = (name: string) => statSync(join(worlds, name), { throwIfNoEntry: false })?.mtimeMs ?? 0;
  const newestFirst = readdirSync(worlds)
    .map((name) => ({ name, at: modifiedAt(name) }))
    .toSorted((a, b) => b.at - a.at);
  for (const { name } of newestFirst.slice(KEPT)) rmSync(join(worlds, name), { force: true });
}

async function seededWorld(calls: InProcessRouter): Promise<Uint8Array> {
  openDatabase(':memory:');
  const world = new World(calls, clock.now());
  for (const script of scripts) await script(world);
  await inSingleTransaction(() => clock.restoreAfter(() => world.play()));
  return databaseContent();
}

function fingerprint(): string {
  const hash = createHash('sha1').update(settings.demoPassword);
  for (const folder of ['server', 'contract'])
    for (const file of readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' }).toSorted())
      if (file.endsWith('.ts')) hash.update(`${file} ${statSync(join(root, folder, file)).mtimeMs}`);
  return hash.digest('hex').slice(0, 8);
}
