export { PlayerReviewServices } from './PlayerReviewServices';
