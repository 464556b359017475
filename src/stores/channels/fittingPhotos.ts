import type { Wire } from '../base';

/** Phones keep the path of an unsent photo. Browsers keep the photo itself, and five million characters in all. */
const ROOM = 3_000_000;

const sizeOf = ({ attachments }: Wire): number =>
  (attachments ?? []).reduce((sum: number, { media }: Wire) => sum + (media?.localPath?.length ?? 0), 0);

/** Leaves out unsent photos that don't fit, since a storage that is full would keep no chat at all. */
export function withFittingPhotos(channels: readonly Wire[]): Wire[] {
  let room = ROOM;
  const fitted = (message: Wire): Wire[] => {
    const size = sizeOf(message);
    if (size > room) return message.content ? [{ ...message, attachments: [] }] : [];
    room -= size;
    return [message];
  };
  return channels.map((channel) => ({ ...channel, messages: channel.messages.flatMap(fitted) }));
}
