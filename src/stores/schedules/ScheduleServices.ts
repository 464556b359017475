import { ScheduleParticipantType, type ScheduleStatus } from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { BaseService } from '../base';
import type { Schedule } from './Schedule';
import { ScheduleAPI, type ScheduleMeetsQuery } from './ScheduleAPI';

/** What can be done with one schedule. */
export class ScheduleServices extends BaseService {
  readonly api = new ScheduleAPI();

  /** Its meets as they came; nothing of them is held. */
  @asyncTime()
  loadScheduleMeets(id: string, query: ScheduleMeetsQuery): Promise<APIResponse> {
    return this.api.loadScheduleMeets(id, query);
  }

  /** The caller tells of a refusal. */
  @asyncTime()
  async createSchedule(schedule: Schedule): Promise<APIResponse> {
    const response = await this.api.createSchedule(schedule);
    if (!response.isSuccess) return response;
    runInAction(() => {
      schedule.parseJson(response.body);
      // A live update may have brought it already.
      const held = this.states.schedules.getByScheduleId(schedule.id);
      if (held) held.parseJson(response.body);
      else this.states.schedules.schedules = [...this.states.schedules.schedules, schedule];
    });
    void this.states.schedules.offlineSave();
    return response;
  }

  /**
   * Takes the edited copy. The answer's `errors` name meets that the edit would have moved into the past. The caller
   * tells of a refusal.
   */
  @asyncTime()
  async saveSchedule(schedule: Schedule): Promise<APIResponse> {
    const response = await this.api.updateSchedule(schedule);
    const held = this.states.schedules.getByScheduleId(schedule.id);
    if (!response.isSuccess || !held) return response;
    runInAction(() => held.parseJson(response.body?.schedule));
    void this.states.schedules.offlineSave();
    void this.services.meets.loadMeetsByIds(held.meetIds);
    return response;
  }

  /** A paused schedule makes no more meets. */
  @asyncTime()
  changeScheduleStatus(id: string, status: ScheduleStatus): Promise<APIResponse> {
    const send = () => this.api.changeScheduleStatus(id, status);
    const held = this.states.schedules.getByScheduleId(id);
    return held ? this.optimistic(held, { status }, send) : send();
  }

  /** Makes the meet of one week ahead of its time. */
  @asyncTime()
  async createScheduledMeet(id: string, startDateTime: number): Promise<APIResponse> {
    const response = await this.api.createScheduledMeet(id, startDateTime);
    const meet = response.body?.meet;
    if (!response.isSuccess || !meet) return this.showFailure(response);
    const held = this.states.schedules.getByScheduleId(id);
    runInAction(() => {
      this.states.meets.merge([meet]);
      if (held && !held.meetIds.includes(meet.id)) held.meetIds = [...held.meetIds, meet.id];
    });
    return response;
  }

  @asyncTime()
  async deleteSchedule(id: string): Promise<APIResponse | null> {
    if (!this.states.schedules.getByScheduleId(id)) return null;
    const response = await this.api.deleteSchedule(id);
    if (response.isSuccess) this.services.schedules.forget(id);
    return this.showFailure(response);
  }

  @asyncTime()
  async deleteScheduleParticipant(
    id: string,
    type: ScheduleParticipantType,
    referenceId: number,
  ): Promise<APIResponse | null> {
    const held = this.states.schedules.getByScheduleId(id);
    if (!held) return null;
    const response = await this.api.deleteScheduleParticipant(id, type, referenceId);
    const stays = (other: { referenceType: number; referenceId: number }) =>
      other.referenceType !== ScheduleParticipantType.User || other.referenceId !== referenceId;
    if (response.isSuccess) runInAction(() => (held.participants = held.participants.filter(stays)));
    return this.showFailure(response);
  }
}
