/*
 * Turns the newest message of a loaded conversation into one line of speech. The first newest
 * message seen is remembered as a baseline, so opening a chat stays silent; a later one with
 * another id is passed to Announcement unless the user sent it.
 */
import { ChannelMessageType } from 'contract';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Announcement } from '~/components/ui';
import stores from '~/stores';
import type { Channel, ChannelMessage } from '~/stores/channels';
import { summaryOf } from '../message/answered';
import { eventText, gatingOf, speakerOf } from '../message/systemEvents';
import type { Conversation } from './Conversation';

function spoken(channel: Channel, message: ChannelMessage): string {
  if (message.typeId === ChannelMessageType.System) return eventText(channel, message) ?? '';
  if (message.typeId !== ChannelMessageType.Gate) return `${speakerOf(message)}: ${summaryOf(message)}`;
  const { people, action } = gatingOf(message);
  // While gatingOf returns no people the text is empty, so a bare action is never spoken.
  return people.length ? `${people.map(({ name }) => name).join(', ')} ${action}` : '';
}

/** Announces incoming messages to screen readers. */
export const Arrivals = observer(({ conversation }: { conversation: Conversation }) => {
  const newest = conversation.newest === 'loaded' ? conversation.messages[0] : undefined;
  const [firstId, setFirstId] = useState<string>();
  useEffect(() => {
    // An id that is already held wins, so the baseline stays put as messages arrive.
    if (newest) setFirstId((held) => held ?? newest.messageId);
  }, [newest]);
  const isNews =
    newest && firstId && newest.messageId !== firstId && newest.userId !== stores.states.user.userId;
  return <Announcement text={isNews ? spoken(conversation.channel, newest) : ''} />;
});
