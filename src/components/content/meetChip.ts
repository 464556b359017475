import { MeetParticipantStatus, MeetType } from 'contract';
import { StatusColors } from '~/common/colors';
import { Colors } from '~/components/ui';
import { type Meet, type MeetSummary, MeetUserStatus } from '~/stores/meets';
import { type Standing, standing } from '../meets/standing';

const full = standing('common:full', StatusColors.full);

const byStatus: Partial<Record<MeetUserStatus, Standing>> = {
  [MeetUserStatus.Ended]: standing('common:ended', StatusColors.notConcerned),
  [MeetUserStatus.Cancelled]: standing('common:cancelled', StatusColors.stopped),
  [MeetUserStatus.Confirmed]: standing('common:joining', StatusColors.in),
  [MeetUserStatus.Invited]: standing('common:invited', StatusColors.answerWanted),
  [MeetUserStatus.Requested]: standing('common:requested', Colors.BLUE),
  [MeetUserStatus.Waitlisted]: standing('common:waitlisted', StatusColors.answerWanted),
  [MeetUserStatus.Maybe]: standing('common:maybe', StatusColors.answerWanted),
  [MeetUserStatus.CantGo]: standing('common:cantGo', StatusColors.stopped),
  [MeetUserStatus.Hold]: standing('common:hold', StatusColors.notConcerned),
  [MeetUserStatus.GroupRSVP]: standing('common:rsvp', StatusColors.answerWanted),
  [MeetUserStatus.Referee]: standing('common:referee', StatusColors.in),
  [MeetUserStatus.Hosting]: standing('common:hosting', StatusColors.in),
  [MeetUserStatus.Coaching]: standing('common:coaching', StatusColors.in),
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
export function meetChip(meet: Meet | MeetSummary): Standing | null {
  const { numPlayers, type, userStatus } = meet;
  const isFull = type === MeetType.Managed && approvedCount(meet) >= numPlayers;
  return isFull && FULL_MATTERS.has(userStatus) ? full : (byStatus[userStatus] ?? null);
}
