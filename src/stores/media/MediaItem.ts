import { type MediaContext, type MediaItemRecord, MediaStatus } from 'contract';
import { observable } from 'mobx';
import { Configuration } from '~/common/configuration';
import { model, nullable, number, oneOf, text } from '../base';

/** The server makes each picture in these widths. */
export const MEDIA_SIZES = ['sm', 'md', 'lg'] as const;
export type MediaSize = (typeof MEDIA_SIZES)[number];

/** The address of a stored picture; without a size, as it was uploaded. */
export function contentUrl(id: string, size?: MediaSize): string {
  const url = `${Configuration.settings.API_BASE_URL}/media/${encodeURIComponent(id)}/content_url`;
  return size ? `${url}?${size}` : url;
}

/** A picture that the server keeps, or will keep as soon as it is uploaded. */
export class MediaItem extends model<MediaItemRecord>()({
  id: text('id'),
  createdBy: number('created_by'),
  createdAt: number('created_at'),
  type: nullable(text('type')),
  size: nullable(number('size')),
  status: oneOf('status', MediaStatus.Pending as MediaStatus),
  context: nullable(oneOf('context', '' as MediaContext as MediaContext)),
  contextId: nullable(text('context_id')),
  /** The file's place in the store. */
  rawKey: nullable(text('key')),
}) {
  /** The picked file, which shows instead of the stored one. Only the device it was picked on has it. */
  @observable accessor localPath: string | null = null;
  /** Percent, or null while the amount is unknown. */
  @observable accessor uploadProgress: number | null = null;
}
