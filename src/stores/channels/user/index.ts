export { ChannelUser } from './ChannelUser';
export { ChannelUserServices } from './ChannelUserServices';
