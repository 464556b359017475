import './integrations/chats.ts';
import './integrations/clubPages.ts';
import './editing/deadline.ts';
import './integrations/handlers.ts';
import './integrations/pages.ts';

export * from './hooks.ts';
export { competitionsRoutes } from './routes.ts';
export { leaveCompetitions } from './registration/closedAccounts.ts';
export { maySeeSides } from './records.ts';
export {
  isAdminOf,
  isForSingles,
  maySeeCompetition,
  mayManageMatch,
  participantOf,
  tookPart,
  wasThere,
} from './people.ts';
export { scoreAudienceOf } from './live.ts';
export { decisionIn, faceOf, isPoolPlay, lineUp, nameOfPlayer, playersOf, sideOf } from './matches/sides.ts';
export {
  COMPETITION,
  competitions,
  competitionsOfClub,
  matches as competitionMatches,
  matchesOf as matchesOfCompetition,
  matchOfSet as competitionMatchOfSet,
  participants as competitionParticipants,
  participantsOf,
  teams as competitionTeams,
  type Competition,
  type Match as CompetitionMatch,
  type Participant as CompetitionParticipant,
} from './stored.ts';
