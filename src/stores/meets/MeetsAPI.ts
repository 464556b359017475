import {
  GetMeetsScopes,
  type GoneRecord,
  type MeetRecord,
  type MeetSummaryRecord,
  MOST_IDS,
  type Times,
} from 'contract';
import { path } from '~/common/http';
import { BaseAPI, listed } from '../base';

export interface MeetsQuery {
  communityIds?: readonly number[];
  sportIds?: readonly number[];
  minStartDateTime?: number;
  maxStartDateTime?: number;
  minEndDateTime?: number;
  maxEndDateTime?: number;
  /** Only meets that have spots left. */
  notFull?: boolean;
  times?: readonly Times[];
  /** In kilometres; 0 for no limit. */
  maxDistance?: number;
  latitude?: number | null;
  longitude?: number | null;
  /** Only the user's own meets. */
  filter?: 'related';
  scope?: GetMeetsScopes;
  hashes?: readonly string[];
  skip?: number;
  limit?: number;
}

/** Private and deleted meets are expected, so these statuses are not logged. */
const refusalExpected = { passStatuses: [403, 404] };

export class MeetsAPI extends BaseAPI {
  loadMeets(query: MeetsQuery) {
    return this.gateway.sendWithToken<{ meets: (MeetRecord | MeetSummaryRecord | GoneRecord)[] }>(
      'GET',
      '/meets',
      {
        community_ids: listed(query.communityIds),
        sport_ids: listed(query.sportIds),
        min_start_datetime: query.minStartDateTime,
        max_start_datetime: query.maxStartDateTime,
        min_end_datetime: query.minEndDateTime,
        max_end_datetime: query.maxEndDateTime,
        not_full: query.notFull ? 1 : undefined,
        times: listed(query.times),
        max_distance: query.maxDistance,
        latitude: query.latitude,
        longitude: query.longitude,
        filter: query.filter,
        scope: query.scope,
        hashes: listed(query.hashes?.slice(0, MOST_IDS)),
        skip: query.skip || undefined,
        limit: query.limit,
      },
    );
  }
  loadMeetsByIds(ids: readonly number[], hashes: readonly string[]) {
    const lists = { ids: ids.join(), denormalized: true, hashes: listed(hashes) };
    return this.gateway.sendWithToken<{ meets: (MeetRecord | GoneRecord)[] }>('GET', '/meets/by-ids', lists);
  }
  getMeetById(id: number, access_token?: string, hash?: string) {
    return this.gateway.sendWithToken<MeetRecord>(
      'GET',
      path`/meets/${id}`,
      { access_token, hash },
      refusalExpected,
    );
  }
  getMeetByRef(code: string, access_token?: string) {
    return this.gateway.sendWithToken<MeetRecord>(
      'GET',
      path`/meets/by-ref/${code}`,
      { access_token },
      refusalExpected,
    );
  }
  getMeetSummaryById(meet_id: number, access_token?: string) {
    return this.gateway.sendWithToken<{ meets: MeetSummaryRecord[] }>('GET', '/meets', {
      meet_id,
      access_token,
      scope: GetMeetsScopes.SUMMARY,
    });
  }
  getMeetSummaryByRef(reference_code: string) {
    return this.gateway.sendWithToken<{ meets: MeetSummaryRecord[] }>('GET', '/meets', {
      reference_code,
      scope: GetMeetsScopes.SUMMARY,
    });
  }
}
