/*
 * Picks the status under a recent player: host goes before coach, and both before the answer to
 * the meet. Without a participant or a matching answer it is undefined.
 */
import type { RecentPlayer } from '~/stores/players';
import { playerAnswers } from '../../status/meetAnswers';
import type { PlayerStatus } from '../StatusText';

export function recentStatus({ meet_participant: participant }: RecentPlayer): PlayerStatus | undefined {
  if (participant?.is_host) return { textKey: 'meets:host', tone: 'green' };
  if (participant?.is_coach) return { textKey: 'meets:coach', tone: 'green' };
  return (participant && playerAnswers[participant.status]) ?? undefined;
}
