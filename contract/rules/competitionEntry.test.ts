import { CompetitionParticipantRole, CompetitionStatus } from '../competitions.ts';
import { competitionEntryRefusal, type CompetitionEntry } from './competitionEntry.ts';

const { Ended, Open, Started } = CompetitionStatus;
const NOW = 1000;
/** Somebody who may enter. */
const PLAYER: CompetitionEntry = {
  status: Open,
  isLocked: false,
  registrationStart: NOW,
  role: CompetitionParticipantRole.Player,
  isAdmin: false,
  isEligible: true,
  isMeant: true,
  hasPlace: true,
  isInvited: false,
};

test.each<[Partial<CompetitionEntry>, string | null]>([
  [{}, null],
  [{ isEligible: false }, 'not_eligible'],
  [{ registrationStart: NOW + 1 }, 'registration_closed'],
  [{ isLocked: true }, 'registration_closed'],
  [{ isLocked: true, isInvited: true }, null],
  [{ status: Started }, 'registration_closed'],
  [{ status: Started, isInvited: true }, null],
  [{ status: Started, isInvited: true, hasPlace: false }, 'registration_closed'],
  [{ status: Ended, isInvited: true }, 'registration_closed'],
  [{ status: Started, isAdmin: true }, null],
  [{ status: Ended, isAdmin: true }, 'registration_closed'],
])('entering a competition with %j: %s', (change, refusal) => {
  expect(competitionEntryRefusal({ ...PLAYER, ...change }, NOW)).toBe(refusal);
});
