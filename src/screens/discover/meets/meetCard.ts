import { MeetParticipantStatus } from 'contract';
import { Colors } from '~/common/colors';
import type { Face } from '~/components/meets/OverlappingParticipantsSharedComponent';
import type { PillLook } from '~/components/status/pillLook';
import { type MeetSummary, MeetUserStatus } from '~/stores/meets';

const {
  Cancelled,
  CantGo,
  Coaching,
  Confirmed,
  GroupRSVP,
  Hold,
  Hosting,
  Invited,
  Maybe,
  Referee,
  Requested,
  Waitlisted,
} = MeetUserStatus;

const BADGES: Partial<Record<MeetUserStatus, PillLook & { yieldsToFull?: true }>> = {
  [Cancelled]: { i18nKey: 'common:cancelled', color: Colors.RED },
  [Confirmed]: { i18nKey: 'common:joining', color: Colors.GREEN },
  [Invited]: { i18nKey: 'common:invited', color: Colors.YELLOW, yieldsToFull: true },
  [Requested]: { i18nKey: 'common:requested', color: Colors.BLUE },
  [Waitlisted]: { i18nKey: 'common:waitlisted', color: Colors.YELLOW },
  [Maybe]: { i18nKey: 'common:maybe', color: Colors.YELLOW },
  [CantGo]: { i18nKey: 'common:cantGo', color: Colors.RED },
  [Hold]: { i18nKey: 'common:hold', color: Colors.DARKGRAY },
  [GroupRSVP]: { i18nKey: 'common:rsvp', color: Colors.YELLOW, yieldsToFull: true },
  [Referee]: { i18nKey: 'common:referee', color: Colors.GREEN },
  [Hosting]: { i18nKey: 'common:hosting', color: Colors.GREEN, yieldsToFull: true },
  [Coaching]: { i18nKey: 'common:coaching', color: Colors.GREEN },
};

export function badgeOf({
  counts,
  numPlayers,
  userStatus,
}: Pick<MeetSummary, 'counts' | 'numPlayers' | 'userStatus'>): PillLook | undefined {
  const badge = BADGES[userStatus];
  // A listing may have no number of places.
  const isFull = numPlayers > 0 && (counts.confirmed ?? 0) >= numPlayers;
  return isFull && (!badge || badge.yieldsToFull) ? { i18nKey: 'common:full', color: Colors.PURPLE } : badge;
}

/** The first approved players, then the open places or the number of players left out. */
export function avatarsOf({
  numPlayers,
  participants,
}: Pick<MeetSummary, 'numPlayers' | 'participants'>): Face[] {
  const room = numPlayers > 99 ? 5 : 6;
  const approved = participants.filter(({ status }) => status === MeetParticipantStatus.Approved);
  const faces = approved
    .slice(0, room)
    .map(({ referenceId, referenceType }, id): Face => ({ id, referenceId, referenceType }));
  while (faces.length < Math.min(numPlayers, room))
    faces.push({ id: faces.length, referenceType: 'empty-slot' });
  if (approved.length > room)
    faces.push({ id: 'more', referenceType: 'count-left', count: approved.length - room });
  return faces;
}
