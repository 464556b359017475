/*
 * Loads, uploads and deletes the pictures of clubs and applies the results to the cached club. A
 * picked image is uploaded first and then put into the club's photos or covers; once it is stored,
 * a second request links it to the club and the list is loaded again. One GroupMedia instance goes
 * through all these steps, and removal after a failed upload relies on its identity. The club is
 * looked up by id again after requests, because it may no longer be cached by then.
 */
import { type ClubMediaRecord, DenormalizedGroupScope as Scope, MediaContext, MediaStatus } from 'contract';
import { runInAction, when } from 'mobx';
import { Colors } from '~/common/colors';
import { type APIResponse, path } from '~/common/http';
import i18n from '~/common/i18n';
import { Logger } from '~/common/logging';
import { asyncTime } from '~/common/timings';
import type { PickedImage } from '~/platform/photos';
import { attachModels, BaseAPI, BaseService, type WithModels } from '../base';
import type { Group } from './Group';
import { GroupMedia } from './GroupMedia';

class GroupMediaAPI extends BaseAPI {
  getGroupMedia(groupId: number) {
    return this.gateway.sendWithToken<ClubMediaRecord[]>('GET', path`/groups/${groupId}/media`);
  }
  /**
   * Links a picture that already has a media id to the club; the image data itself is not sent
   * here.
   */
  createGroupMedia(groupId: number, media_id: string, is_cover = false) {
    return this.gateway.sendWithToken<ClubMediaRecord[]>('POST', path`/groups/${groupId}/media`, {
      media_id,
      is_cover,
    });
  }
  deleteGroupMedia(groupId: number, mediaId: string) {
    return this.gateway.sendWithToken('DELETE', path`/groups/${groupId}/media/${mediaId}`);
  }
}

/**
 * Shared by photos and covers. The title and the selection limit are added for each call.
 */
const PICTURES = { quality: 0.8, maxWidth: 1024, maxHeight: 1024, multiple: true };

/** The photos and covers of clubs. */
export class GroupMediaServices extends BaseService {
  readonly api = new GroupMediaAPI();

  /**
   * Undefined when the club is not cached, so each caller needs a way out for that case.
   */
  private find(groupId: number): Group | undefined {
    return this.states.groups.getByGroupId(groupId);
  }

  /** The photos without the covers. */
  @asyncTime()
  async loadGroupMedia(groupId: number): Promise<WithModels<GroupMedia>> {
    const response = await this.api.getGroupMedia(groupId);
    return attachModels(response, (records) => {
      const club = this.find(groupId);
      // Without a cached club there is nothing to update, so the caller gets models that belong to
      // no club.
      if (!club) return records.map((record) => new GroupMedia(this.states, record));
      runInAction(() => club.takePictures(records));
      // Returns the club's own list, so callers work with the same instances as the club.
      return club.media;
    });
  }

  @asyncTime()
  async saveGroupMedia(
    groupId: number,
    { media, isCover }: GroupMedia,
  ): Promise<APIResponse<ClubMediaRecord[]>> {
    // The item must have its media by now, since the id is read without a null check.
    return this.showFailure(await this.api.createGroupMedia(groupId, media!.id, isCover));
  }

  @asyncTime()
  async deleteGroupMedia(groupId: number, mediaId: string): Promise<APIResponse> {
    const response = this.showFailure(await this.api.deleteGroupMedia(groupId, mediaId));
    const club = this.find(groupId);
    if (!response.isSuccess || !club) return response;
    // Compares ids, so an item whose media is still null has no matching id and stays. The same
    // filter serves photos and covers, as the caller doesn't say which of them the id belongs to.
    const without = (items: GroupMedia[]) => items.filter((item) => item.media?.id !== mediaId);
    this.change(club, without);
    club.coverMedia = without(club.coverMedia);
    return response;
  }

