import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { BaseService } from '../base';
import type { Coach } from './Coach';
import { CoachAPI } from './CoachAPI';

/** One coach profile: somebody else's to read, the own ones to change. The caller tells of a refusal. */
export class CoachServices extends BaseService {
  readonly api = new CoachAPI();

  /** Loads a coach into the state. */
  @asyncTime()
  async loadCoachById(coachId: number): Promise<void> {
    const { isSuccess, body } = await this.api.loadCoach(coachId);
    if (!isSuccess || !body) return;
    this.states.coaches.merge([body]);
    this.services.players.getPlayersByUserIds([body.user_id]);
  }

  /** A new profile gets its id and joins the user's own. */
  @asyncTime()
  async saveCoach(coach: Coach): Promise<APIResponse> {
    const { id, media: _, ...settings } = coach.toJSON();
    const response = id ? await this.api.updateCoach(id, settings) : await this.api.createCoach(settings);
    if (!response.isSuccess) return response;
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
    const response = await this.api.deleteCoachProfile(coachId);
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
