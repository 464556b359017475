import { type MediaContext, MediaStatus } from 'contract';
import { runInAction } from 'mobx';
import i18n from '~/common/i18n';
import { Logger } from '~/common/logging';
import { getCurrentTimestamp } from '~/common/time';
import { generateUUID } from '~/common/utilities';
import { type PickedImage, photos, type PickOptions } from '~/platform/photos';
import { preloadPictures } from '~/platform/picture-cache';
import { BaseService, type WithModel } from '../base';
import { MediaAPI } from './MediaAPI';
import { contentUrl, MediaItem, type MediaSize } from './MediaItem';
import { sendFile } from './sendFile';

type OnDone = (item: MediaItem) => unknown;

/** Takes, picks, uploads and preloads pictures. */
export class MediaServices extends BaseService {
  readonly api = new MediaAPI();
  /** Callbacks to run once an image is stored, kept so that they also run after a retry. */
  private readonly whenStored = new WeakMap<MediaItem, OnDone>();

  async getMedia(id: string): Promise<WithModel<MediaItem>> {
    return this.withModel(MediaItem, this.api.getMedia(id));
  }

  /** Registers an uploaded file with the server. */
  async createMedia(item: MediaItem): Promise<WithModel<MediaItem>> {
    return this.withModel(MediaItem, this.api.createMedia(item));
  }

  /** Resolves immediately with an item to show during the upload. If that fails, call `retryUpload`. */
  async upload(
    file: Pick<PickedImage, 'uri' | 'type' | 'fileSize'>,
    context: MediaContext,
    contextId: string | number,
    onDone?: OnDone,
  ): Promise<MediaItem> {
    const item = new MediaItem(this.states, {
      id: generateUUID(),
      created_by: this.states.user.userId,
      created_at: getCurrentTimestamp(),
      type: file.type,
      size: file.fileSize,
      status: MediaStatus.Pending,
      context,
      context_id: String(contextId),
    });
    item.localPath = file.uri;
    if (onDone) this.whenStored.set(item, onDone);
    this.retryUpload(item).catch((error) => Logger.warn('MEDIA', error));
    return item;
  }

  /** Rejects if the upload fails. */
  async retryUpload(item: MediaItem): Promise<void> {
    item.status = MediaStatus.Pending;
    try {
      await this.transfer(item);
      if (!(await this.createMedia(item)).model) throw new Error('The server has not taken the picture');
    } catch (error) {
      item.status = MediaStatus.Failed;
      throw error;
    }
    item.status = MediaStatus.Success;
    const onDone = this.whenStored.get(item);
    this.whenStored.delete(item);
    await onDone?.(item);
  }

  private async transfer(item: MediaItem): Promise<void> {
    const show = (percent: number | null) => runInAction(() => (item.uploadProgress = percent));
    show(0);
    const { isSuccess, body } = await this.api.getSignedUploadUrl(item.id);
    if (!isSuccess || !body) throw new Error('No address for the upload');
    await sendFile(item.localPath!, item.type, body, show);
  }

  /** An empty list when nothing was picked. */
  launchGallery(options: PickOptions): Promise<PickedImage[]> {
    return photos.choose(options);
  }

  async launchCamera(options: PickOptions): Promise<PickedImage[]> {
    if (await photos.requestCamera()) return photos.take(options);
    this.services.app.ui.indicateError(i18n.s('common:grant_media_permission'));
    return [];
  }

  /** Fetches pictures before they come into view. */
  preload(ids: readonly string[], size: MediaSize): void {
    void preloadPictures(ids.map((id) => contentUrl(id, size)));
  }
}
