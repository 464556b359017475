/*
 * Turns live messages into cache changes. A load message queues the id for the next batch, and a
 * delete message forgets the schedule. Messages without an id are ignored.
 */
import { BaseMQTT, type MQTTMessage } from '../base';

export class SchedulesMQTT extends BaseMQTT {
  override async init(): Promise<void> {
    this.gateway.register('load_schedule', (message) => this.onLoadSchedule(message));
    this.gateway.register('delete_schedule', (message) => this.onDeleteSchedule(message));
  }

  private async onLoadSchedule({ payload }: MQTTMessage<'load_schedule'>): Promise<void> {
    if (payload.schedule_id) await this.services.schedules.loadSchedulesByIds([payload.schedule_id]);
  }

  private async onDeleteSchedule({ payload }: MQTTMessage<'delete_schedule'>): Promise<void> {
    if (!payload.schedule_id) return;
    // Pages close first, while their schedule is still cached.
    await this.services.navigation.closePagesOf(payload.schedule_id);
    this.services.schedules.forget(payload.schedule_id);
  }
}
