import { MeetParticipantStatus } from 'contract';
import type { Face } from '~/components/meets/OverlappingParticipantsSharedComponent';
import { userStatusPill } from '~/components/status/compactMeetPill';
import type { PillLook } from '~/components/status/pillLook';
import { type MeetSummary, MeetUserStatus } from '~/stores/meets';

export function badgeOf({
  counts,
  numPlayers,
  userStatus,
}: Pick<MeetSummary, 'counts' | 'numPlayers' | 'userStatus'>): PillLook | null {
  // A listing may have no number of places.
  const isFull = numPlayers > 0 && (counts.confirmed ?? 0) >= numPlayers;
  // The list doesn't mark meets that have ended.
  return userStatusPill(userStatus === MeetUserStatus.Ended ? MeetUserStatus.Guest : userStatus, isFull);
}

/** The first approved players, then the open places or the number of players left out. */
export function avatarsOf({
  counts,
  numPlayers,
  participants,
}: Pick<MeetSummary, 'counts' | 'numPlayers' | 'participants'>): Face[] {
  const room = numPlayers > 99 ? 5 : 6;
  const approved = participants.filter(({ status }) => status === MeetParticipantStatus.Approved);
  const faces = approved
    .slice(0, room)
    .map(({ referenceId, referenceType }, id): Face => ({ id, referenceId, referenceType }));
  while (faces.length < Math.min(numPlayers, room))
    faces.push({ id: faces.length, referenceType: 'empty-slot' });
  const left = (counts.confirmed ?? approved.length) - room;
  if (left > 0) faces.push({ id: 'more', referenceType: 'count-left', count: left });
  return faces;
}
