import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { BaseService, type WriteOptions } from '../base';
import { CoachAPI } from './CoachAPI';
import type { CoachMedia } from './CoachMedia';

/** The photos of the user's own coach profiles. */
export class CoachMediaServices extends BaseService {
  readonly api = new CoachAPI();

  /**
   * Attaches an uploaded photo. The one it replaces is deleted only afterwards, so a failure loses neither.
   */
  @asyncTime()
  async saveCoachMedia(
    coachId: number,
    photo: CoachMedia,
    replacedMediaId?: string,
    options?: WriteOptions,
  ): Promise<APIResponse> {
    const response = this.showFailure(await this.api.createCoachMedia(coachId, photo.media!.id), options);
    if (response.isSuccess && replacedMediaId) await this.api.deleteCoachMedia(coachId, replacedMediaId);
    return response;
  }

  @asyncTime()
  async deleteCoachMedia(coachId: number, mediaId: string): Promise<APIResponse> {
    const response = this.showFailure(await this.api.deleteCoachMedia(coachId, mediaId));
    const coach = this.states.user.coaches.find(({ id }) => id === coachId);
    if (response.isSuccess && coach)
      runInAction(() => (coach.media = coach.media.filter(({ media }) => media?.id !== mediaId)));
    return response;
  }
}