  /**
   * Opens the image picker and uploads in parallel. Images show immediately; a failed photo stays, marked as
   * failed.
   */
  @asyncTime()
  async uploadMedia(
    groupId: number,
    title = i18n.s('groups:add_group_media'),
    isCover = false,
    selectionLimit = 5,
  ): Promise<void> {
    // Nothing here is awaited, so the returned promise doesn't tell when the uploads are done.
    // Each file has its own catch, so a failing one doesn't stop the others.
    this.services.app.ui.showMediaPicker({ ...PICTURES, title, selectionLimit }, (files) => {
      for (const file of files)
        this.upload(groupId, file, isCover).catch((error) => Logger.warn('MEDIA', error));
    });
  }

  private async upload(groupId: number, file: PickedImage, isCover: boolean): Promise<void> {
    // The item is made before its media exists because the callback below needs an instance to
    // attach.
    const item = new GroupMedia(this.states, { media: null, is_cover: isCover });
    const onStored = () => this.attach(groupId, item);
    item.media = await this.services.media.upload(file, MediaContext.Group, groupId, onStored);
    const club = this.find(groupId);
    if (!club) return;
    // New photos go to the end of the list, whereas showCover puts a cover at the front.
    if (!isCover) return this.change(club, (media) => [...media, item]);
    await this.showCover(club, item);
  }

  /** The old cover stays behind the new one, and shows again if the upload fails. */
  private async showCover(club: Group, item: GroupMedia): Promise<void> {
    // The wait, the failure check and the retry all refer to this one media object.
    const media = item.media!;
    runInAction(() => (club.coverMedia = [item, ...club.coverMedia]));
    // The upload may still be running when its media is handed over, so the outcome is known only
    // once the status leaves Pending.
    await when(() => media.status !== MediaStatus.Pending);
    if (media.status !== MediaStatus.Failed) return;
    // Removed before the prompt opens: [new, old] becomes [old], and cancelling needs no further
    // step.
    this.discardUpload(club.id, item);
    const retry = () => {
      // The retry has to be started before showCover, whose wait ends at once if the status is
      // still Failed. Another failure leads to the same prompt again.
      this.services.media.retryUpload(media).catch((error) => Logger.warn('MEDIA', error));
      void this.showCover(club, item);
    };
    this.services.app.ui.prompt({
      body: i18n.s('common:error_uploading'),
      buttons: [
        { key: 'cancel', text: i18n.s('common:cancel'), textColor: Colors.DARKGRAY },
        { key: 'retry', text: i18n.s('common:retry'), textColor: Colors.BLUE, action: retry },
      ],
    });
  }

  /** Removes a picture whose upload failed. The server never had it. */
  discardUpload(groupId: number, item: GroupMedia): void {
    const club = this.find(groupId);
    if (!club) return;
    // Compares instances, not ids, and covers both lists, so it works for a photo as well as a
    // cover. Unlike change, it doesn't call forget, because the server's lists are not affected.
    runInAction(() => {
      club.media = club.media.filter((other) => other !== item);
      club.coverMedia = club.coverMedia.filter((other) => other !== item);
    });
  }

  private async attach(groupId: number, item: GroupMedia): Promise<void> {
    // A successful reply is parsed into the existing item, so the instance on screen remains in
    // use. The list is loaded again after a failure too, but not after an outdated response.
    const { isSuccess, isOutdated, body } = await this.saveGroupMedia(groupId, item);
    if (isOutdated) return;
    if (isSuccess) runInAction(() => item.parseJson(body?.[0]));
    // A response that arrived between the upload and this request did not include the image.
    await this.loadGroupMedia(groupId);
  }

  private change(club: Group, change: (media: GroupMedia[]) => GroupMedia[]): void {
    // The new list and the call to forget share one action, so observers react to both together.
    // Both scopes are named even though only the photos are replaced here.
    runInAction(() => {
      club.media = change(club.media);
      club.forget(Scope.Media, Scope.CoverMedia);
    });
  }
}
