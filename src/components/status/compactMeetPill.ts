import { MeetParticipantStatus, MeetStatus, MeetType } from 'contract';
import { Colors, StatusColors } from '~/common/colors';
import { type Meet, type MeetSummary, MeetUserStatus } from '~/stores/meets';
import { type PillLook, pillLook } from './pillLook';

const full = pillLook('common:full', StatusColors.full);
const sending = pillLook('common:sending', StatusColors.notConcerned);

const looks: Readonly<Record<MeetUserStatus, PillLook | null>> = {
  [MeetUserStatus.Ended]: pillLook('common:ended', StatusColors.notConcerned),
  [MeetUserStatus.Cancelled]: pillLook('common:cancelled', StatusColors.stopped),
  [MeetUserStatus.Listing]: null,
  [MeetUserStatus.Hosting]: pillLook('common:hosting', StatusColors.in),
  [MeetUserStatus.Coaching]: pillLook('common:coaching', StatusColors.in),
  [MeetUserStatus.Referee]: pillLook('common:referee', StatusColors.in),
  [MeetUserStatus.Hold]: pillLook('common:hold', StatusColors.notConcerned),
  [MeetUserStatus.Maybe]: pillLook('common:maybe', StatusColors.answerWanted),
  [MeetUserStatus.Confirmed]: pillLook('common:joining', StatusColors.in),
  [MeetUserStatus.Waitlisted]: pillLook('common:waitlisted', StatusColors.answerWanted),
  [MeetUserStatus.Requested]: pillLook('common:requested', Colors.BLUE),
  [MeetUserStatus.Invited]: pillLook('common:invited', StatusColors.answerWanted),
  [MeetUserStatus.CantGo]: pillLook('common:cantGo', StatusColors.stopped),
  [MeetUserStatus.GroupRSVP]: pillLook('common:rsvp', StatusColors.answerWanted),
  [MeetUserStatus.Guest]: null,
};

/** Statuses for which "full" takes precedence: the user has no place yet, or is looking for players. */
const FULL_MATTERS: ReadonlySet<MeetUserStatus> = new Set([
  MeetUserStatus.Invited,
  MeetUserStatus.GroupRSVP,
  MeetUserStatus.Hosting,
  MeetUserStatus.Listing,
  MeetUserStatus.Guest,
]);

export const userStatusPill = (status: MeetUserStatus, isFull: boolean): PillLook | null =>
  isFull && FULL_MATTERS.has(status) ? full : (looks[status] ?? null);

/** The summary of a large meet lists only some of its participants. */
export const approvedCount = (meet: Meet | MeetSummary): number =>
  ('counts' in meet ? meet.counts.confirmed : undefined) ??
  meet.participants.filter(({ status }) => status === MeetParticipantStatus.Approved).length;

/** The signed-in user's status on a compact meet card. A canceled meet never "ended". */
export function compactMeetPill(meet: Meet | MeetSummary): PillLook | null {
  const isCancelled = meet.status === MeetStatus.Cancelled;
  if (!isCancelled && 'isSendingAnswer' in meet && meet.isSendingAnswer) return sending;
  return userStatusPill(
    isCancelled ? MeetUserStatus.Cancelled : meet.userStatus,
    meet.type === MeetType.Managed && approvedCount(meet) >= meet.numPlayers,
  );
}
