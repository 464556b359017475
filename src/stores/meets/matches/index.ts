export { CompetitionMatchIntegration } from './CompetitionMatchIntegration';
export { MeetMatch } from './MeetMatch';
export { MeetMatchScore } from './MeetMatchScore';
export { MeetMatchTeam } from './MeetMatchTeam';
