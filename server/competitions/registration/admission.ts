import {
  competitionEntryRefusal,
  CompetitionParticipantStatus,
  takesTeams,
  type CompetitionParticipantRole,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { conflict } from '../../core/http/errors.ts';
import type { User } from '../../core/data/users.ts';
import { isAdminOf, isForMember, isLimited, participantOf, tookPart } from '../people.ts';
import type { Competition, Team } from '../stored.ts';
import { wasEligible } from './participantChanges.ts';

/** Throws if the viewer may not enter, on their own or by the invitation of a team. */
export function checkEntry(
  competition: Competition,
  viewer: User,
  role: CompetitionParticipantRole,
  invitedTo: Team | null = null,
): void {
  const own = participantOf(competition.id, viewer.id);
  const refusal = competitionEntryRefusal(
    {
      status: competition.status,
      isLocked: competition.lock_registration,
      registrationStart: competition.registration_start,
      role,
      isAdmin: isAdminOf(competition, viewer),
      isEligible: own?.is_eligible ?? wasEligible(competition.id, viewer.id),
      isMeant: !isLimited(competition) || isForMember(competition, viewer.id),
      hasPlace: takesTeams(competition) || (invitedTo != null && tookPart(invitedTo)),
      isInvited:
        invitedTo != null ||
        own?.status === CompetitionParticipantStatus.Invited ||
        own?.is_invited_by_admin === true,
    },
    clock.now(),
  );
  if (refusal) throw conflict(refusal);
}
