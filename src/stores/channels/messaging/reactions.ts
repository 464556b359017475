import { ChannelReactionTypes } from 'contract';

/** The emoji of each reaction. The victory sign also has its own icon. @public */
export const REACTION_TEXT_MAP: Readonly<Record<ChannelReactionTypes, string>> = {
  [ChannelReactionTypes.Victory]: '✌️',
  [ChannelReactionTypes.Heart]: '❤️',
  [ChannelReactionTypes.Laugh]: '😂',
  [ChannelReactionTypes.Pray]: '🙏',
  [ChannelReactionTypes.Sad]: '😢',
  [ChannelReactionTypes.Shocked]: '😮',
};
