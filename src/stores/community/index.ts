export { type CommunityFeatures, CommunityServices } from './CommunityServices';
export { CommunityState } from './CommunityState';
