export { CompetitionsMQTT } from './CompetitionsMQTT';
export { CompetitionsServices } from './CompetitionsServices';
export { CompetitionsState } from './CompetitionsState';
