export { Channel, ChannelModelState } from './Channel';
export { ChannelServices } from './ChannelServices';
export { ChannelType } from 'contract';
