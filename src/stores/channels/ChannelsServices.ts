import { BaseService } from '../base';

export class ChannelsServices extends BaseService {
  async syncUnread(): Promise<void> {}

  /** Opens a chat on the page it belongs to. */
  async navigate(_channelId: string): Promise<void> {}

  async loadChannelByMeetIds(_meetIds: readonly number[], _loadDependencies = true): Promise<void> {}

  async loadChannelByGroupIds(_groupIds: readonly number[]): Promise<void> {}

  /** Forgets the channels and closes their pages. */
  async unloadChannelsByIds(_ids: readonly string[]): Promise<void> {}
}
