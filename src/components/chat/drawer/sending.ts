/*
 * Builds the attachments for what the drawer can send and passes them to sendMessage, one function
 * per kind. They share the attachment helper, which ties a type and a string reference to the
 * stores. Each returns the promise of the send, which the drawer's panes do not wait for.
 */
import { ChannelAttachmentType, GIPHY_PREFIX, MediaContext } from 'contract';
import type { PickedImage } from '~/platform/photos';
import stores from '~/stores';
import { type Channel, ChannelAttachment } from '~/stores/channels';
import type { StickerEntry } from '~/components/ui/artwork';
import type { Gif } from '~/stores/app';
import { sendMessage } from '../sendMessage';

/**
 * The constant and the type share a name, so ActivityType works both as a value and as an
 * annotation.
 */
export const ActivityType = { Meet: 0, Competition: 1 } as const;
export type ActivityType = (typeof ActivityType)[keyof typeof ActivityType];

/** A meet or competition picked for sharing. */
export interface Activity {
  type: ActivityType;
  reference: string;
}

const { Competition, ExternalGif, Media, Meet, Sticker } = ChannelAttachmentType;

const attachment = (type_id: ChannelAttachmentType, reference: string, text?: string) =>
  new ChannelAttachment(stores.states, { type_id, reference, text });

/** The photos show at once. Their message is sent when all uploads have finished. */
export async function sendPhotos(channel: Channel, files: readonly PickedImage[]): Promise<void> {
  const { media } = stores.services;
  // Uploads run in parallel, yet Promise.all returns the results in the order of the files, so the
  // photos keep the order they were picked in. If one upload fails, the whole call rejects and no
  // message is sent.
  const photos = await Promise.all(files.map((file) => media.upload(file, MediaContext.Channel, channel.id)));
  const attachments = photos.map((photo) => Object.assign(attachment(Media, photo.id), { media: photo }));
  await sendMessage(channel, { attachments, animation: 'fadeInUp' });
}

export const sendActivities = (channel: Channel, activities: readonly Activity[]) =>
  sendMessage(channel, {
    attachments: activities.map(({ type, reference }) =>
      attachment(type === ActivityType.Competition ? Competition : Meet, reference),
    ),
    animation: 'fadeInUp',
  });

export const sendGif = (channel: Channel, { id, aspectRatio, url }: Gif, content: string) => {
  // The reference is the prefixed id; the data set next also carries the aspect ratio and address.
  const gif = attachment(ExternalGif, `${GIPHY_PREFIX}${id}`);
  gif.data = { id, aspectRatio, url };
  return sendMessage(channel, { content, attachments: [gif], takesAlong: true, animation: 'fadeInUp' });
};

export const sendSticker = (channel: Channel, { key, text }: StickerEntry) =>
  sendMessage(channel, {
    attachments: [attachment(Sticker, key, text)],
    takesAlong: true,
    animation: 'fadeInUp',
  });

/** A player or a club. */
export const sendCard = (channel: Channel, type: ChannelAttachmentType, id: number) =>
  sendMessage(channel, { attachments: [attachment(type, String(id))], animation: 'fadeInUp' });
