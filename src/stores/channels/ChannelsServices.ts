import {
  type ChannelRecord,
  ChannelType,
  ChannelUserNotifications,
  ChannelUserRole,
  chatRoute,
  type MentionSuggestionRecord,
  MOST_IDS,
} from 'contract';
import { runInAction } from 'mobx';
import { type APIResponse, notFound, nothingToSend } from '~/common/http';
import { getCurrentTimestamp } from '~/common/time';
import { asyncTime, time } from '~/common/timings';
import { generateUUID } from '~/common/utilities';
import { attachModel, attachModels, BaseService, type Wire, type WithModel, type WithModels } from '../base';
import { type Channel, ChannelModelState } from './channel/Channel';
import { ChannelServices, isOver } from './channel/ChannelServices';
import { ChannelsAPI } from './ChannelsAPI';
import { GifServices } from './GifServices';
import { ChannelMessagingServices } from './messaging/ChannelMessagingServices';
import { ChannelUserServices } from './user/ChannelUserServices';

/** Loads chats and tracks which are unread. */
export class ChannelsServices extends BaseService {
  readonly api = new ChannelsAPI();
  readonly channel = new ChannelServices(this.services, this.states);
  readonly user = new ChannelUserServices(this.services, this.states);
  readonly messaging = new ChannelMessagingServices(this.services, this.states);
  readonly gifs = new GifServices(this.services, this.states);
  syncingUnread = false;
  /** Chats that were read while the unread request was in flight. */
  readonly readMeanwhile = new Set<string>();

  override async init(): Promise<void> {
    await this.messaging.init();
  }

  private get state() {
    return this.states.channels;
  }

  /** In the server's order. */
  @asyncTime()
  async loadChannels(
    types: readonly ChannelType[] | null,
    unread = false,
    archived = false,
    skip = 0,
    limit = 10,
  ): Promise<WithModels<Channel>> {
    return this.take(await this.api.loadChannelsByType(types, unread, archived, skip, limit));
  }

  @asyncTime()
  async loadChannelById(id: string): Promise<WithModel<Channel>> {
    const response = this.takeOne(await this.api.loadChannelById(id));
    const held = this.state.channels.get(id);
    const isGone = !response.isSuccess && isOver(response);
    if (isGone && held && held.state !== ChannelModelState.NEW) await this.unloadChannelsByIds([id]);
    return response;
  }

  @asyncTime()
  async loadChannelByMeetIds(meetIds: readonly number[], loadDependencies = true) {
    return this.loadByReference(ChannelType.Meet, meetIds, loadDependencies);
  }

  @asyncTime()
  async loadChannelByGroupIds(groupIds: readonly number[], loadDependencies = true) {
    return this.loadByReference(ChannelType.Group, groupIds, loadDependencies);
  }

  private async loadByReference(
    type: ChannelType,
    ids: readonly number[],
    loadDependencies: boolean,
  ): Promise<WithModels<Channel>> {
    if (!ids?.length) return attachModels(nothingToSend(), () => []);
    const some = ids.slice(0, MOST_IDS);
    const response = this.take(await this.api.loadChannelByReferenceIds(type, some), loadDependencies);
    if (!response.isSuccess || some.length === ids.length) return response;
    const rest = await this.loadByReference(type, ids.slice(MOST_IDS), loadDependencies);
    return Object.assign(rest, { models: [...(response.models ?? []), ...(rest.models ?? [])] });
  }

  /** The club's chat with the staff. */
  @asyncTime()
  async loadSupportChannelByGroupId(groupId: number, loadDependencies = true): Promise<WithModel<Channel>> {
    if (!groupId) return notFound();
    const response = await this.api.loadChannelByReferenceIds(ChannelType.GroupBDSupport, [groupId]);
    return this.takeOne(response, loadDependencies);
  }

