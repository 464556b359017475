export { ChannelAttachment } from './ChannelAttachment';
export { ChannelMessage, ChannelMessageStatus } from './ChannelMessage';
export { ChannelMessagingServices } from './ChannelMessagingServices';
export { REACTION_TEXT_MAP } from './reactions';
