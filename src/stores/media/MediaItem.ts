import { type MediaContext, type MediaItemRecord, MediaStatus } from 'contract';
import { observable } from 'mobx';
import { Configuration } from '~/common/configuration';
import { urlEncoded } from '~/common/utilities';
import { model, nullable, number, oneOf, text } from '../base';

/** The widths in which the server provides each image. */
export const MEDIA_SIZES = ['sm', 'md', 'lg'] as const;
export type MediaSize = (typeof MEDIA_SIZES)[number];

/** The URL of a stored image. Without a size, the original upload. */
export function contentUrl(id: string, size?: MediaSize): string {
  const url = `${Configuration.settings.API_BASE_URL}/media/${urlEncoded(id)}/content_url`;
  return size ? `${url}?${size}` : url;
}

/** The largest disc, in design units, for which the small image is sharp on phones. */
const SMALL_DISC = 72;

/** The URL of a face or logo in a disc of this size. Records have that of the medium image. */
export const discUrl = (url: string, size: number) =>
  size > SMALL_DISC ? url : url.replace(/(\/content_url\?)md$/, '$1sm');

/** An image that is stored on the server or being uploaded to it. */
export class MediaItem extends model<MediaItemRecord>()({
  id: text('id'),
  createdBy: number('created_by'),
  createdAt: number('created_at'),
  type: nullable(text('type')),
  size: nullable(number('size')),
  status: oneOf('status', MediaStatus.Pending as MediaStatus),
  context: nullable(oneOf('context', '' as MediaContext as MediaContext)),
  contextId: nullable(text('context_id')),
  /** The file's storage key. */
  rawKey: nullable(text('key')),
}) {
  /** The local file, shown instead of the stored image on the device that picked it. */
  @observable accessor localPath: string | null = null;
  /** Percent, or null while the amount is unknown. */
  @observable accessor uploadProgress: number | null = null;
}
