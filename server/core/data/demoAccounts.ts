import type { DatabaseSync } from 'node:sqlite';

/** Only the seed proves such addresses, since nobody can receive mail there. */
export const DEMO_ACCOUNTS = `FROM users WHERE email LIKE '%@demo.test' AND doc ->> 'email_proven_at' IS NOT NULL`;

/** False also for a file that can't be read, or whose version has no such table. */
export function holdsDemoWorld(file: DatabaseSync): boolean {
  try {
    return file.prepare(`SELECT 1 ${DEMO_ACCOUNTS} LIMIT 1`).get() != null;
  } catch {
    return false;
  }
}
