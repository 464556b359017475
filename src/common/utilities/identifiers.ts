import { getRandomValues } from '~/platform/random';

const randomBytes = (length: number): Uint8Array => getRandomValues(new Uint8Array(length));

function writeUUID(bytes: Uint8Array, version: number): string {
  bytes[6] = (bytes[6]! & 0x0f) | (version << 4);
  bytes[8] = (bytes[8]! & 0x3f) | 0x80;
  const digits = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  return digits.replace(/(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}

/** A random (version 4) UUID. */
export function generateUUID(): string {
  return writeUUID(randomBytes(16), 4);
}

/** The id of a post or comment, under which its pictures are uploaded before the post itself. */
export async function generateZumaroIdStr(): Promise<string> {
  return generateUUID();
}

/** Version 1 UUIDs count 100-nanosecond intervals since the start of the Gregorian calendar. */
const STEPS_PER_MILLISECOND = 10_000;
const GREGORIAN_START = Date.UTC(1582, 9, 15);

let device: Uint8Array | undefined;
let step = 0;

/**
 * A time-based (version 1) UUID, as used for chat messages. The sub-millisecond counter increments with each
 * call, so that two UUIDs of the same millisecond differ.
 */
export function generateTimeUUID(milliseconds: number): string {
  if (!device) {
    device = randomBytes(8);
    device[2]! |= 1; // The multicast bit marks the node id as random, not a MAC address.
  }
  step = (step + 1) % STEPS_PER_MILLISECOND;
  const time = BigInt(milliseconds - GREGORIAN_START) * BigInt(STEPS_PER_MILLISECOND) + BigInt(step);
  const bytes = new Uint8Array(16);
  const view = new DataView(bytes.buffer);
  view.setUint32(0, Number(time & 0xffffffffn));
  view.setUint16(4, Number((time >> 32n) & 0xffffn));
  view.setUint16(6, Number(time >> 48n));
  bytes.set(device, 8);
  return writeUUID(bytes, 1);
}
