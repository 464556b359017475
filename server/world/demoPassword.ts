import { endSessions } from '../core/auth/sessions.ts';
import { hashPassword, passwordMatches } from '../core/auth/tokens.ts';
import { sql, transaction } from '../core/data/db.ts';
import { DEMO_ACCOUNTS } from '../core/data/demoAccounts.ts';
import { users } from '../core/data/users.ts';
import { DEVELOPMENT_PASSWORD, needsDemoPassword, settings } from '../core/settings.ts';
import { StartupError } from '../core/StartupError.ts';

export const isDemoWorld = (): boolean => sql(`SELECT 1 ${DEMO_ACCOUNTS} LIMIT 1`).get() != null;

export function requireDemoPassword(): void {
  if (needsDemoPassword())
    throw new StartupError(
      'Set DEMO_PASSWORD to one of your own before others than this machine can come in, or WORLD to empty and DB to a new file.',
    );
}

/**
 * A world created before DEMO_PASSWORD was set still has the public password on its accounts, the staff's
 * included.
 */
export async function applyDemoPassword(): Promise<void> {
  if (settings.demoPassword === DEVELOPMENT_PASSWORD && !needsDemoPassword()) return;
  const hashes = sql(
    `SELECT DISTINCT doc ->> 'password' AS hash ${DEMO_ACCOUNTS} AND hash IS NOT NULL`,
  ).all() as { hash: string }[];
  for (const { hash } of hashes) {
    if (!(await passwordMatches(DEVELOPMENT_PASSWORD, hash))) continue;
    requireDemoPassword();
    const password = await hashPassword(settings.demoPassword);
    // Demo accounts share one salted hash, so this also finds those whose address has changed.
    const accounts = sql(`SELECT id FROM users WHERE doc ->> 'password' = ?`).all(hash) as { id: number }[];
    transaction(() => {
      for (const { id } of accounts) {
        users.patch(id, { password });
        endSessions(id);
      }
    });
  }
}
