import { MeetStatus } from 'contract';
import type { Meet, MeetParticipant } from '~/stores/meets';

/** So many circles fit into a row. */
const CIRCLES = 7;

export interface Strip {
  /** Hosts first, then other staff, then players as they joined. */
  faces: readonly MeetParticipant[];
  hosts: number;
  /** Free places, drawn as an invitation. */
  open: number;
  /** What does not fit. */
  more: number;
}

const rank = ({ isHost }: MeetParticipant) => (isHost ? 0 : 1);

/** Nobody is invited any more to a meet that is over or off. */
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
