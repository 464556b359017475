import { ContentAttachmentType, MediaContext } from 'contract';
import type { PickedImage } from '~/platform/photos';
import stores from '~/stores';
import { Attachment } from '~/stores/content';

/** Starts the uploads. The media ids are final at once, so the post does not wait for the transfers. */
export function uploadPhotos(photos: readonly PickedImage[], contentId: string): Promise<Attachment[]> {
  return Promise.all(
    photos.map(async (photo) => {
      const { id } = await stores.services.media.upload(photo, MediaContext.ContentChannel, contentId);
      return new Attachment(stores.states, { type_id: ContentAttachmentType.Media, reference: id });
    }),
  );
}
