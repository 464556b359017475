import type { CompetitionParticipantStatus } from '../competitions.ts';
import { MeetParticipantStatus } from '../meets.ts';

const { Declined, Invited } = MeetParticipantStatus;

/**
 * Users read the lists of their meets and competitions in parts. First comes what they take part in, then invitations
 * and what their clubs offer, and last what they have declined.
 */
export function activityRank(
  own: { status: MeetParticipantStatus | CompetitionParticipantStatus } | null | undefined,
): number {
  if (own?.status === Declined) return 2;
  return !own || own.status === Invited ? 1 : 0;
}
