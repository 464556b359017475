import type { MediaItemRecord } from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../base';
import type { MediaItem } from './MediaItem';

export class MediaAPI extends BaseAPI {
  createMedia({ id, rawKey, type, size, context, contextId }: MediaItem) {
    return this.gateway.sendWithToken<MediaItemRecord>('POST', '/media', {
      id,
      key: rawKey ?? undefined,
      type: type ?? undefined,
      size: size ?? undefined,
      context: context ?? undefined,
      context_id: contextId ?? undefined,
    });
  }
  getMedia(id: string) {
    return this.gateway.sendWithToken<MediaItemRecord>('GET', path`/media/${id}`);
  }
  /** Returns a signed URL for uploading the file. */
  getSignedUploadUrl(id: string) {
    return this.gateway.sendWithToken<string>('GET', path`/media/${id}/upload_url`);
  }
}
