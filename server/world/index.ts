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
import type { FastifyInstance } from 'fastify';
import { clock } from '../core/clock.ts';
import { closeDatabase, databaseContent, openDatabase } from '../core/db.ts';
import { root, settings, type Settings } from '../core/settings.ts';
import { scripts } from './scripts.ts';
import { World } from './World.ts';

const DAY = 86_400_000;
const worlds = join(root, 'data', 'worlds');

/** Opens the database as it is; a new one begins with the demo world or empty. */
export async function openWorld(app: FastifyInstance, kind: Settings['world']): Promise<void> {
  const isNew = settings.db === ':memory:' || settings.fresh || !existsSync(settings.db);
  if (isNew && kind === 'full') return openFresh(await demoWorld(app));
  if (isNew) return openFresh();
  openDatabase(settings.db);
  const age = Math.floor((Date.now() - statSync(settings.db).birthtimeMs) / DAY);
  if (kind === 'full' && age > 2)
    console.log(`This demo world is ${age} days old. "npm start -- --fresh" opens a new one.`);
}

/** Puts another world in place of the present one. */
export async function resetWorld(app: FastifyInstance, kind: Settings['world'], at?: number): Promise<void> {
  openFresh(kind === 'full' ? await demoWorld(app, at) : undefined);
}

function openFresh(content?: Uint8Array): void {
  if (settings.db === ':memory:') return openDatabase(settings.db, content);
  closeDatabase();
  // Ours alone: the file and the two that SQLite keeps beside it.
  for (const end of ['', '-wal', '-shm']) rmSync(settings.db + end, { force: true });
  mkdirSync(dirname(settings.db), { recursive: true });
  if (content) writeFileSync(settings.db, content);
  openDatabase(settings.db);
}

/**
 * Played once a day, and again when the code has changed; every other time it is a copy. A test that names the moment
 * gets a world of exactly that moment.
 */
async function demoWorld(app: FastifyInstance, at?: number): Promise<Uint8Array> {
  const day = new Date(clock.nowMs()).toISOString().slice(0, 10);
  const file = join(worlds, `${at ?? day}-${fingerprint()}.sqlite`);
  if (existsSync(file)) return readFileSync(file);
  const content = await playedWorld(app);
  mkdirSync(worlds, { recursive: true });
  forgetOldWorlds();
  // Two servers may start at once: each file appears whole.
  writeFileSync(`${file}.${process.pid}`, content);
  renameSync(`${file}.${process.pid}`, file);
  return content;
}

function forgetOldWorlds(): void {
  for (const name of readdirSync(worlds)) {
    const file = join(worlds, name);
    if ((statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0) < Date.now() - DAY)
      rmSync(file, { force: true });
  }
}

async function playedWorld(app: FastifyInstance): Promise<Uint8Array> {
  const { log } = settings;
  settings.log = false;
  openDatabase(':memory:');
  const world = new World(app, clock.now());
  for (const script of scripts) await script(world);
  await clock.lend(() => world.play());
  settings.log = log;
  return databaseContent();
}

function fingerprint(): string {
  const hash = createHash('sha1').update(settings.demoPassword);
  for (const folder of ['server', 'contract'])
    for (const file of readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' }).toSorted())
      if (file.endsWith('.ts')) hash.update(`${file} ${statSync(join(root, folder, file)).mtimeMs}`);
  return hash.digest('hex').slice(0, 8);
}
