export { CredLeaderboard } from './CredLeaderboard';
export { CredLeaderboardRanking } from './CredLeaderboardRanking';
export { CredLeaderboardsServices } from './CredLeaderboardsServices';
export { CredLeaderboardSummary } from './CredLeaderboardSummary';