  /** The user's product feedback chat with the staff. It has a different type while a reply is due. */
  @asyncTime()
  async loadFeedbackChannelByUserId(userId: number, loadDependencies = true): Promise<WithModel<Channel>> {
    if (!userId) return notFound();
    for (const type of [ChannelType.CustomerFeedback, ChannelType.CustomerActiveFeedback]) {
      const found = this.takeOne(await this.api.loadChannelByReferenceIds(type, [userId]), loadDependencies);
      if (!found.isSuccess || found.model) return found;
    }
    return notFound();
  }

  @asyncTime()
  async loadCompetitionTeamChannel(competitionId: string, teamId: string, loadDependencies = true) {
    return this.takeOne(await this.api.loadCompetitionTeamChannel(competitionId, teamId), loadDependencies);
  }

  @asyncTime()
  async loadCompetitionStaffChannel(competitionId: string, loadDependencies = true) {
    return this.takeOne(await this.api.loadCompetitionStaffChannel(competitionId), loadDependencies);
  }

  @asyncTime()
  async loadCompetitionCaptainChannel(competitionId: string, loadDependencies = true) {
    return this.takeOne(await this.api.loadCompetitionCaptainChannel(competitionId), loadDependencies);
  }

  @asyncTime()
  async loadCompetitionGeneralChannel(competitionId: string, loadDependencies = true) {
    return this.takeOne(await this.api.loadCompetitionGeneralChannel(competitionId), loadDependencies);
  }

  /** The chat of exactly these people, the user included; no `model` while there is none. */
  @asyncTime()
  async getChannelByParticipants(userIds: readonly number[]): Promise<WithModel<Channel>> {
    return this.takeOne(await this.api.loadChannelByParticipants(ChannelType.None, userIds));
  }

  private take(
    response: APIResponse<ChannelRecord | ChannelRecord[]>,
    loadDependencies = true,
  ): WithModels<Channel> {
    return attachModels(response, (body) => this.handleLoadedChannels([body].flat(), loadDependencies));
  }

  private takeOne(
    response: APIResponse<ChannelRecord | ChannelRecord[]>,
    loadDependencies = true,
  ): WithModel<Channel> {
    return attachModel(response, (body) => this.handleLoadedChannels([body].flat(), loadDependencies)[0]);
  }

  @time()
  handleLoadedChannels(records: readonly Wire[], loadDependencies = true): Channel[] {
    const channels = runInAction(() => {
      const merged = this.state.merge(records);
      for (const channel of merged) channel.state = ChannelModelState.LOADED;
      return merged;
    });
    if (loadDependencies) this.loadChannelDependencies(channels);
    return channels;
  }

  /** Loads the meets, clubs and players that the chats are named after. */
  loadChannelDependencies(channels: readonly Channel[]): void {
    const { groups, meets } = this.states;
    const idsOf = (...types: ChannelType[]) =>
      channels.filter(({ type }) => types.includes(type)).map(({ referenceId }) => Number(referenceId));
    const meetIds = idsOf(ChannelType.Meet).filter((id) => !meets.getByMeetId(id));
    const groupIds = idsOf(ChannelType.Group).filter((id) => !groups.getByGroupId(id));
    const userIds = [
      ...idsOf(ChannelType.CustomerFeedback, ChannelType.CustomerActiveFeedback),
      ...channels.filter(({ type }) => type === ChannelType.None).flatMap(({ directIds }) => directIds),
    ];
    if (userIds.length) this.services.players.getPlayersByUserIds([...new Set(userIds)]);
    if (meetIds.length) void this.services.meets.loadMeetsByIds(meetIds);
    if (groupIds.length) void this.services.groups.loadGroupsByIds(groupIds);
  }

  /**
   * A local chat, created on the server with its first message. Reuses an earlier one with its unsent
   * messages.
   */
  @time()
  generateTempChannel(userIds: readonly number[]): Channel {
    const reference_id = userIds.join();
    const held = this.state.findChannelByReference(ChannelType.None, reference_id);
    if (held?.state === ChannelModelState.NEW) return held;
    const users = userIds.map((user_id) => ({
      user_id,
      role: user_id === this.states.user.userId ? ChannelUserRole.Admin : ChannelUserRole.Regular,
      notifications: ChannelUserNotifications.All,
    }));
    return this.state.getChannelById(generateUUID(), {
      state: ChannelModelState.NEW,
      created_at: getCurrentTimestamp(),
      type: ChannelType.None,
      user: users.find(({ user_id }) => user_id === this.states.user.userId),
      users,
      reference_id,
    });
  }

