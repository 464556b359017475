import type { APIResponse } from '~/common/http';
import type { NoticeData } from '~/common/device';
import { asyncTime } from '~/common/timings';
import { BaseService } from '../base';
import { ChannelModelState } from '../channels/channel/Channel';

/** Runs the background task of a push, whether or not the notification is shown. */
export class NotificationTasksServices extends BaseService {
  @asyncTime()
  async handle(data: NoticeData): Promise<void> {
    if (data.task === 'sync_unread') await this.syncUnread();
    else if (data.task === 'load_channel' && !this.isLive(data)) await this.loadChannel(data);
  }

  /** A loaded chat is kept current by live updates, which deliver the same message as the push. */
  private isLive({ channel_id }: NoticeData): boolean {
    const { app, channels } = this.states;
    const channel = channels.channels.get(String(channel_id));
    return (
      app.appState === 'active' &&
      app.mqttStatus === 'connected' &&
      channel?.state === ChannelModelState.LOADED
    );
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
