export { CredLeaderboardsServices } from './CredLeaderboardsServices';
