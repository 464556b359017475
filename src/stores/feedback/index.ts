export { FeedbackServices } from './FeedbackServices';
export { FeedbackState } from './FeedbackState';
