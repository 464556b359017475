export { CommunityServices } from './CommunityServices';
export { CommunityState } from './CommunityState';
