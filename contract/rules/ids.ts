import type { Uuid } from '../wire/units.ts';

const UUID = /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i;

/** Parses an id from a route, link or JSON key. Returns null if it is not a valid id. */
export function toId(value: string | number | null | undefined): number | null {
  // `parseInt` would read "5,9" as 5, and `Number` alone "5e3" and " 5 ".
  if (typeof value === 'string' && !isIdText(value)) return null;
  const id = Number(value);
  return Number.isSafeInteger(id) && id > 0 ? id : null;
}

/** Where a route takes a code or an id, digits only mean an id: no code begins with a digit. */
export function isIdText(text: string): boolean {
  return /^\d+$/.test(text);
}

export function isUuid(value: unknown): value is string {
  return typeof value === 'string' && UUID.test(value);
}

/** The timestamps of version 1 UUIDs count 100-nanosecond steps since the start of the Gregorian calendar. */
const STEPS_PER_MILLISECOND = 10_000;
const GREGORIAN_START = Date.UTC(1582, 9, 15);

/**
 * Returns a function that makes time-based (version 1) UUIDs, as used for chat messages. The steps count its
 * calls, so that two UUIDs of the same millisecond differ.
 */
export function timeUuids(randomBytes: (length: number) => Uint8Array): (milliseconds: number) => Uuid {
  let series = '';
  let step = 0;
  return (milliseconds) => {
    series ||= randomSeries(randomBytes(8));
    step = (step + 1) % STEPS_PER_MILLISECOND;
    const steps = BigInt(milliseconds - GREGORIAN_START) * BigInt(STEPS_PER_MILLISECOND) + BigInt(step);
    const time = steps.toString(16).padStart(15, '0');
    return `${time.slice(7)}-${time.slice(3, 7)}-1${time.slice(0, 3)}-${series}`;
  };
}

function randomSeries(bytes: Uint8Array): string {
  bytes[0] = (bytes[0]! & 0x3f) | 0x80;
  bytes[2]! |= 1; // The multicast bit marks the node id as random, not a MAC address.
  const digits = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  return `${digits.slice(0, 4)}-${digits.slice(4)}`;
}
