export { Channel, ChannelModelState } from './Channel';
