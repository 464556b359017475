import { MeetParticipantStatus, MeetType } from 'contract';
import { StatusColors } from '~/common/colors';
import { Colors } from '~/components/ui';
import { type Meet, type MeetSummary, MeetUserStatus } from '~/stores/meets';
import type { Standing } from '../meets/standing';

const chip = (i18nKey: string, color: string): Standing => ({ i18nKey, color });

const full = chip('common:full', StatusColors.full);

const byStatus: Partial<Record<MeetUserStatus, Standing>> = {
  [MeetUserStatus.Ended]: chip('common:ended', StatusColors.notConcerned),
  [MeetUserStatus.Cancelled]: chip('common:cancelled', StatusColors.stopped),
  [MeetUserStatus.Confirmed]: chip('common:joining', StatusColors.in),
  [MeetUserStatus.Invited]: chip('common:invited', StatusColors.answerWanted),
  [MeetUserStatus.Requested]: chip('common:requested', Colors.BLUE),
  [MeetUserStatus.Waitlisted]: chip('common:waitlisted', StatusColors.answerWanted),
  [MeetUserStatus.Maybe]: chip('common:maybe', StatusColors.answerWanted),
  [MeetUserStatus.CantGo]: chip('common:cantGo', StatusColors.stopped),
  [MeetUserStatus.Hold]: chip('common:hold', StatusColors.notConcerned),
  [MeetUserStatus.GroupRSVP]: chip('common:rsvp', StatusColors.answerWanted),
  [MeetUserStatus.Referee]: chip('common:referee', StatusColors.in),
  [MeetUserStatus.Hosting]: chip('common:hosting', StatusColors.in),
  [MeetUserStatus.Coaching]: chip('common:coaching', StatusColors.in),
};

/** Whoever has no place yet, or looks for players, wants to know first that all places are taken. */
const FULL_MATTERS: ReadonlySet<MeetUserStatus> = new Set([
  MeetUserStatus.Invited,
  MeetUserStatus.GroupRSVP,
  MeetUserStatus.Hosting,
  MeetUserStatus.Listing,
  MeetUserStatus.Guest,
]);

export const approvedCount = ({ participants }: Meet | MeetSummary): number =>
  participants.filter(({ status }) => status === MeetParticipantStatus.Approved).length;

/** Where the signed-in user stands with a meet, on its small card. */
export function meetChip(meet: Meet | MeetSummary): Standing | null {
  const { numPlayers, type, userStatus } = meet;
  const isFull = type === MeetType.Managed && approvedCount(meet) >= numPlayers;
  return isFull && FULL_MATTERS.has(userStatus) ? full : (byStatus[userStatus] ?? null);
}
