export { ChannelsMQTT } from './ChannelsMQTT';
export { ChannelsServices } from './ChannelsServices';
export { ChannelsState } from './ChannelsState';
