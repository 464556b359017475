export { PlayerPicker } from './PlayerPicker';
export { PlayerRow } from './PlayerRow';
export { PlayerSelection } from './PlayerSelection';
export { Recipients } from './Recipients';
