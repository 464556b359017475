import type { ScheduleContext, ScheduleListRecord } from 'contract';
import { BaseAPI } from '../base';

export interface SchedulesQuery {
  context?: ScheduleContext;
  contextId?: number;
  ids?: readonly string[];
  /** Of the schedules that the device holds: current ones are left out of the answer. */
  hashes: readonly string[];
}

export class SchedulesAPI extends BaseAPI {
  /** A question with a body, since the lists may outgrow an address. */
  loadSchedules({ context, contextId, ids, hashes }: SchedulesQuery, denormalized = true) {
    return this.gateway.sendWithToken<ScheduleListRecord>('POST', '/schedules/post_workaround', {
      context,
      context_id: contextId,
      ids,
      hashes,
      denormalized,
    });
  }
}
