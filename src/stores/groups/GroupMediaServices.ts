import { DenormalizedGroupScope as Scope, MediaContext } from 'contract';
import { runInAction } from 'mobx';
import { type APIResponse, path } from '~/common/http';
import i18n from '~/common/i18n';
import { Logger } from '~/common/logging';
import { asyncTime } from '~/common/timings';
import type { PickedImage } from '~/platform/photos';
import { BaseAPI, BaseService } from '../base';
import type { Group } from './Group';
import { GroupMedia } from './GroupMedia';

class GroupMediaAPI extends BaseAPI {
  getGroupMedia(groupId: number) {
    return this.gateway.sendWithToken('GET', path`/groups/${groupId}/media`);
  }
  createGroupMedia(groupId: number, media_id: string, is_cover = false) {
    return this.gateway.sendWithToken('POST', path`/groups/${groupId}/media`, { media_id, is_cover });
  }
  deleteGroupMedia(groupId: number, mediaId: string) {
    return this.gateway.sendWithToken('DELETE', path`/groups/${groupId}/media/${mediaId}`);
  }
}

const PICTURES = { quality: 0.8, maxWidth: 1024, maxHeight: 1024, multiple: true };

/** The photos and covers of clubs. */
export class GroupMediaServices extends BaseService {
  readonly api = new GroupMediaAPI();

  private find(groupId: number): Group | undefined {
    return this.states.groups.getByGroupId(groupId);
  }

  /** The photos without the covers; null when they could not be loaded. */
  @asyncTime()
  async loadGroupMedia(groupId: number): Promise<GroupMedia[] | null> {
    const { isSuccess, body } = await this.api.getGroupMedia(groupId);
    const club = this.find(groupId);
    if (!isSuccess || !Array.isArray(body) || !club) return null;
    runInAction(() => club.takePictures(body));
    return club.media;
  }

  @asyncTime()
  saveGroupMedia(groupId: number, { media, isCover }: GroupMedia): Promise<APIResponse> {
    return this.api.createGroupMedia(groupId, media!.id, isCover);
  }

  /** Whether the server agreed. The photo leaves the library at once; what was refused is back after the next load. */
  @asyncTime()
  async deleteGroupMedia(groupId: number, mediaId: string): Promise<boolean> {
    const { isSuccess } = this.showFailure(await this.api.deleteGroupMedia(groupId, mediaId));
    const club = this.find(groupId);
    if (isSuccess && club) this.change(club, (media) => media.filter((item) => item.media?.id !== mediaId));
    return isSuccess;
  }

  /** Asks for pictures and uploads them side by side. They show at once; one that does not arrive stays as failed. */
  @asyncTime()
  async uploadMedia(
    groupId: number,
    title = i18n.s('groups:add_group_media'),
    isCover = false,
    selectionLimit = 5,
  ): Promise<void> {
    this.services.app.ui.showMediaPicker({ ...PICTURES, title, selectionLimit }, (files) => {
      for (const file of files)
        this.upload(groupId, file, isCover).catch((error) => Logger.warn('MEDIA', error));
    });
  }

  private async upload(groupId: number, file: PickedImage, isCover: boolean): Promise<void> {
    const item = new GroupMedia(this.states, { media: null, is_cover: isCover });
    const onStored = () => this.attach(groupId, item);
    item.media = await this.services.media.upload(file, MediaContext.Group, groupId, onStored);
    const club = this.find(groupId);
    if (!club) return;
    this.change(club, (media) => [...media, item]);
    if (isCover) runInAction(() => (club.coverMedia = [item, ...club.coverMedia.slice(1)]));
  }

  private async attach(groupId: number, item: GroupMedia): Promise<void> {
    const { isSuccess, isOutdated, body } = this.showFailure(await this.saveGroupMedia(groupId, item));
    if (isOutdated) return;
    if (isSuccess) runInAction(() => item.parseJson(body?.[0]));
    // A reply that came between the upload and this one knew nothing of the picture.
    await this.loadGroupMedia(groupId);
  }

  private change(club: Group, change: (media: GroupMedia[]) => GroupMedia[]): void {
    runInAction(() => {
      club.media = change(club.media);
      club.forget(Scope.Media, Scope.CoverMedia);
    });
  }
}
