export { Player } from './Player';
export type { MissedMeet, PlayersFilter, PlayersSearch, RecentActivity, RecentPlayer } from './PlayersAPI';
export { PlayerSportAward } from './PlayerSportAward';
export {
  PlayerSportProfile,
  type PlayerSportProfileDUPR,
  type PlayerSportProfileRatings,
} from './PlayerSportProfile';
export { PlayersServices } from './PlayersServices';
export { PlayersState } from './PlayersState';
