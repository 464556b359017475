import { MediaStatus, type MediaContext, type MediaItemRecord } from '../../contract/index.ts';
import { collection } from '../core/data/db.ts';
import { removePicture } from '../core/pictures.ts';

interface StoredMedia {
  id: string;
  created_by: number;
  created_at: number;
  type: string | null;
  size: number | null;
  context: MediaContext | null;
  context_id: string | null;
}

/** Metadata of uploaded pictures. The bytes are stored by `core/pictures`. */
export const media = collection<StoredMedia>('media');

/** The media records for these ids, in the same order. */
export const mediaItems = (ids: Iterable<string>): MediaItemRecord[] =>
  media.all(ids).map((item) => ({ ...item, status: MediaStatus.Success }));

export const mediaItem = (id: string): MediaItemRecord | null => mediaItems([id])[0] ?? null;

/** Deletes an uploaded picture that nothing shows any more. */
export function removeMedia(id: string): void {
  media.remove(id);
  removePicture(id);
}
