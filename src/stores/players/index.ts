export { Player } from './Player';
export type { MissedMeet, RecentActivity, RecentPlayer } from './PlayersAPI';
export { PlayerSportAward } from './PlayerSportAward';
export { PlayerSportProfile, type PlayerSportProfileDUPR } from './PlayerSportProfile';
export { PlayersServices } from './PlayersServices';
export { PlayersState } from './PlayersState';
