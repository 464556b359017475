/*
 * Turns a person's standing in a club or a meet into a text key and a tone. Clubs need only a
 * lookup by status, while for a meet the role counts too.
 */
import { GroupUserStatus } from 'contract';
import type { PlayerStatus } from '~/components/players/StatusText';
import { inviteeAnswers } from '~/components/status/meetAnswers';
import type { MeetParticipant } from '~/stores/meets';

/**
 * Partial, so a status without an entry gives undefined and no text is shown.
 */
export const CLUB_STATUSES: Partial<Record<GroupUserStatus, PlayerStatus>> = {
  [GroupUserStatus.Admin]: { textKey: 'common:admin', tone: 'green' },
  [GroupUserStatus.Member]: { textKey: 'common:member', tone: 'green' },
  [GroupUserStatus.Invited]: { textKey: 'common:invited', tone: 'orange' },
  [GroupUserStatus.Request]: { textKey: 'common:requested', tone: 'blue' },
  [GroupUserStatus.Denied]: { textKey: 'common:denied_invitation', tone: 'red' },
};

export function meetStatus({
  status,
  isHost,
  isCoach,
  isReferee,
}: MeetParticipant): PlayerStatus | undefined {
  // An answer wins over a role. Roles are tried only for a status without an entry, and somebody
  // who is both host and coach reads as host.
  const answer = inviteeAnswers[status];
  if (answer) return answer;
  if (isHost) return { textKey: 'MeetDetailParticipantsComponent:host', tone: 'green' };
  if (isCoach) return { textKey: 'MeetDetailParticipantsComponent:coach', tone: 'green' };
  return isReferee ? { textKey: 'MeetDetailParticipantsComponent:referee', tone: 'green' } : undefined;
}
