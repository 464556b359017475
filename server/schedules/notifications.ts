import {
  hasFee,
  MeetParticipantStatus,
  ScheduleStatus,
  type ScheduleParticipantRecord,
  type Uuid,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { reportBatched } from '../core/live/batchedChanges.ts';
import { notify } from '../core/live/notify.ts';
import type { User } from '../core/data/users.ts';
import {
  aboutMeet,
  cancelledMeetNotice,
  essentialLeftNotice,
  leftMeetNotice,
  meets,
  notifyPayee,
  payeeOf,
  type AboutMeet,
} from '../meets/index.ts';
import { lastVersion, saveRead, zoneOf } from './publish.ts';
import { startAfterWeek } from './rules.ts';
import { schedules, type Schedule } from './stored.ts';

const { Approved, Declined } = MeetParticipantStatus;

export const isInCharge = (part: ScheduleParticipantRecord) =>
  part.is_host || part.is_coach || part.is_payment_collector;

/** The first week without a meet, and those after. A notification opens the latest meet. Null before the first one. */
function comingWeeksOf(schedule: Schedule): AboutMeet | null {
  const latest = meets.first({ schedule_id: schedule.id }, '-start_datetime');
  const last = lastVersion(schedule);
  if (!latest?.schedule_week || !last) return null;
  const start = startAfterWeek(last, zoneOf(schedule), latest.schedule_week, clock.now());
  return { ...aboutMeet(latest), start, weeks: 'all' };
}

/** Tells those who come every week that no meets follow, unless they have read it at the last pause. */
export function notifyOfEnd(schedule: Schedule, by: number | null): void {
  const about = comingWeeksOf(schedule);
  const people =
    lastVersion(schedule)?.participants.filter((part) => isInCharge(part) || part.status === Approved) ?? [];
  if (about)
    notify(
      people.map(({ reference_id }) => reference_id),
      cancelledMeetNotice,
      about,
      by,
    );
}

const reportPause = reportBatched<object, Uuid>('paused schedule', (id, { by }) => {
  const schedule = schedules.get(id);
  if (schedule?.status !== ScheduleStatus.Suspended) return;
  notifyOfEnd(schedule, by);
  const last = lastVersion(schedule);
  if (!last) return;
  // Those in charge are told of the next meet as of the first, and players also of a new time or place.
  const participants = last.participants
    .filter((part) => !isInCharge(part))
    .map((part) => (part.status === Approved ? { ...part, status: Declined } : part));
  saveRead(schedule, { ...last, participants });
});

/** The same, unless it goes on within a minute. */
export const notifyOfPause = ({ id }: Schedule, by: number | null): void => reportPause(id, {}, by);

/** Tells the other hosts that somebody in charge has left. Whoever collects the fees in their place reads that instead. */
export function notifyOfLeaving(schedule: Schedule, { participants }: Schedule, user: User): void {
  const about = comingWeeksOf(schedule);
  const left = schedule.participants.find(({ reference_id }) => reference_id === user.id)!;
  if (!about || !isInCharge(left)) return;
  const hasCollected = hasFee(schedule.fee_type) && payeeOf(schedule) === left;
  const payee = hasCollected ? payeeOf({ participants }) : undefined;
  if (payee) notifyPayee(about, payee, user.id, true);
  const hosts = participants.filter((part) => part.is_host && part !== payee);
  notify(
    hosts.map(({ reference_id }) => reference_id),
    left.is_coach ? essentialLeftNotice : leftMeetNotice,
    { ...about, by: user.name },
    user.id,
  );
}