  @asyncTime()
  async updateChannelName(channelId: string, name: string): Promise<APIResponse> {
    const channel = this.state.getChannelById(channelId);
    if (channel.state === ChannelModelState.NEW) {
      runInAction(() => (channel.name = name));
      return nothingToSend();
    }
    const response = await this.channel.api.updateChannel(channelId, name);
    if (response.isSuccess) void this.loadChannelById(channelId);
    return this.showFailure(response);
  }

  /**
   * After a lost connection, chats with missed messages raise the badge, as the live messages would have. Otherwise it
   * is updated only when nothing is unread, because viewing the inbox clears it.
   */
  @asyncTime()
  async syncUnread(isReconnected = false): Promise<void> {
    if (this.syncingUnread) return;
    this.syncingUnread = true;
    this.readMeanwhile.clear();
    const { isSuccess, body } = await this.api.getUnreadCount();
    if (isSuccess && body) await Promise.all(body.channel_ids.map((id) => this.reconcile(id)));
    this.syncingUnread = false;
    if (!isSuccess || !body) return;
    const unread = body.channel_ids.filter((id) => !this.readMeanwhile.has(id));
    const hasNews = unread.some((id) => !this.state.unread.includes(id));
    if (!unread.length || (isReconnected && hasNews)) this.state.setUnread(unread);
    else runInAction(() => (this.state.unread = unread));
    void this.state.offlineSave();
  }

  /**
   * For a chat that is unread on the server but read here: either this device has missed a message, or the read position
   * has not reached the server.
   */
  private async reconcile(id: string): Promise<void> {
    const channel = this.state.channels.get(id);
    if (!channel?.user || channel.hasUnread) return;
    await this.loadChannelById(id);
    if (!channel.hasUnread) await this.user.updateChannelLastSeen(id);
  }

  @asyncTime()
  async markAllRead(): Promise<APIResponse> {
    const { badges } = this.states.user;
    runInAction(() => {
      for (const id of this.state.unread) {
        const channel = this.state.channels.get(id);
        if (channel?.hasUnread) channel.user!.lastSeen = channel.lastHighlightAt;
      }
      this.state.setUnread([]);
    });
    const response = this.showFailure(await this.api.markAllRead());
    // Restore the unread state from the server.
    if (!response.isSuccess) await this.syncUnread();
    void this.state.offlineSave();
    void badges.offlineSave();
    return response;
  }

  /** The route of the page that shows the chat, or null if the chat is not found. */
  async getChannelUrl(channelId: string): Promise<string | null> {
    if (!this.state.channels.has(channelId)) await this.loadChannelById(channelId);
    const channel = this.state.channels.get(channelId);
    return channel ? chatRoute(channel.id, channel.type, channel.referenceId) : null;
  }

  /** Opens a chat on the page it belongs to. */
  async navigate(channelId: string, from = this.states.navigation.top): Promise<void> {
    const url = await this.getChannelUrl(channelId);
    if (url) await this.services.navigation.postFrom(from, url);
  }

  /** Removes the chats from the cache and closes their pages. */
  async unloadChannelsByIds(ids: readonly (string | null | undefined)[]): Promise<void> {
    const known = ids.filter((id) => id != null && id !== '') as string[];
    if (!known.length) return;
    await Promise.all(known.map((id) => this.services.navigation.popByUrlFragment(id)));
    this.state.deleteMany(known);
  }

  async getMentionSuggestions(
    channelId: string,
    keyword: string,
  ): Promise<WithModels<MentionSuggestionRecord>> {
    const response = await this.api.getMentionSuggestions(channelId, keyword);
    return attachModels(response, (body) => body);
  }
}
