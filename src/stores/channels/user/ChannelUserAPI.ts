import type { ChannelUserNotifications, ChannelUserRecord, ChannelUserRole } from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../../base';

export class ChannelUserAPI extends BaseAPI {
  loadChannelUsers(channelId: string) {
    return this.gateway.sendWithToken<{ users: ChannelUserRecord[] }>(
      'GET',
      path`/channels/${channelId}/users`,
    );
  }
  /** Adds a member, or changes a member's role. */
  upsertChannelUser(channelId: string, userId: number, role: ChannelUserRole) {
    return this.gateway.sendWithToken('POST', path`/channels/${channelId}/users/${userId}`, { role });
  }
  updateChannelUserLastSeen(channelId: string, userId: number, last_seen: number) {
    return this.gateway.sendWithToken('PUT', path`/channels/${channelId}/users/${userId}/seen`, {
      last_seen,
    });
  }
  updateChannelUserNotifications(channelId: string, userId: number, notifications: ChannelUserNotifications) {
    return this.gateway.sendWithToken('PUT', path`/channels/${channelId}/users/${userId}/notifications`, {
      notifications,
    });
  }
  updateChannelUserArchival(channelId: string, userId: number, is_archived: boolean) {
    return this.gateway.sendWithToken('PUT', path`/channels/${channelId}/users/${userId}/archival`, {
      is_archived,
    });
  }
  deleteChannelUser(channelId: string, userId: number) {
    return this.gateway.sendWithToken('DELETE', path`/channels/${channelId}/users/${userId}`);
  }
}
