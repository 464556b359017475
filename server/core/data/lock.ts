import { mkdirSync } from 'node:fs';
import { dirname } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { StartupError } from '../StartupError.ts';

const SQLITE_BUSY = 5;

/**
 * A server caches documents, so a second server on the same file would overwrite its writes. The lock is a
 * separate file, which survives `--fresh`; the OS releases it when the process exits. Returns the unlock
 * function.
 */
export function lockDatabase(path: string): () => void {
  if (path === ':memory:') return () => {};
  mkdirSync(dirname(path), { recursive: true });
  const lock = new DatabaseSync(`${path}.lock`);
  try {
    lock.exec('BEGIN EXCLUSIVE');
  } catch (error) {
    lock.close();
    if ((error as { errcode?: number }).errcode !== SQLITE_BUSY) throw error;
    throw new StartupError(`Another server is using ${path}. Stop it, or set DB to another file.`);
  }
  return () => lock.close();
}
