export { CoachesServices } from './CoachesServices';
export { CoachesState } from './CoachesState';
