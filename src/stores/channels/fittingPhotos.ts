import type { Wire } from '../base';

/** Phones keep the path of an unsent photo. Browsers keep the photo itself, and five million characters in all. */
const ROOM = 3_000_000;

const sizeOf = ({ attachments }: Wire): number =>
  (attachments ?? []).reduce((sum: number, { media }: Wire) => sum + (media?.localPath?.length ?? 0), 0);

/** Leaves out the messages whose unsent photos don't fit, since a storage that is full would keep no chat at all. */
export function withFittingPhotos(channels: readonly Wire[]): Wire[] {
  let room = ROOM;
  const fits = (message: Wire) => {
    const size = sizeOf(message);
    if (size > room) return false;
    room -= size;
    return true;
  };
  return channels.map((channel) => ({ ...channel, messages: channel.messages.filter(fits) }));
}
