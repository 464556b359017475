import { createHash } from 'node:crypto';
import type { PlayerDUPRRecord } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { invalid } from '../core/http/errors.ts';
import { sameText, signature } from '../core/auth/tokens.ts';

/**
 * Simulates the external rating service. Every email address is an account, with made-up but deterministic
 * ratings.
 */

const HOUR = 3600;
const LETTERS = 'BCDFGHJKLMNPQRSTVWXYZ23456789';
/** The percentage of accounts without a singles rating. */
const UNRATED = 13;

const bytesOf = (text: string) => createHash('sha1').update(text).digest();

export const accountOf = (address: string): string =>
  Array.from(
    bytesOf(address.trim().toLowerCase()).subarray(0, 6),
    (byte) => LETTERS[byte % LETTERS.length],
  ).join('');

export const isAccount = (id: string) => /^[A-Z0-9]{4,12}$/.test(id);

/** Between 2 and 6, with three decimals. */
const rating = (high: number, low: number) => Math.round(2000 + ((high * 256 + low) / 65535) * 4000) / 1000;

export function ratingsOf(dupr_id: string): Omit<PlayerDUPRRecord, 'updated_at'> {
  const [a, b, c, d, e, f, g] = bytesOf(`ratings of ${dupr_id}`) as unknown as number[] & { length: 7 };
  const hasSingles = e! % 100 >= UNRATED;
  return {
    dupr_id,
    singles: hasSingles ? rating(a!, b!) : null,
    doubles: rating(c!, d!),
    singles_reliability_score: hasSingles ? 1 + (f! % 100) : null,
    doubles_reliability_score: 1 + (g! % 100),
  };
}

const ticket = (account: string, until: string) => signature(`rating account ${account} ${until}`);

/** The token that the login page passes to the app after sign-in. */
export function userToken(address: string): string {
  const [account, until] = [accountOf(address), String(clock.now() + HOUR)];
  return [account, until, ticket(account, until)].join('.');
}

export function accountWith(token: string): string {
  const [account = '', until = '', sent = ''] = token.split('.');
  if (!sameText(sent, ticket(account, until)) || Number(until) < clock.now())
    throw invalid('invalid_credentials');
  return account;
}
