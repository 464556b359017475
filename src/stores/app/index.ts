export { AppMQTT } from './AppMQTT';
export { AppServices } from './AppServices';
export { AppState, ConnectionStatus } from './AppState';
export * from './widgets';
