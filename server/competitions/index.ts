import './chats.ts';
import './clubPages.ts';
import './deadline.ts';
import './neighbours.ts';
import './pages.ts';

export * from './asks.ts';
export { competitionsRoutes } from './routes.ts';
export { seesDraw } from './records.ts';
export { isAdminOf, isForSingles, maySee, organises, participantOf, tookPart } from './people.ts';
export { circleOf } from './tell.ts';
export { decisionIn, faceOf, isPoolPlay, lineUp, nameOfPlayer, playersOf, sideOf } from './sides.ts';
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
