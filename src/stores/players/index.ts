export { PlayersServices } from './PlayersServices';
export { PlayersState } from './PlayersState';
