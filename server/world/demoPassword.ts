import { endSessions } from '../core/auth/sessions.ts';
import { hashPassword, passwordMatches } from '../core/auth/tokens.ts';
import { sql, transaction } from '../core/data/db.ts';
import { users } from '../core/data/users.ts';
import { DEVELOPMENT_PASSWORD, settings } from '../core/settings.ts';

/**
 * A world created before DEMO_PASSWORD was set still has the public password on its accounts, the staff's
 * included.
 */
export async function applyDemoPassword(): Promise<void> {
  if (settings.demoPassword === DEVELOPMENT_PASSWORD) return;
  const hashes = sql(
    `SELECT DISTINCT doc ->> 'password' AS hash FROM users WHERE email LIKE '%@demo.test' AND hash IS NOT NULL`,
  ).all() as { hash: string }[];
  for (const { hash } of hashes) {
    if (!(await passwordMatches(DEVELOPMENT_PASSWORD, hash))) continue;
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
