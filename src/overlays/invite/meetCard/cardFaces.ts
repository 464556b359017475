import { MeetParticipantStatus } from 'contract';
import type { Meet, MeetParticipant } from '~/stores/meets';
import type { Face } from '~/components/meets/OverlappingParticipantsSharedComponent';

/** How many avatars fit in a row, with and without a label after them. */
const ROOM = { withWords: 4, alone: 9 };
/** Up to this many open places also get a text label. */
const FEW = 3;

/** A meet's avatars and open places: hosts first, truncated to what fits. */
export function facesOf({ numPlayers, sortedParticipants, userParticipant }: Meet): Face[] {
  const isApproved = ({ status }: MeetParticipant) => status === MeetParticipantStatus.Approved;
  const organisers = sortedParticipants.filter((entry) => entry.hasRole);
  const players = sortedParticipants.filter((entry) => !entry.hasRole && isApproved(entry));
  const requests = sortedParticipants.filter((entry) => !entry.hasRole && entry.isRequested).length;
  const places = numPlayers - players.length - organisers.filter(isApproved).length;

  const asked = userParticipant?.isHost && requests > 0;
  const words: Face[] = asked
    ? [{ id: 'requests', referenceType: 'new-requests', count: requests }]
    : places > 0 && places <= FEW
      ? [{ id: 'places', referenceType: 'spot-left', count: places }]
      : [];
  const people: Face[] = [...organisers, ...players];
  const total = people.length + Math.max(0, places);
  const room = words.length ? ROOM.withWords : ROOM.alone;
  const shown = total > room ? room - 1 : total;
  const open = Math.max(0, shown - people.length);
  return [
    ...people.slice(0, shown),
    ...Array.from({ length: open }, (_, i): Face => ({ id: `open ${i}`, referenceType: 'empty-slot' })),
    ...(total > shown ? [{ id: 'more', referenceType: 'count-left' as const, count: total - shown }] : []),
    ...words,
  ];
}
