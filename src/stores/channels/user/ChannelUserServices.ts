import type { ChannelUserNotifications, ChannelUserRole } from 'contract';
import { runInAction } from 'mobx';
import { type APIResponse, notFound, nothingToSend } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { Throttler } from '~/common/utilities';
import { attachModels, BaseService, type WithModels } from '../../base';
import { ChannelModelState } from '../channel/Channel';
import { isOver } from '../channel/ChannelServices';
import type { ChannelUser } from './ChannelUser';
import { ChannelUserAPI } from './ChannelUserAPI';

/** In a busy chat, the read position is sent at most once per this many milliseconds. */
const SEEN_INTERVAL = 3000;

/** A chat's members, and the user's own settings for it. */
export class ChannelUserServices extends BaseService {
  readonly api = new ChannelUserAPI();
  private readonly seenReports = new Map<string, Throttler>();

  private get userId(): number {
    return this.states.user.userId ?? 0;
  }

  private held(channelId: string) {
    return this.states.channels.find(channelId);
  }

  @asyncTime()
  async loadChannelUsers(channelId: string): Promise<WithModels<ChannelUser>> {
    const response = await this.api.loadChannelUsers(channelId);
    return attachModels(response, ({ users }) => {
      const channel = this.states.channels.getChannelById(channelId);
      runInAction(() => channel.mergeUsersJson(users));
      return [...channel.users];
    });
  }

  /** Does not update the cache: the server publishes a live update to all members. */
  @asyncTime()
  async addChannelUser(channelId: string, userId: number, role: ChannelUserRole): Promise<APIResponse> {
    return this.showFailure(await this.api.upsertChannelUser(channelId, userId, role));
  }

  @asyncTime()
  async changeChannelUserRole(
    channelId: string,
    userId: number,
    role: ChannelUserRole,
  ): Promise<APIResponse> {
    const send = () => this.api.upsertChannelUser(channelId, userId, role);
    const channel = this.held(channelId);
    const own = userId === this.userId ? channel?.user : undefined;
    const member = channel?.users.find((other) => other.userId === userId) ?? own;
    return member ? this.optimistic(member, { role }, send) : this.showFailure(await send());
  }

  /** Marks the cached messages of the chat as read. */
  @asyncTime()
  async updateChannelLastSeen(channelId: string): Promise<APIResponse> {
    return this.markRead(channelId) ? this.reportSeen(channelId) : notFound();
  }

  /** For messages that arrive in an open chat: marks them read immediately, and throttles the requests. */
  markReadLive(channelId: string): void {
    if (!this.markRead(channelId)) return;
    if (!this.seenReports.has(channelId))
      this.seenReports.set(channelId, new Throttler(() => this.reportSeen(channelId), SEEN_INTERVAL));
    this.seenReports.get(channelId)!.call();
  }

  /**
   * Sends the throttled request of `markReadLive` now. Call before syncing unread chats or suspending the
   * app.
   */
  flushSeen(channelId: string): void {
    this.seenReports.get(channelId)?.flush();
  }

  private markRead(channelId: string): boolean {
    const { channels } = this.states;
    const channel = this.held(channelId);
    const own = channel?.user;
    if (!own) return false;
    runInAction(() => {
      if (channels.unread.includes(channel.id))
        channels.setUnread(channels.unread.filter((id) => id !== channel.id));
      // Uses server timestamps only, because the device's clock may be behind or ahead.
      own.lastSeen = Math.max(own.lastSeen, channel.lastHighlightAt, channel.knownUntil);
    });
    this.services.channels.readMeanwhile.add(channel.id);
    if (channels.persistChannelIds.includes(channel.id)) void channels.offlineSave();
    return true;
  }

  private async reportSeen(channelId: string): Promise<APIResponse> {
    const channel = this.held(channelId);
    if (!channel?.user) return notFound();
    return this.api.updateChannelUserLastSeen(channel.id, this.userId, channel.user.lastSeen);
  }

  async updateChannelUserNotifications(
    channelId: string,
    notifications: ChannelUserNotifications,
  ): Promise<APIResponse> {
    return this.changeOwn(channelId, { notifications }, () =>
      this.api.updateChannelUserNotifications(channelId, this.userId, notifications),
    );
  }

  async updateChannelUserArchived(channelId: string, isArchived: boolean): Promise<APIResponse> {
    return this.changeOwn(channelId, { isArchived }, () =>
      this.api.updateChannelUserArchival(channelId, this.userId, isArchived),
    );
  }

  private async changeOwn(
    channelId: string,
    values: Partial<ChannelUser>,
    send: () => Promise<APIResponse>,
  ): Promise<APIResponse> {
    const { state, user: own } = this.held(channelId) ?? {};
    if (!own) return this.showNotFound();
    if (state !== ChannelModelState.NEW) return this.optimistic(own, values, send);
    // The server does not know the chat before its first message.
    runInAction(() => Object.assign(own, values));
    void this.states.channels.offlineSave();
    return nothingToSend();
  }

  /** Removes a member, or leaves the chat. */
  @asyncTime()
  async deleteChannelUser(channelId: string, userId: number): Promise<APIResponse> {
    const channel = this.held(channelId);
    if (!channel) return this.showNotFound();
    const response = await this.api.deleteChannelUser(channelId, userId);
    if (userId === this.userId && isOver(response)) {
      void this.services.channels.unloadChannelsByIds([channelId]);
      return response;
    }
    if (response.isSuccess)
      runInAction(() => (channel.users = channel.users.filter((member) => member.userId !== userId)));
    return this.showFailure(response);
  }
}
