import { ChannelMessageType } from 'contract';
import { runInAction } from 'mobx';
import stores from '~/stores';
import type { Channel, ChannelAttachment } from '~/stores/channels';
import type { MessageAnimation } from '~/stores/channels/messaging/ChannelMessage';

interface Outgoing {
  content?: string;
  attachments?: readonly ChannelAttachment[];
  /** What lies ready above the field, a meet or a club, goes along. */
  takesAlong?: boolean;
  animation: MessageAnimation;
}

/** Says something in a chat. An answer that was begun goes out with it, whatever it is. */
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
