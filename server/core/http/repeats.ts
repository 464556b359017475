import { isUuid } from '../../../contract/index.ts';
import { clock } from '../clock.ts';
import { sql, table } from '../data/db.ts';
import type { Call } from './call.ts';
import { DeferredReply, Reply } from './reply.ts';

/**
 * For how many seconds a response is kept. Whoever finds the form of a new meet still open the next day may send it
 * again. A phone that keeps the score sends changes every few seconds, and repeats them soon or never.
 */
const KEPT = { creation: 2 * 86_400, change: 3600 };

table(`CREATE TABLE IF NOT EXISTS responses (
  user_id INTEGER NOT NULL, request_id TEXT NOT NULL, expires_at INTEGER NOT NULL, body TEXT,
  PRIMARY KEY (user_id, request_id)) WITHOUT ROWID`);
table('CREATE INDEX IF NOT EXISTS responses_age ON responses (expires_at)');

const writes = () => Number(sql('SELECT total_changes() AS count').get()!.count);

/**
 * When a response is lost, the browser or the user sends the request again. A request with the `Idempotency-Key` of an
 * earlier one from the same user gets the earlier response and changes nothing. Call this inside the transaction.
 */
export function once(call: Call, act: () => unknown): unknown {
  const requestId = call.request.headers['idempotency-key'];
  if (typeof requestId !== 'string' || !isUuid(requestId) || !call.visitor) return act();
  const { id } = call.viewer;
  const earlier = sql('SELECT body FROM responses WHERE user_id = ? AND request_id = ?').get(id, requestId);
  if (earlier) return earlier.body === null ? undefined : JSON.parse(String(earlier.body));

  const before = writes();
  const result = act();
  if (writes() === before || result instanceof Reply || result instanceof DeferredReply) return result;
  const now = clock.now();
  sql('DELETE FROM responses WHERE expires_at < ?').run(now);
  const body = result === undefined ? null : JSON.stringify(result);
  const expiry = now + (call.request.method === 'POST' ? KEPT.creation : KEPT.change);
  sql('INSERT INTO responses VALUES (?, ?, ?, ?)').run(id, requestId, expiry, body);
  return result;
}

export const forgetResponses = (userId: number): void =>
  void sql('DELETE FROM responses WHERE user_id = ?').run(userId);
