import type { ChannelRecord, ChannelType, MentionSuggestionRecord } from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../base';

/** How many of the newest messages are loaded with each channel. */
const MESSAGES = 10;

export class ChannelsAPI extends BaseAPI {
  loadChannelsByType(
    types: readonly ChannelType[] | null,
    unread = false,
    archived = false,
    skip = 0,
    limit = 10,
  ) {
    return this.gateway.sendWithToken<ChannelRecord[]>('GET', '/channels', {
      types: types?.join(),
      unread: Number(unread),
      archived: Number(archived),
      skip,
      limit,
    });
  }
  loadChannelById(id: string, messages_limit = MESSAGES) {
    return this.gateway.sendWithToken<ChannelRecord>('GET', path`/channels/${id}`, { messages_limit });
  }
  loadChannelByParticipants(
    channel_type: ChannelType,
    userIds: readonly number[],
    messages_limit = MESSAGES,
  ) {
    const user_ids = userIds.toSorted((a, b) => a - b).join();
    const wish = { channel_type, user_ids, messages_limit };
    return this.gateway.sendWithToken<ChannelRecord>('GET', '/channels/by-participants', wish);
  }
  loadChannelByReferenceIds(type: ChannelType, ids: readonly (number | string)[], messages_limit = MESSAGES) {
    const wish = { type, ids: ids.join(), messages_limit };
    return this.gateway.sendWithToken<ChannelRecord[]>('GET', '/channels/by-reference', wish);
  }
  loadCompetitionTeamChannel(competitionId: string, teamId: string, messages_limit = MESSAGES) {
    return this.ofCompetition(path`/${competitionId}/teams/${teamId}`, messages_limit);
  }
  loadCompetitionStaffChannel(competitionId: string, messages_limit = MESSAGES) {
    return this.ofCompetition(path`/${competitionId}/staff`, messages_limit);
  }
  loadCompetitionCaptainChannel(competitionId: string, messages_limit = MESSAGES) {
    return this.ofCompetition(path`/${competitionId}/captains`, messages_limit);
  }
  loadCompetitionGeneralChannel(competitionId: string, messages_limit = MESSAGES) {
    return this.ofCompetition(path`/${competitionId}/general`, messages_limit);
  }
  private ofCompetition(which: string, messages_limit: number) {
    const address = `/channels/by-competition${which}`;
    return this.gateway.sendWithToken<ChannelRecord>('GET', address, { messages_limit });
  }
  /** Returns the ids of the channels with unread messages. */
  getUnreadCount() {
    return this.gateway.sendWithToken<{ channel_ids: string[] }>('GET', '/channels/unread');
  }
  markAllRead() {
    return this.gateway.sendWithToken('POST', '/channels/mark_read', {});
  }
  getMentionSuggestions(channelId: string, keyword: string) {
    return this.gateway.sendWithToken<MentionSuggestionRecord[]>(
      'GET',
      path`/channels/${channelId}/mention-suggestions`,
      { keyword },
    );
  }
}
