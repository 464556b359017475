import { timeUuids } from 'contract';
import { getRandomValues } from '~/platform/random';

const randomBytes = (length: number): Uint8Array => getRandomValues(new Uint8Array(length));

/** A random (version 4) UUID. */
export function generateUUID(): string {
  const bytes = randomBytes(16);
  bytes[6] = (bytes[6]! & 0x0f) | 0x40;
  bytes[8] = (bytes[8]! & 0x3f) | 0x80;
  const digits = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  return digits.replace(/(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}

/** The id of a post or comment, under which its pictures are uploaded before the post itself. */
export async function generateZumaroIdStr(): Promise<string> {
  return generateUUID();
}

/** The id of a chat message. */
export const generateTimeUUID = timeUuids(randomBytes);
