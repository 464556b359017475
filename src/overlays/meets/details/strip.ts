import { MeetStatus, wasAbsent } from 'contract';
import i18n from '~/common/i18n';
import type { Meet, MeetParticipant } from '~/stores/meets';

/** The number of circles that fit in a row. */
const CIRCLES = 7;

export interface Strip {
  /** Hosts first, then other staff, then players as they joined. */
  faces: readonly MeetParticipant[];
  hosts: number;
  /** Open places, shown as empty circles. */
  open: number;
  /** The overflow count. */
  more: number;
}

const rank = ({ isHost }: MeetParticipant) => (isHost ? 0 : 1);

/** A past or cancelled meet shows no open places. */
const takesPlayers = ({ isPast, status }: Meet) => !isPast && status !== MeetStatus.Cancelled;

export function stripOf(meet: Meet): Strip {
  const staff = meet.participants.filter((entry) => entry.hasRole).toSorted((a, b) => rank(a) - rank(b));
  const players = meet.sortedParticipants.filter((entry) => entry.isConfirm && !entry.hasRole);
  const taken = players.length + staff.filter((entry) => entry.isConfirm).length;
  const free = takesPlayers(meet) ? Math.max(0, meet.numPlayers - taken) : 0;

  const all = [...staff, ...players];
  const total = all.length + free;
  const shown = total > CIRCLES ? CIRCLES - 1 : total;
  const faces = all.slice(0, shown);
  return {
    faces,
    hosts: faces.filter(({ isHost }) => isHost).length,
    open: shown - faces.length,
    more: total - shown,
  };
}

/** "5 of 6 are in" */
export function turnout({ approvedParticipants, isPast, numPlayers, status }: Meet): string {
  const hasPlayed = isPast && status !== MeetStatus.Cancelled;
  const { length: count } = hasPlayed
    ? approvedParticipants.filter(({ tags }) => !wasAbsent(tags))
    : approvedParticipants;
  // Drop-ins may come on top.
  const values = { count, places: Math.max(count, numPlayers) };
  if (status === MeetStatus.Cancelled) return i18n.s('MeetDetailOverlay:were_in', values);
  return i18n.s(hasPlayed ? 'MeetDetailOverlay:played' : 'MeetDetailOverlay:are_in', values);
}
