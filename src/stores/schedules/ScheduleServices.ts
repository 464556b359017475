/*
 * Sends changes to one schedule to the server and brings the cached schedules and meets into line
 * with the answer. Most writes wait for a successful response before they touch the cache; a
 * status change on a cached schedule goes through `optimistic` instead. Callers hand over a draft
 * or an edited copy, and an object already cached under that id is updated in place, so that
 * whoever holds it sees the new values. Removal from the cache is left to `forget` of the
 * schedules service.
 */
import {
  type AnyScheduleMeetRecord,
  type SavedScheduleRecord,
  ScheduleParticipantType,
  type ScheduleRecord,
  type ScheduleStatus,
} from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { attachModels, BaseService, type WithModels, type WriteOptions } from '../base';
import { Meet } from '../meets/Meet';
import type { Schedule } from './Schedule';
import { ScheduleAPI, type ScheduleMeetsQuery } from './ScheduleAPI';

/** Operations on a single schedule. */
export class ScheduleServices extends BaseService {
  readonly api = new ScheduleAPI();

  /** Loads the schedule's meets. They are not cached. */
  @asyncTime()
  async loadScheduleMeets(
    id: string,
    query: ScheduleMeetsQuery,
  ): Promise<WithModels<Meet, AnyScheduleMeetRecord[]>> {
    const response = await this.api.loadScheduleMeets(id, query);
    return attachModels(response, (records) => {
      // The new Meet objects below are not merged into `states.meets`, so the ids are passed on
      // separately for the user's own meets.
      this.services.meets.refreshUserMeets(records.map((record) => record.id));
      return records.map((record) => new Meet(this.states, record));
    });
  }

  @asyncTime()
  async createSchedule(schedule: Schedule, options?: WriteOptions): Promise<APIResponse<ScheduleRecord>> {
    const created = await this.createOnce(
      schedule,
      (requestId) => this.api.createSchedule(schedule, requestId),
      // Its first meets exist already, and should have the current values too.
      async () => (await this.api.updateSchedule(schedule, true)).withBody((saved) => saved.schedule),
    );
    const response = this.showFailure(created, options);
    if (!response.isSuccess) return response;
    runInAction(() => {
      // Fills the passed draft with what the server stored. A draft without meets has its first
      // ones afterwards, for example `meetIds` goes from [] to [5].
      schedule.parseJson(response.body);
      // A live update may have cached it already.
      const held = this.states.schedules.getByScheduleId(schedule.id);
      // Adding the draft as well would leave two schedules with one id. In this case the passed
      // object stays outside the cache.
      if (held) held.parseJson(response.body);
      else this.states.schedules.schedules = [...this.states.schedules.schedules, schedule];
    });
    // The list was assigned directly and not through `merge`, which would have saved it.
    void this.states.schedules.offlineSave();
    return response;
  }

  /** Takes the edited copy. `body.errors` names meets that the edit would have moved into the past. */
  @asyncTime()
  async saveSchedule(schedule: Schedule, options?: WriteOptions): Promise<APIResponse<SavedScheduleRecord>> {
    const response = this.showFailure(await this.api.updateSchedule(schedule), options);
    // Looked up after the request, so a schedule that was dropped in the meantime is not brought
    // back by its own save.
    const held = this.states.schedules.getByScheduleId(schedule.id);
    if (!response.isSuccess || !held) return response;
    runInAction(() => held.parseJson(response.body?.schedule));
    void this.states.schedules.offlineSave();
    // Not awaited: the caller gets its answer while the meets are still loading. `meetIds` is read
    // after the parse, so it is the list from the response.
    void this.services.meets.loadMeetsByIds(held.meetIds);
    return response;
  }

  /** A paused schedule creates no more meets. */
  @asyncTime()
  async changeScheduleStatus(id: string, status: ScheduleStatus): Promise<APIResponse> {
    // Wrapped in a function because the request must not start before `optimistic` has been given
    // the change.
    const send = () => this.api.changeScheduleStatus(id, status);
    const held = this.states.schedules.getByScheduleId(id);
    return held ? this.optimistic(held, { status }, send) : this.showFailure(await send());
  }

  /** Creates one week's meet ahead of schedule. */
  @asyncTime()
  async createScheduledMeet(
    id: string,
    startDateTime: number,
  ): Promise<APIResponse<{ meet: AnyScheduleMeetRecord }>> {
    const response = await this.api.createScheduledMeet(id, startDateTime);
    const meet = response.body?.meet;
    if (!response.isSuccess || !meet) return this.showFailure(response);
    const held = this.states.schedules.getByScheduleId(id);
    runInAction(() => {
      // A record with `not_authorized` is kept out of the cached meets, but its id still joins
      // `meetIds` below.
      if (!('not_authorized' in meet)) this.states.meets.merge([meet]);
      // A live update may have added the id during the request. With [5], meet 6 gives [5, 6], and
      // a second pass leaves that unchanged.
      if (held && !held.meetIds.includes(meet.id)) held.meetIds = [...held.meetIds, meet.id];
    });
    return response;
  }

  @asyncTime()
  async deleteSchedule(id: string): Promise<APIResponse> {
    // A schedule that is not cached is answered here with a not-found result, without a request.
    if (!this.states.schedules.getByScheduleId(id)) return this.showNotFound();
    const response = await this.api.deleteSchedule(id);
    // Runs after the server has agreed, so a refused deletion keeps the schedule and the links of
    // its meets.
    if (response.isSuccess) this.services.schedules.forget(id);
    return this.showFailure(response);
  }

  @asyncTime()
  async deleteScheduleParticipant(
    id: string,
    type: ScheduleParticipantType,
    referenceId: number,
  ): Promise<APIResponse> {
    const held = this.states.schedules.getByScheduleId(id);
    if (!held) return this.showNotFound();
    const response = await this.api.deleteScheduleParticipant(id, type, referenceId);
    const stays = (other: { referenceType: number; referenceId: number }) =>
      other.referenceType !== ScheduleParticipantType.User || other.referenceId !== referenceId;
    if (response.isSuccess) runInAction(() => (held.participants = held.participants.filter(stays)));
    return this.showFailure(response);
  }
}
