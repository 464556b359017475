import type { ScheduleContext, ScheduleListRecord } from 'contract';
import { BaseAPI } from '../base';

export interface SchedulesQuery {
  context?: ScheduleContext;
  contextId?: number;
  ids?: readonly string[];
  /** The hashes of cached schedules. Unchanged ones are omitted from the response. */
  hashes: readonly string[];
}

export class SchedulesAPI extends BaseAPI {
  /** A read sent as POST, because the lists may be too long for a URL. */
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
