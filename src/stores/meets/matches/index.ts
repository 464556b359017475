export { CompetitionMatchIntegration } from './CompetitionMatchIntegration';
export { MeetMatch } from './MeetMatch';
export { MeetMatchesServices } from './MeetMatchesServices';
export { MeetMatchScore } from './MeetMatchScore';
export { type MeetMatchMember, MeetMatchTeam } from './MeetMatchTeam';
