import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { BaseService, type Wire } from '../../base';
import { askUntilAnswered } from '../askUntilAnswered';
import { MeetMedia } from './MeetMedia';
import { MeetMediaAPI } from './MeetMediaAPI';

/** The pictures of a meet. */
export class MeetMediaServices extends BaseService {
  readonly api = new MeetMediaAPI();

  @asyncTime()
  async loadMeetMedia(meetId: number): Promise<void> {
    const { isSuccess, body } = await askUntilAnswered(() => this.api.getMeetMedia(meetId));
    const meet = this.states.meets.getByMeetId(meetId);
    if (!isSuccess || !meet || !body?.media) return;
    const media = body.media.map(
      ({ origin, ...item }: Wire) => new MeetMedia(this.states, { origin, media: item.media ?? item }),
    );
    runInAction(() => (meet.media = media));
  }

  /** Attaches a picture that the server has already. The caller tells of a refusal. */
  @asyncTime()
  saveMeetMedia(meetId: number, { media }: MeetMedia): Promise<APIResponse> {
    return this.api.createMeetMedia(meetId, media!.id);
  }

  /** Whether the server has removed it. */
  @asyncTime()
  async deleteMeetMedia(meetId: number, mediaId: string): Promise<boolean> {
    const { isSuccess } = this.showFailure(await this.api.deleteMeetMedia(meetId, mediaId));
    const meet = this.states.meets.getByMeetId(meetId);
    if (isSuccess && meet)
      runInAction(() => (meet.media = meet.media.filter(({ media }) => media?.id !== mediaId)));
    return isSuccess;
  }
}
