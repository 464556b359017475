import type { FastifyInstance } from 'fastify';
import { mkdirSync } from 'node:fs';
import { dirname } from 'node:path';
import { openDatabase } from '../core/db.ts';
import { settings, type Settings } from '../core/settings.ts';

export async function openWorld(_app: FastifyInstance, _world: Settings['world']): Promise<void> {
  if (settings.db !== ':memory:') mkdirSync(dirname(settings.db), { recursive: true });
  openDatabase(settings.db);
}
