export { Channel, ChannelModelState } from './channel';
export { ChannelsMQTT } from './ChannelsMQTT';
export { ChannelsServices } from './ChannelsServices';
export { ChannelsState } from './ChannelsState';
export { ChannelAttachment, ChannelMessage, ChannelMessageStatus } from './messaging';
export { ChannelUser } from './user';
export { type FoundGif, gifSource } from './GifServices';
