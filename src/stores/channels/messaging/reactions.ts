import { ChannelReactionTypes } from 'contract';

/** How each reaction is drawn; the victory sign has an icon of its own. */
export const REACTION_TEXT_MAP: Readonly<Record<ChannelReactionTypes, string>> = {
  [ChannelReactionTypes.Victory]: '✌️',
  [ChannelReactionTypes.Heart]: '❤️',
  [ChannelReactionTypes.Laugh]: '😂',
  [ChannelReactionTypes.Pray]: '🙏',
  [ChannelReactionTypes.Sad]: '😢',
  [ChannelReactionTypes.Shocked]: '😮',
};
