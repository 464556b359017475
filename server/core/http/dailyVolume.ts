import { clock } from '../clock.ts';
import { forgetWithDatabase } from '../data/db.ts';
import { conflict } from './errors.ts';

const DAY = 86400;
/** What one user may send or store within a day, in bytes. Nobody may fill the disk. */
const MOST = 1_000_000_000;

const sent = { day: 0, bytes: new Map<number, number>() };
forgetWithDatabase(() => sent.bytes.clear());

export function countBytes(userId: number, bytes: number): void {
  const day = Math.floor(clock.now() / DAY);
  if (sent.day !== day) sent.bytes.clear();
  sent.day = day;
  const total = (sent.bytes.get(userId) ?? 0) + bytes;
  if (total > MOST) throw conflict('too_many_created');
  sent.bytes.set(userId, total);
}
