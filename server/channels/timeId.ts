import { randomBytes } from 'node:crypto';

/** UUID timestamps count 100-nanosecond intervals since the start of the Gregorian calendar. */
const STEPS = 10_000n;
const GREGORIAN_START = BigInt(Date.UTC(1582, 9, 15));
const node = randomBytes(6);
node[0]! |= 1; // The multicast bit marks the node id as random, not a MAC address.
const series = ((randomBytes(2).readUInt16BE() & 0x3fff) | 0x8000).toString(16);
let step = 0n;

/** A version 1 (time-based) UUID for server-created messages. Clients generate their own. */
export function timeId(milliseconds: number): string {
  step = (step + 1n) % STEPS;
  const time = ((BigInt(milliseconds) - GREGORIAN_START) * STEPS + step).toString(16).padStart(15, '0');
  return `${time.slice(7)}-${time.slice(3, 7)}-1${time.slice(0, 3)}-${series}-${node.toString('hex')}`;
}
