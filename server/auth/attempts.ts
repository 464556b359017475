import { clock } from '../core/clock.ts';
import { forgetWithDatabase } from '../core/data/db.ts';
import { Refusal } from '../core/http/errors.ts';

const WINDOW = 900;
/**
 * Failed sign-in limits: per IP address and account, and per IP address in total (against password spraying).
 */
const MOST = 10;
const MOST_IN_ALL = 100;

const failures = new Map<string, number[]>();
forgetWithDatabase(() => failures.clear());

const recent = (key: string) => (failures.get(key) ?? []).filter((at) => at > clock.now() - WINDOW);
const keys = (ip: string, email: string) => [`${ip} ${email}`, ip] as const;

export function refuseTooMany(ip: string, email: string): void {
  const [pair, all] = keys(ip, email);
  if (recent(pair).length >= MOST || recent(all).length >= MOST_IN_ALL)
    throw new Refusal(429, 'too_many_attempts');
}

export function countFailure(ip: string, email: string): void {
  for (const key of keys(ip, email)) failures.set(key, [...recent(key), clock.now()]);
  for (const key of failures.keys()) if (!recent(key).length) failures.delete(key);
}

/**
 * After a successful sign-in, undoes the attempt counted in advance, since many users may share an IP
 * address.
 */
export function forgetFailures(ip: string, email: string): void {
  const [pair, all] = keys(ip, email);
  failures.delete(pair);
  failures.set(all, recent(all).slice(0, -1));
}
