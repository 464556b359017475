import {
  MeetFeeType,
  MeetSportLevelBasis,
  MeetSportLevelGateType,
  MeetType,
  ScheduleContext,
  ScheduleFrequencyType,
  type ScheduleListRecord,
  SchedulePrivacy,
  ScheduleStatus,
} from 'contract';
import { runInAction } from 'mobx';
import { Storage } from '~/common/storage';
import { getMoment } from '~/common/time';
import { asyncTime, time } from '~/common/timings';
import { generateUUID } from '~/common/utilities';
import { attachModels, BaseService, hashesOf, IdBatches, type WithModel, type WithModels } from '../base';
import { Schedule } from './Schedule';
import { SchedulesAPI } from './SchedulesAPI';
import { ScheduleServices } from './ScheduleServices';

/** The weekly schedules of clubs. */
export class SchedulesServices extends BaseService {
  readonly api = new SchedulesAPI();
  readonly schedule = new ScheduleServices(this.services, this.states);
  private readonly batches = new IdBatches<string>({
    within: 100,
    size: 10,
    load: (ids) => this.loadBatch(ids),
  });

  override async init(): Promise<void> {
    this.whenOnline(() => this.batches.retry());
  }

  /** Resolves immediately. The schedules are loaded in the next batch. */
  @asyncTime()
  async loadSchedulesByIds(ids: readonly string[]): Promise<void> {
    this.batches.add(ids);
  }

  /** A success without a `model` means that the schedule is deleted or not accessible. */
  @asyncTime()
  async loadScheduleById(id: string): Promise<WithModel<Schedule>> {
    const response = await this.loadBatch([id]);
    if (!response.isSuccess) return response;
    return Object.assign(response, { model: this.states.schedules.getByScheduleId(id) });
  }

  /** All schedules of a club. What the server no longer lists is dropped. */
  @asyncTime()
  async loadSchedules(
    context: ScheduleContext,
    contextId: number,
    denormalized = true,
  ): Promise<WithModels<Schedule>> {
    const { schedules } = this.states;
    const isOfClub = (held: Schedule) => held.context === context && held.contextId === contextId;
    const hashes = hashesOf(schedules.schedules.filter(isOfClub));
    const response = await this.api.loadSchedules({ context, contextId, hashes }, denormalized);
    return attachModels(response, (body) => {
      this.take(body, (held) => denormalized && isOfClub(held));
      return schedules.schedules.filter(isOfClub);
    });
  }

  /** An uncached draft with the club's default settings. Null if the club is not cached. */
  @time()
  generateNewSchedule(groupId: number): Schedule | null {
    const club = this.states.groups.getByGroupId(groupId);
    if (!club) return null;
    const format = Storage.sports.getSportById(club.sportId)?.formats[0];
    return new Schedule(this.states, {
      id: generateUUID(),
      meet_type: MeetType.Managed,
      status: ScheduleStatus.Active,
      allow_plus_one: true,
      context: ScheduleContext.Group,
      context_id: groupId,
      sport_format_id: format?.id,
      duration: format?.default_duration,
      num_players: format?.default_player_count,
      sport_level_gate_type: MeetSportLevelGateType.Guidance,
      sport_level_basis: MeetSportLevelBasis.SelfRating,
      privacy: SchedulePrivacy.Public,
      frequency_type: ScheduleFrequencyType.Weekly,
      frequency_unit: getMoment().isoWeekday(),
      fee_type: MeetFeeType.None,
      notifications: false,
      participants: [],
    });
  }

  /** Removes a deleted schedule from the cache, and unlinks its meets. */
  forget(id: string): void {
    this.states.schedules.remove((held) => held.id === id);
    runInAction(() => {
      for (const meet of this.states.meets.meets) if (meet.scheduleId === id) meet.scheduleId = null;
    });
  }

  private async loadBatch(ids: readonly string[]) {
    const { schedules } = this.states;
    const held = schedules.schedules.filter(({ id }) => ids.includes(id));
    const response = await this.api.loadSchedules({ ids, hashes: hashesOf(held) });
    if (response.isSuccess) this.take(response.body, ({ id }) => ids.includes(id));
    return response;
  }

  /** A requested schedule that is missing from the response is deleted or not accessible. */
  private take({ schedules, cached }: ScheduleListRecord, wasAsked: (held: Schedule) => boolean): void {
    const listed = new Set([...cached, ...schedules.map(({ id }) => id)]);
    runInAction(() => {
      this.states.schedules.remove((held) => wasAsked(held) && !listed.has(held.id));
      this.states.schedules.merge(schedules);
    });
  }
}
