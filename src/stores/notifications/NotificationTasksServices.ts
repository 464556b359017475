import type { APIResponse } from '~/common/http';
import type { NoticeData } from '~/common/device';
import { asyncTime } from '~/common/timings';
import { BaseService } from '../base';

/** What a push asks the app to fetch, whether anybody sees the notice or not. */
export class NotificationTasksServices extends BaseService {
  @asyncTime()
  async handle(data: NoticeData): Promise<void> {
    if (data.task === 'load_channel') await this.loadChannel(data);
    else if (data.task === 'sync_unread') await this.syncUnread();
  }

  @asyncTime()
  async loadChannel({ channel_id }: NoticeData): Promise<APIResponse> {
    return this.services.channels.loadChannelById(String(channel_id));
  }

  @asyncTime()
  async syncUnread(): Promise<void> {
    return this.services.channels.syncUnread();
  }
}
