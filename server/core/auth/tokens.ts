import {
  createHmac,
  hash,
  randomBytes,
  randomInt,
  scrypt as scryptWithCallback,
  timingSafeEqual,
  type ScryptOptions,
} from 'node:crypto';
import { promisify } from 'node:util';
import type { RandomBelow } from '../../../contract/index.ts';

const scrypt = promisify(
  scryptWithCallback as (
    password: string,
    salt: Buffer,
    length: number,
    options: ScryptOptions,
    done: (error: Error | null, key: Buffer) => void,
  ) => void,
);

const COST = 2 ** 15;
const hashWith = (password: string, salt: Buffer, cost: number) =>
  scrypt(password.normalize('NFC'), salt, 32, { N: cost, r: 8, p: 1, maxmem: 64 * 1024 * 1024 });

export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16);
  const key = await hashWith(password, salt, COST);
  return `${COST}$${salt.toString('base64')}$${key.toString('base64')}`;
}

/** Takes equally long without a stored password, so that timing doesn't reveal which accounts exist. */
export async function passwordMatches(password: string, stored: string | null): Promise<boolean> {
  const [cost = COST, salt = '', key = ''] = stored?.split('$') ?? [];
  const given = await hashWith(password, Buffer.from(salt, 'base64'), Number(cost));
  const wanted = Buffer.from(key, 'base64');
  return wanted.length === given.length && timingSafeEqual(wanted, given);
}

/** The stored form of server-generated secrets. They are too long to guess, so a fast hash is enough. */
export const digest = (secret: string) => hash('sha256', secret);

export const secret = () => randomBytes(32).toString('base64url');

const signingKey = randomBytes(32);
/** Valid until the server restarts, so only for short-lived URLs. */
export const signature = (text: string) => createHmac('sha256', signingKey).update(text).digest('base64url');

export function sameText(a: string, b: string): boolean {
  return timingSafeEqual(hash('sha256', a, 'buffer'), hash('sha256', b, 'buffer'));
}

/** For the codes and access tokens of the contract: `generateMeetCode(secureRandom)`. */
export const secureRandom: RandomBelow = (below) => randomInt(below);
