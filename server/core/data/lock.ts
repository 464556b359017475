import { existsSync, mkdirSync, realpathSync, statSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { StartupError } from '../StartupError.ts';

const SQLITE_BUSY = 5;

/** The file behind symbolic links, so that two servers can't open one file by different names. */
export function realPath(path: string): string {
  if (path === ':memory:') return path;
  mkdirSync(dirname(path), { recursive: true });
  if (!existsSync(path)) return join(realpathSync(dirname(path)), basename(path));
  if (statSync(path).isDirectory()) throw new StartupError(`${path} is a folder. Set DB to a file in it.`);
  return realpathSync(path);
}

/**
 * A server caches documents, so a second server on the same file would overwrite its writes. The lock is a
 * separate file, which survives `--fresh`; the OS releases it when the process exits. Returns the unlock
 * function.
 */
export function lockDatabase(path: string): () => void {
  if (path === ':memory:') return () => {};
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
