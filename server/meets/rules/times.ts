import {
  communitiesById,
  instantAt,
  wallTimeAt,
  type Seconds,
  type TimeOfDay,
} from '../../../contract/index.ts';

interface Planned {
  start_datetime: Seconds;
  duration: number;
  community_id: number;
  slots: readonly TimeOfDay[];
}

/** The tee times as Unix times, on the meet's start date. */
function teeTimes({ start_datetime, community_id, slots }: Omit<Planned, 'duration'>): Seconds[] {
  const zone = communitiesById.get(community_id)!.timezone;
  const date = wallTimeAt(start_datetime, zone);
  return slots.map((slot) => instantAt(date, slot, zone));
}

/** When somebody with this tee time starts. Only golfers have one. */
export const startFor = (meet: Omit<Planned, 'duration' | 'slots'>, slot: TimeOfDay | null): Seconds =>
  (slot == null ? null : teeTimes({ ...meet, slots: [slot] })[0]) ?? meet.start_datetime;

/**
 * A meet's start and end. For golf the organiser picks only a date: it starts at the first tee time, and ends
 * one round after the last.
 */
export function timesOf(meet: Planned, roundOfGolf: number) {
  const tees = teeTimes(meet);
  const start_datetime = tees[0] ?? meet.start_datetime;
  const duration = tees.length ? tees.at(-1)! - start_datetime + roundOfGolf : meet.duration;
  return { start_datetime, duration, end_datetime: start_datetime + duration };
}

/** A golf meet is not in the past while at least one tee time is still ahead. */
export const isInPast = (meet: Omit<Planned, 'duration'>, now: Seconds) =>
  (teeTimes(meet).at(-1) ?? meet.start_datetime) < now;
