export { PlayerPicker } from './PlayerPicker';
export { PlayerSelection } from './PlayerSelection';
export { Recipients } from './Recipients';
