import { ChannelMessageType } from 'contract';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Announcement } from '~/components/ui';
import stores from '~/stores';
import type { Channel, ChannelMessage } from '~/stores/channels';
import { summaryOf } from '../message/answered';
import { eventText, speakerOf } from '../message/systemEvents';
import type { Conversation } from './Conversation';

const spoken = (channel: Channel, message: ChannelMessage): string =>
  message.typeId === ChannelMessageType.System
    ? (eventText(channel, message) ?? '')
    : `${speakerOf(message)}: ${summaryOf(message)}`;

/** Announces incoming messages to screen readers. */
export const Arrivals = observer(({ conversation }: { conversation: Conversation }) => {
  const newest = conversation.newest === 'loaded' ? conversation.messages[0] : undefined;
  const [firstId, setFirstId] = useState<string>();
  useEffect(() => {
    if (newest) setFirstId((held) => held ?? newest.messageId);
  }, [newest]);
  const isNews =
    newest && firstId && newest.messageId !== firstId && newest.userId !== stores.states.user.userId;
  return <Announcement text={isNews ? spoken(conversation.channel, newest) : ''} />;
});
