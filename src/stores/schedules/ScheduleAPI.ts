/*
 * Sends the requests for schedules, their participants and their meets through the gateway.
 * Creating a schedule sends all that requestOf yields, whereas an update sends only what changesOf
 * finds to differ. Participants are narrowed down further by peopleRequest, so that an edit does
 * not undo someone else's.
 */
import type {
  AnyScheduleMeetRecord,
  SavedScheduleRecord,
  ScheduleParticipantType,
  ScheduleRecord,
  ScheduleStatus,
} from 'contract';
import { path } from '~/common/http';
import { BaseAPI, changesOf, listChanges, type Wire } from '../base';
import { DEPENDENT_SETTINGS } from '../meets/meetRequest';
import type { Schedule } from './Schedule';

export interface ScheduleMeetsQuery {
  minStartDateTime?: number | null;
  maxStartDateTime?: number | null;
  /** -1 for descending order. */
  sortDir?: 1 | -1;
  skip?: number;
  limit?: number;
  groupAccessToken?: string;
}

export class ScheduleAPI extends BaseAPI {
  loadScheduleMeets(id: string, query: ScheduleMeetsQuery) {
    return this.gateway.sendWithToken<AnyScheduleMeetRecord[]>('GET', path`/schedules/${id}/meets`, {
      min_start_datetime: query.minStartDateTime,
      max_start_datetime: query.maxStartDateTime,
      sort_dir: query.sortDir,
      skip: query.skip,
      limit: query.limit,
      group_access_token: query.groupAccessToken,
    });
  }
  createSchedule(schedule: Schedule, requestId?: string) {
    const request = requestOf(schedule);
    return this.gateway.sendWithToken<ScheduleRecord>('POST', '/schedules', request, { requestId });
  }
  /**
   * The flag is a local field of the schedule and not one of its changes, so it is added to the
   * request separately, even when false. A caller can override it.
   */
  updateSchedule(schedule: Schedule, update_existing_meets = schedule.updateExistingMeets) {
    const changes = changesOf(schedule, requestOf, DEPENDENT_SETTINGS);
    // The order of the spreads matters: peopleRequest comes after the changes, so its shorter
    // participants list replaces the full one. If the participants did not change, or it returns
    // null, the spread adds nothing.
    return this.gateway.sendWithToken<SavedScheduleRecord>('PUT', path`/schedules/${schedule.id}`, {
      ...changes,
      ...(changes.participants && peopleRequest(schedule)),
      update_existing_meets,
    });
  }
  changeScheduleStatus(id: string, status: ScheduleStatus) {
    return this.gateway.sendWithToken('PUT', path`/schedules/${id}/status`, { status });
  }
  createScheduledMeet(id: string, start_datetime: number) {
    return this.gateway.sendWithToken<{ meet: AnyScheduleMeetRecord }>('POST', path`/schedules/${id}/meets`, {
      start_datetime,
    });
  }
  deleteSchedule(id: string) {
    return this.gateway.sendWithToken('DELETE', path`/schedules/${id}`);
  }
  deleteScheduleParticipant(id: string, type: ScheduleParticipantType, referenceId: number) {
    return this.gateway.sendWithToken('DELETE', path`/schedules/${id}/participants/${type}/${referenceId}`);
  }
}

/** Another admin may have changed the other people meanwhile. */
function peopleRequest(schedule: Schedule): Wire | null {
  // People are matched by reference_id. If one person was added and another removed, only those
  // two are sent, and the rest stay as the server has them.
  const people = listChanges(schedule, 'participants', 'reference_id');
  return people && { participants: people.changed, removed_participants: people.removed };
}

/**
 * Both creating and comparing go through here, so the two agree on the fields. Setting meet_ids to
 * undefined overrides the list from toJSON, which keeps the ids of meets already created out of
 * the request.
 */
function requestOf(schedule: Schedule): Wire {
  return { ...schedule.toJSON(), meet_ids: undefined, locationId: schedule.locationId };
}
