export { DUPRMatchEligibility } from './DUPRMatchEligibility';
export { DUPRRating } from './DUPRRating';
export { DUPRServices } from './DUPRServices';
