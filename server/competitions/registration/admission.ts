import { CompetitionParticipantRole, CompetitionStatus, type Seconds } from '../../../contract/index.ts';
import type { Competition } from '../stored.ts';

interface Applicant {
  role: CompetitionParticipantRole;
  isAdmin: boolean;
  wasInvited: boolean;
  /** Eligible under the competition's club tag restrictions. */
  isMeant: boolean;
}

/** The deadline is not checked here: a job sets `lock_registration` when it passes. */
type Registration = Pick<Competition, 'status' | 'lock_registration' | 'registration_start'>;

const { Cancelled, Ended, Open, Started } = CompetitionStatus;

/**
 * Whether a user may join. Spectators may until the end, and invited users even if registration is locked.
 */
export function admits(competition: Registration, applicant: Applicant, now: Seconds): boolean {
  const { status, lock_registration, registration_start } = competition;
  if (applicant.isAdmin) return status !== Cancelled && status !== Ended;
  if (applicant.role === CompetitionParticipantRole.Spectator) return status === Open || status === Started;
  if (status !== Open) return false;
  return applicant.wasInvited || (!lock_registration && registration_start <= now && applicant.isMeant);
}
