export { Coach } from './Coach';
export { CoachesServices } from './CoachesServices';
export { CoachesState } from './CoachesState';
export { CoachMedia } from './CoachMedia';
