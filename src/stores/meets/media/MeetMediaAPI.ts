import type { ListedMedia, MeetMediaRecord } from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../../base';

export class MeetMediaAPI extends BaseAPI {
  getMeetMedia(meetId: number) {
    return this.gateway.sendWithToken<{ media: ListedMedia<MeetMediaRecord>[] }>(
      'GET',
      path`/meets/${meetId}/media`,
    );
  }
  createMeetMedia(meetId: number, media_id: string) {
    return this.gateway.sendWithToken('POST', path`/meets/${meetId}/media`, { media_id });
  }
  deleteMeetMedia(meetId: number, mediaId: string) {
    return this.gateway.sendWithToken('DELETE', path`/meets/${meetId}/media/${mediaId}`);
  }
}
