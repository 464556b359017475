/*
 * Carries out changes to a whole chat and brings the local cache in line with the server's answer.
 * A chat in state NEW is created and then settled under the id from the response; in other states
 * just its name is sent. Deletion leaves the cache alone until the server has answered.
 */
import type { ChannelRecord } from 'contract';
import { ChannelUserRole } from 'contract';
import { type APIResponse, notFound } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { BaseService } from '../../base';
import { announce } from '../events';
import { type Channel, ChannelModelState } from './Channel';
import { ChannelAPI } from './ChannelAPI';

/** A 403 or 404 counts as success: the chat is gone, or the user is no longer a member. */
export const isOver = ({ isSuccess, status }: APIResponse): boolean =>
  isSuccess || status === 403 || status === 404;

/** Creates, renames and deletes chats. */
export class ChannelServices extends BaseService {
  readonly api = new ChannelAPI();

  /** Creates a local chat on the server, or saves the name of an existing one. */
  @asyncTime()
  async upsertChannel(channelId: string): Promise<APIResponse> {
    const channel = this.states.channels.find(channelId);
    if (!channel) return notFound();
    if (channel.state !== ChannelModelState.NEW) return this.api.updateChannel(channel.id, channel.name);
    const { id, name, type, referenceId, users } = channel;
    const members = users.map((user) => user.toJSON());
    // A list of several ids such as "12,15" becomes NaN and is sent as null, while a single "12"
    // is sent as 12.
    const response = await this.api.createChannel(id, name, type, Number(referenceId) || null, members);
    if (response.isSuccess && response.body) this.onCreated(channel, response.body);
    return response;
  }

  private onCreated(channel: Channel, record: ChannelRecord): void {
    // Must come first: it merges the record's messages into the chat, so that the lookup below can
    // find the model to announce.
    this.states.channels.settle(channel, record);
    const [newest] = record.messages ?? [];
    const message = newest && channel.messagesMap.get(newest.message_id);
    if (message) void announce(this.states.app.bus, channel, 'message', message);
  }

  @asyncTime()
  async deleteChannel(channelId: string): Promise<APIResponse> {
    const channel = this.states.channels.find(channelId);
    // A chat that isn't cached and a user who isn't an admin end here alike, without a request.
    if (channel?.user?.role !== ChannelUserRole.Admin) return this.showNotFound();
    const response = await this.api.deleteChannel(channelId);
    if (!isOver(response)) return this.showFailure(response);
    void this.services.channels.unloadChannelsByIds([channelId]);
    return response;
  }
}
