/*
 * Sends the requests that create, rename and delete a chat, and hands the gateway's response back
 * unexamined, so callers must check for failure.
 */
import type { ChannelRecord, ChannelType } from 'contract';
import { path } from '~/common/http';
import { BaseAPI, type Wire } from '../../base';

export class ChannelAPI extends BaseAPI {
  createChannel(
    id: string,
    name: string | null,
    type: ChannelType,
    reference_id: number | null,
    users: Wire[],
  ) {
    // The response may carry another id than this one, so callers must adopt the record's.
    return this.gateway.sendWithToken<ChannelRecord>('POST', '/channels', {
      id,
      name,
      type,
      reference_id,
      users,
    });
  }
  updateChannel(id: string, name: string | null) {
    return this.gateway.sendWithToken('PUT', path`/channels/${id}`, { name });
  }
  deleteChannel(id: string) {
    return this.gateway.sendWithToken('DELETE', path`/channels/${id}`);
  }
}
