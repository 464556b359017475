import { ContentAttachmentType, MediaContext, MediaStatus } from 'contract';
import { when } from 'mobx';
import type { PickedImage } from '~/platform/photos';
import stores from '~/stores';
import { Attachment } from '~/stores/content';
import type { MediaItem } from '~/stores/media';

/** Kept across attempts, so that only the photos that failed are uploaded again. */
const uploads = new WeakMap<PickedImage, MediaItem>();

async function upload(photo: PickedImage, contentId: string): Promise<MediaItem> {
  const { media } = stores.services;
  const item = uploads.get(photo) ?? (await media.upload(photo, MediaContext.ContentChannel, contentId));
  uploads.set(photo, item);
  if (item.status === MediaStatus.Failed) media.retryUpload(item).catch(() => {});
  await when(() => item.status !== MediaStatus.Pending);
  return item;
}

/** Waits until all are stored, because readers would see a missing photo for good. Null if one has failed. */
export async function uploadPhotos(
  photos: readonly PickedImage[],
  contentId: string,
): Promise<Attachment[] | null> {
  const items = await Promise.all(photos.map((photo) => upload(photo, contentId)));
  if (items.some(({ status }) => status !== MediaStatus.Success)) return null;
  return items.map(
    ({ id }) => new Attachment(stores.states, { type_id: ContentAttachmentType.Media, reference: id }),
  );
}
