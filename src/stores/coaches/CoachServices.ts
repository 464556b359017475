import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { attachModel, BaseService, changesOf, type WithModel, type WriteOptions } from '../base';
import type { Coach } from './Coach';
import { CoachAPI } from './CoachAPI';

function settingsOf(coach: Coach) {
  const { id: _id, media: _media, ...settings } = coach.toJSON();
  return settings;
}

/** Loads any coach profile, and edits the user's own. */
export class CoachServices extends BaseService {
  readonly api = new CoachAPI();

  /** Loads a coach into the state. */
  @asyncTime()
  async loadCoachById(coachId: number): Promise<WithModel<Coach>> {
    const response = await this.api.loadCoach(coachId);
    return attachModel(response, (record) => {
      this.services.players.getPlayersByUserIds([record.user_id]);
      return this.states.coaches.merge([record])[0];
    });
  }

  /** A new profile gets its id and is added to the user's profiles. */
  @asyncTime()
  async saveCoach(coach: Coach, options?: WriteOptions): Promise<APIResponse> {
    const { id } = coach;
    const response = await (id
      ? this.api.updateCoach(id, changesOf(coach, settingsOf))
      : this.createOnce(
          options?.draft ?? coach,
          (requestId) => this.api.createCoach(settingsOf(coach), requestId),
          (created) => this.api.updateCoach(created.id, settingsOf(coach)),
        ));
    if (!response.isSuccess) return this.showFailure(response, options);
    const { user } = this.states;
    runInAction(() => {
      if (id) return void user.coaches.find((own) => own.id === id)?.parseJson(response.body);
      coach.parseJson(response.body);
      user.coaches = [...user.coaches, coach];
    });
    void user.offlineSave();
    return response;
  }

  @asyncTime()
  async deleteCoachProfile(coachId: number): Promise<APIResponse> {
    const response = this.showFailure(await this.api.deleteCoachProfile(coachId));
    if (!response.isSuccess) return response;
    const { players, user } = this.states;
    const shown = players
      .getByUserId(user.userId)
      ?.sports.find(({ coachProfile }) => coachProfile?.id === coachId);
    runInAction(() => {
      user.coaches = user.coaches.filter(({ id }) => id !== coachId);
      if (shown) shown.coachProfile = null;
    });
    void user.offlineSave();
    if (shown) await this.services.players.buildSportProfile(user.userId!, shown.sportId);
    return response;
  }
}
