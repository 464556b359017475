import { CompetitionParticipantRole, CompetitionStatus, type Seconds } from '../../../contract/index.ts';
import type { Competition } from '../stored.ts';

interface Applicant {
  role: CompetitionParticipantRole;
  isAdmin: boolean;
  wasInvited: boolean;
  /** Belongs to those for whom the competition is meant. */
  isMeant: boolean;
}

/** The deadline locks it. */
type Registration = Pick<Competition, 'status' | 'lock_registration' | 'registration_start'>;

const { Cancelled, Ended, Open, Started } = CompetitionStatus;

/** Whether somebody may come in by himself. Onlookers are welcome until the end, those invited while it is open. */
export function admits(competition: Registration, applicant: Applicant, now: Seconds): boolean {
  const { status, lock_registration, registration_start } = competition;
  if (applicant.isAdmin) return status !== Cancelled && status !== Ended;
  if (applicant.role === CompetitionParticipantRole.Spectator) return status === Open || status === Started;
  if (status !== Open) return false;
  return applicant.wasInvited || (!lock_registration && registration_start <= now && applicant.isMeant);
}
