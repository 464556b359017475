import { BaseService } from '../base';

export class ChannelsServices extends BaseService {
  async syncUnread(): Promise<void> {}

  /** Opens a chat on the page it belongs to. */
  async navigate(_channelId: string): Promise<void> {}
}
