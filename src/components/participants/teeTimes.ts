import { MeetParticipantStatus } from 'contract';
import i18n from '~/common/i18n';
import { formatDateFromUnix } from '~/common/time';
import type { Meet } from '~/stores/meets';

/** A tee time is a wall-clock time, not an instant, so daylight saving changes do not shift it. */
export const teeTime = (slot: number): string =>
  formatDateFromUnix(slot, 'UTC', i18n.s('datetime:time_format'));

export const isSameSlot = (a: number | string | null, b: number | string | null) =>
  a !== null && b !== null && String(a) === String(b);

export const placesTaken = ({ participants }: Pick<Meet, 'participants'>, slot: number): number =>
  participants.filter(
    (entry) => entry.status === MeetParticipantStatus.Approved && isSameSlot(entry.slot, slot),
  ).length;
