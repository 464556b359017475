export { ChannelUser } from './ChannelUser';
