import { MeetParticipantStatus, MeetType } from 'contract';
import { StatusColors } from '~/common/colors';
import { Colors } from '~/components/ui';
import { type Meet, type MeetSummary, MeetUserStatus } from '~/stores/meets';
import { type PillLook, pillLook } from '../status/pillLook';

const full = pillLook('common:full', StatusColors.full);

const byStatus: Partial<Record<MeetUserStatus, PillLook>> = {
  [MeetUserStatus.Ended]: pillLook('common:ended', StatusColors.notConcerned),
  [MeetUserStatus.Cancelled]: pillLook('common:cancelled', StatusColors.stopped),
  [MeetUserStatus.Confirmed]: pillLook('common:joining', StatusColors.in),
  [MeetUserStatus.Invited]: pillLook('common:invited', StatusColors.answerWanted),
  [MeetUserStatus.Requested]: pillLook('common:requested', Colors.BLUE),
  [MeetUserStatus.Waitlisted]: pillLook('common:waitlisted', StatusColors.answerWanted),
  [MeetUserStatus.Maybe]: pillLook('common:maybe', StatusColors.answerWanted),
  [MeetUserStatus.CantGo]: pillLook('common:cantGo', StatusColors.stopped),
  [MeetUserStatus.Hold]: pillLook('common:hold', StatusColors.notConcerned),
  [MeetUserStatus.GroupRSVP]: pillLook('common:rsvp', StatusColors.answerWanted),
  [MeetUserStatus.Referee]: pillLook('common:referee', StatusColors.in),
  [MeetUserStatus.Hosting]: pillLook('common:hosting', StatusColors.in),
  [MeetUserStatus.Coaching]: pillLook('common:coaching', StatusColors.in),
};

/** Statuses for which "full" takes precedence: the user has no place yet, or is looking for players. */
const FULL_MATTERS: ReadonlySet<MeetUserStatus> = new Set([
  MeetUserStatus.Invited,
  MeetUserStatus.GroupRSVP,
  MeetUserStatus.Hosting,
  MeetUserStatus.Listing,
  MeetUserStatus.Guest,
]);

export const approvedCount = ({ participants }: Meet | MeetSummary): number =>
  participants.filter(({ status }) => status === MeetParticipantStatus.Approved).length;

/** The signed-in user's status chip on a compact meet card. */
export function meetChip(meet: Meet | MeetSummary): PillLook | null {
  const { numPlayers, type, userStatus } = meet;
  const isFull = type === MeetType.Managed && approvedCount(meet) >= numPlayers;
  return isFull && FULL_MATTERS.has(userStatus) ? full : (byStatus[userStatus] ?? null);
}
