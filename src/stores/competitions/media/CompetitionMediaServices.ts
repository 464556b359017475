/*
 * Lists, attaches and removes a competition's images, and brings the `media` list of the cached
 * competition in line with the server. An image is first uploaded through the media service, and
 * only once that has finished is its id attached to the competition. The list is replaced with a
 * new array on each change, never edited in place. The upload methods look the competition up
 * again after their waits, so that they change the one cached then.
 */
import {
  type CompetitionMediaRecord,
  CompetitionMediaStatus,
  CompetitionMediaType,
  MediaContext,
  MediaStatus,
  type ListedMedia,
} from 'contract';
import { when } from 'mobx';
import { type APIResponse, noReply, path } from '~/common/http';
import { asyncTime } from '~/common/timings';
import type { PickedImage } from '~/platform/photos';
import { attachModels, BaseAPI, type Wire, type WithModels } from '../../base';
import { CompetitionChangeServices } from '../CompetitionChangeServices';
import { CompetitionMedia } from './CompetitionMedia';

export class CompetitionMediaAPI extends BaseAPI {
  getCompetitionMedia(competitionId: string) {
    return this.gateway.sendWithToken<{ media: ListedMedia<CompetitionMediaRecord>[] }>(
      'GET',
      path`/competitions/${competitionId}/media`,
    );
  }
  saveCompetitionMedia(
    competitionId: string,
    mediaId: string,
    type: CompetitionMediaType,
    sort_order?: number | null,
  ) {
    const place = { type, sort_order };
    return this.gateway.sendWithToken<CompetitionMediaRecord>(
      'PUT',
      path`/competitions/${competitionId}/media/${mediaId}`,
      place,
    );
  }
  deleteCompetitionMedia(competitionId: string, mediaId: string) {
    return this.gateway.sendWithToken('DELETE', path`/competitions/${competitionId}/media/${mediaId}`);
  }
}

/** The covers and highlights of a competition. */
export class CompetitionMediaServices extends CompetitionChangeServices {
  readonly api = new CompetitionMediaAPI();

  @asyncTime()
  async loadCompetitionMedia(competitionId: string): Promise<WithModels<CompetitionMedia>> {
    const response = await this.api.getCompetitionMedia(competitionId);
    return attachModels(response, (body) => {
      // The model reads its status from a string, so the enum value is converted. What the server
      // lists is saved already, so these entries don't count as uploading.
      const status = String(CompetitionMediaStatus.Normal);
      // A record may hold its image under `media` or have the image's fields beside `type` and
      // `sort_order`. In the second case, `{ id: 'a', type, sort_order }` gives an entry whose
      // media is `{ id: 'a' }`.
      const media = body.media.map(
        ({ type, sort_order, ...item }: Wire) =>
          new CompetitionMedia(this.states, { status, type, sort_order, media: item.media ?? item }),
      );
      const competition = this.find(competitionId);
      if (competition) competition.media = media;
      return media;
    });
  }

  /** Attaches an uploaded image. The response body is the new entry. */
  @asyncTime()
  async saveCompetitionMedia(
    competitionId: string,
    mediaId: string,
    type: CompetitionMediaType,
    sortOrder?: number | null,
  ): Promise<APIResponse<CompetitionMediaRecord>> {
    const send = () => this.api.saveCompetitionMedia(competitionId, mediaId, type, sortOrder);
    // The list isn't updated here, because the two upload methods each place the returned entry
    // differently.
    return this.sendChange(this.find(competitionId), send);
  }

  /** Uploads a cover into a slot, from 1. The old cover stays until the server has accepted the new one. */
  @asyncTime()
  async uploadCover(competitionId: string, slot: number, file: PickedImage): Promise<APIResponse> {
    const item = await this.services.media.upload(file, MediaContext.Competition, competitionId);
    // The upload may return while the item is still pending. Without this wait, an image that
    // isn't there yet would be attached.
    await when(() => item.status !== MediaStatus.Pending);
    if (item.status === MediaStatus.Failed) return this.showFailure(noReply());
    // Slot 1 is the primary cover. Slot 2, for example, is sent as an ordinary cover with
    // `sort_order` 2.
    const type = slot === 1 ? CompetitionMediaType.PrimaryCover : CompetitionMediaType.Cover;
    const response = await this.saveCompetitionMedia(competitionId, item.id, type, slot);
    const competition = this.find(competitionId);
    // Whatever held this slot makes way for the new entry. Entries without a `sortOrder` never
    // equal a slot, so they stay.
    if (response.isSuccess && competition)
      competition.media = [
        ...competition.media.filter(({ sortOrder }) => sortOrder !== slot),
        new CompetitionMedia(this.states, response.body),
      ];
    return response;
  }

  /** Lists the photo at once, marked as being added, and removes it again if the upload or the save fails. */
  @asyncTime()
  async uploadHighlight(competitionId: string, file: PickedImage): Promise<APIResponse> {
    const type = CompetitionMediaType.Media;
    const item = await this.services.media.upload(file, MediaContext.Competition, competitionId);
    // Puts the entry first and drops an earlier one for the same image, so the saved entry
    // replaces the placeholder instead of appearing beside it. Without an entry it only removes.
    const show = (entry?: CompetitionMedia) => {
      const competition = this.find(competitionId);
      if (!competition) return;
      const others = competition.media.filter(({ media }) => media.id !== item.id);
      competition.media = entry ? [entry, ...others] : others;
    };
    const placeholder = new CompetitionMedia(this.states, {
      status: String(CompetitionMediaStatus.Adding),
      type,
    });
    // The placeholder must have the item before it is shown, since `show` finds it again by the
    // item's id.
    placeholder.media = item;
    show(placeholder);
    await when(() => item.status !== MediaStatus.Pending);
    const response =
      item.status === MediaStatus.Failed
        ? this.showFailure(noReply())
        : await this.saveCompetitionMedia(competitionId, item.id, type);
    // Both a failed upload and a refused save end here with no entry, which takes the placeholder
    // away.
    show(response.isSuccess ? new CompetitionMedia(this.states, response.body) : undefined);
    return response;
  }

  @asyncTime()
  async deleteCompetitionMedia(competitionId: string, mediaId: string): Promise<APIResponse> {
    const competition = this.find(competitionId);
    const send = () => this.api.deleteCompetitionMedia(competitionId, mediaId);
    // The list is read inside the callback rather than at the start, so entries that arrive during
    // the request are kept. They are matched by the image's id.
    return this.change(competition, send, () => {
      if (competition) competition.media = competition.media.filter(({ media }) => media.id !== mediaId);
    });
  }
}
