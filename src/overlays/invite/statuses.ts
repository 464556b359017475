import { GroupUserStatus, MeetParticipantStatus } from 'contract';
import type { PlayerStatus } from '~/components/players/StatusText';
import type { MeetParticipant } from '~/stores/meets';

export const CLUB_STATUSES: Partial<Record<GroupUserStatus, PlayerStatus>> = {
  [GroupUserStatus.Admin]: { textKey: 'common:admin', tone: 'green' },
  [GroupUserStatus.Member]: { textKey: 'common:member', tone: 'green' },
  [GroupUserStatus.Invited]: { textKey: 'common:invited', tone: 'orange' },
  [GroupUserStatus.Request]: { textKey: 'common:requested', tone: 'blue' },
  [GroupUserStatus.Denied]: { textKey: 'common:denied_invitation', tone: 'red' },
};

const MEET_STATUSES: Partial<Record<MeetParticipantStatus, PlayerStatus>> = {
  [MeetParticipantStatus.Invited]: { textKey: 'MeetDetailParticipantsComponent:invited', tone: 'orange' },
  [MeetParticipantStatus.Maybe]: { textKey: 'MeetDetailParticipantsComponent:maybe', tone: 'orange' },
  [MeetParticipantStatus.Waitlist]: { textKey: 'MeetDetailParticipantsComponent:waitlisted', tone: 'orange' },
  [MeetParticipantStatus.Approved]: { textKey: 'MeetDetailParticipantsComponent:going', tone: 'green' },
  [MeetParticipantStatus.Requested]: { textKey: 'MeetDetailParticipantsComponent:requested', tone: 'blue' },
  [MeetParticipantStatus.Declined]: { textKey: 'MeetDetailParticipantsComponent:cant_go', tone: 'red' },
  [MeetParticipantStatus.Hold]: { textKey: 'MeetDetailParticipantsComponent:hold', tone: 'gray' },
};

export function meetStatus({
  status,
  isHost,
  isCoach,
  isReferee,
}: MeetParticipant): PlayerStatus | undefined {
  if (MEET_STATUSES[status]) return MEET_STATUSES[status];
  if (isHost) return { textKey: 'MeetDetailParticipantsComponent:host', tone: 'green' };
  if (isCoach) return { textKey: 'MeetDetailParticipantsComponent:coach', tone: 'green' };
  return isReferee ? { textKey: 'MeetDetailParticipantsComponent:referee', tone: 'green' } : undefined;
}
