import { MeetParticipantStatus, PLAYERS_PER_TEE_TIME, type TimeOfDay } from '../../../contract/index.ts';
import type { EntryDocument, MeetDocument } from '../stored.ts';

type Golfer = Pick<EntryDocument, 'slot' | 'status'>;

/** Gives confirmed golfers without a tee time the first free one, so that no spot is offered that doesn't exist. */
export function assignTeeTimes(entries: Golfer[], slots: readonly TimeOfDay[]): void {
  const confirmed = entries.filter(({ status }) => status === MeetParticipantStatus.Approved);
  const isFree = (slot: TimeOfDay) =>
    confirmed.filter((entry) => entry.slot === slot).length < PLAYERS_PER_TEE_TIME;
  for (const entry of confirmed) entry.slot ??= slots.find(isFree) ?? null;
}

/**
 * Where the golfers of each tee time go that is no longer offered: to the one that replaces it, or null. One without
 * golfers is replaced only if all are.
 */
export function replacedTeeTimes(
  before: readonly TimeOfDay[],
  after: readonly TimeOfDay[],
  hasGolfers: (slot: TimeOfDay) => boolean,
): ReadonlyMap<TimeOfDay, TimeOfDay | null> {
  const gone = before.filter((slot) => !after.includes(slot));
  const added = after.filter((slot) => !before.includes(slot));
  if (gone.length === added.length) return new Map(gone.map((slot, index) => [slot, added[index]!]));
  const replaced = new Map<TimeOfDay, TimeOfDay | null>(gone.map((slot) => [slot, null]));
  const pairs = gone
    .filter(hasGolfers)
    .flatMap((from) => added.map((to) => ({ from, to, distance: Math.abs(to - from) })));
  for (const { from, to } of pairs.toSorted((a, b) => a.distance - b.distance))
    if (replaced.get(from) === null && ![...replaced.values()].includes(to)) replaced.set(from, to);
  return replaced;
}

/** Golfers keep their tee time when it moves. */
export function followTeeTimes(meet: MeetDocument, before: readonly TimeOfDay[]): void {
  const taken = new Set(meet.participants.map(({ slot }) => slot));
  const replaced = replacedTeeTimes(before, meet.slots, (slot) => taken.has(slot));
  for (const entry of meet.participants)
    if (entry.slot != null && replaced.has(entry.slot)) entry.slot = replaced.get(entry.slot)!;
}
