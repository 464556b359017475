import type { Id } from '../../contract/index.ts';
import { publish } from '../core/live/publish.ts';
import { membersOf } from '../groups/index.ts';
import type { Schedule } from './stored.ts';

export function publishSchedule(type: 'load_schedule' | 'delete_schedule', schedule: Schedule): void {
  const users: Id[] = membersOf(schedule.context_id);
  publish(type, { schedule_id: schedule.id }, { users });
}
