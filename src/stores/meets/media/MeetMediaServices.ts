import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { attachModels, BaseService, requestWithRetry, type WithModels } from '../../base';
import { MeetMedia } from './MeetMedia';
import { MeetMediaAPI } from './MeetMediaAPI';

/** The pictures of a meet. */
export class MeetMediaServices extends BaseService {
  readonly api = new MeetMediaAPI();

  @asyncTime()
  async loadMeetMedia(meetId: number): Promise<WithModels<MeetMedia>> {
    const response = await requestWithRetry(() => this.api.getMeetMedia(meetId));
    return attachModels(response, (body) => {
      const media = body.media.map(
        ({ origin, ...item }) => new MeetMedia(this.states, { origin, media: item.media ?? item }),
      );
      const meet = this.states.meets.getByMeetId(meetId);
      if (meet) meet.media = media;
      return media;
    });
  }

  /** Attaches an uploaded image. */
  @asyncTime()
  async saveMeetMedia(meetId: number, { media }: MeetMedia): Promise<APIResponse> {
    return this.showFailure(await this.api.createMeetMedia(meetId, media!.id));
  }

  @asyncTime()
  async deleteMeetMedia(meetId: number, mediaId: string): Promise<APIResponse> {
    const response = this.showFailure(await this.api.deleteMeetMedia(meetId, mediaId));
    const meet = this.states.meets.getByMeetId(meetId);
    if (response.isSuccess && meet)
      runInAction(() => (meet.media = meet.media.filter(({ media }) => media?.id !== mediaId)));
    return response;
  }
}
