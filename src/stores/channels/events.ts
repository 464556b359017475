import type { AppBus } from '../app/AppBus';
import type { Channel } from './channel/Channel';

/** What an open conversation listens to on the app bus, as "channels.<id>.message". */
type ChannelEvent =
  /** With the message that has come or was written. */
  | 'message'
  /** With { id, indicate }: the list scrolls there, and shakes the message unless told otherwise. */
  | 'scrollToMsgId';

/** A conversation may have been opened before the chat got its lasting id. */
const addresses = ({ id, formerId }: Channel, event: ChannelEvent) =>
  [id, formerId].filter((each) => each !== null).map((each) => `channels.${each}.${event}`);

export async function announce(
  bus: AppBus,
  channel: Channel,
  event: ChannelEvent,
  what: unknown,
): Promise<void> {
  await Promise.all(addresses(channel, event).map((address) => bus.emit(address, what)));
}

/** Its conversation is on show: whatever comes is being read. */
export const isOpen = (bus: AppBus, channel: Channel): boolean =>
  addresses(channel, 'message').some((address) => bus.handlers.has(address));
