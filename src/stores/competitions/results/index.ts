export { CompetitionResult } from './CompetitionResult';
export { CompetitionStanding } from './CompetitionStanding';
export { CompetitionStatusHistory } from './CompetitionStatusHistory';
