export { ChannelAttachment } from './ChannelAttachment';
export { ChannelMessage, ChannelMessageStatus } from './ChannelMessage';
/** @public */
export { REACTION_TEXT_MAP } from './reactions';
