import { ChannelMessageType } from 'contract';
import { runInAction } from 'mobx';
import stores from '~/stores';
import type { Channel, ChannelAttachment } from '~/stores/channels';
import type { MessageAnimation } from '~/stores/channels/messaging/ChannelMessage';

interface Outgoing {
  content?: string;
  attachments?: readonly ChannelAttachment[];
  /** Keeps the meet or club that is attached to the draft. */
  takesAlong?: boolean;
  animation: MessageAnimation;
}

/** Sends a message. If the draft is a reply, the message becomes that reply. */
export function sendMessage(
  channel: Channel,
  { content = '', attachments = [], takesAlong = false, animation }: Outgoing,
): Promise<void> {
  const { messaging } = stores.services.channels;
  const draft = messaging.generateDraftMessage(channel);
  runInAction(() => {
    draft.typeId = ChannelMessageType.User;
    draft.content = content;
    draft.attachments = [...(takesAlong ? draft.attachments : []), ...attachments];
    draft.animation = animation;
  });
  return messaging.postChannelMessage(channel, draft);
}
