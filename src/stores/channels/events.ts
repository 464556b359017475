import type { AppBus } from '../app/AppBus';
import type { Channel } from './channel/Channel';

/** The app bus events of an open chat, named like "channels.<id>.message". */
type ChannelEvent =
  /** The payload is the message that was received or written. */
  | 'message'
  /**
   * The payload is { id, indicate }: the list scrolls to the message, and shakes it unless `indicate` is
   * false.
   */
  | 'scrollToMsgId'
  /** The user wants to write a reply. */
  | 'reply';

/** A view may have subscribed under the chat's temporary id. */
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

/** Whether the chat is on screen, so that incoming messages count as read. */
export const isOpen = (bus: AppBus, channel: Channel): boolean =>
  addresses(channel, 'message').some((address) => bus.handlers.has(address));
