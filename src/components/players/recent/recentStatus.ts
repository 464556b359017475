import { MeetParticipantStatus as Status } from 'contract';
import type { RecentPlayer } from '~/stores/players';
import type { PlayerStatus } from '../StatusText';

const BY_STATUS: Partial<Record<Status, PlayerStatus>> = {
  [Status.Approved]: { textKey: 'meets:confirmed', tone: 'green' },
  [Status.Hold]: { textKey: 'meets:hold', tone: 'orange' },
  [Status.Maybe]: { textKey: 'common:maybe', tone: 'orange' },
  [Status.Requested]: { textKey: 'meets:requested', tone: 'orange' },
  [Status.Waitlist]: { textKey: 'meets:waitlist', tone: 'orange' },
  [Status.Declined]: { textKey: 'meets:declined', tone: 'red' },
};

export function recentStatus({ meet_participant: participant }: RecentPlayer): PlayerStatus | undefined {
  if (participant?.is_host) return { textKey: 'meets:host', tone: 'green' };
  if (participant?.is_coach) return { textKey: 'meets:coach', tone: 'green' };
  return participant && BY_STATUS[participant.status];
}
