import { CompetitionParticipantRole, CompetitionStatus } from '../competitions.ts';
import type { Seconds } from '../wire/units.ts';

/** A user who wants to enter a competition, and what decides on it. */
export interface CompetitionEntry {
  status: CompetitionStatus;
  /** The registration deadline isn't checked: the server locks registration when it passes. */
  isLocked: boolean;
  registrationStart: Seconds;
  role: CompetitionParticipantRole;
  isAdmin: boolean;
  isEligible: boolean;
  /** Eligible under the competition's club tag restrictions. */
  isMeant: boolean;
  /** The draw takes new teams, or a team in the draw has invited them. */
  hasPlace: boolean;
  /** By an organiser or a captain. Invitations count until the end. */
  isInvited: boolean;
}

export type CompetitionEntryRefusal = 'not_eligible' | 'registration_closed';

const { Cancelled, Ended, Open, Started } = CompetitionStatus;

/** Why the user may not enter, or null if they may. */
export function competitionEntryRefusal(
  entry: CompetitionEntry,
  now: Seconds,
): CompetitionEntryRefusal | null {
  const { status, role } = entry;
  const accepts = (isOpen: boolean) => (isOpen ? null : 'registration_closed');
  if (entry.isAdmin) return accepts(status !== Cancelled && status !== Ended);
  const isOn = status === Open || status === Started;
  if (role === CompetitionParticipantRole.Spectator) return accepts(isOn);
  // Free agents are listed as not eligible, so that an organiser can reconsider.
  if (role === CompetitionParticipantRole.Player && !entry.isEligible) return 'not_eligible';
  const mayPlay = entry.hasPlace || role === CompetitionParticipantRole.FreeAgent;
  if (entry.isInvited) return accepts(isOn && mayPlay);
  return accepts(status === Open && !entry.isLocked && entry.registrationStart <= now && entry.isMeant);
}
