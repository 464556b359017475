import type { SearchReferenceType, SearchResultRecord } from 'contract';
import type { APIResponse } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { BaseAPI, BaseService } from '../base';
import { SearchResult } from './SearchResult';

class SearchAPI extends BaseAPI {
  search(q: string, cid?: number | null, type?: SearchReferenceType | null) {
    return this.gateway.sendWithToken('GET', '/search', { q, type, cid });
  }
}

/** Finds people, clubs, activities, coaches and communities by what they are called. */
export class SearchServices extends BaseService {
  readonly api = new SearchAPI();

  /** Of all kinds, or of one; the community's own come first. Without `models` nothing could be found out. */
  @asyncTime()
  async search(
    query: string,
    type?: SearchReferenceType | null,
    communityId?: number | null,
  ): Promise<APIResponse & { models?: SearchResult[] }> {
    const response = await this.api.search(query, communityId, type);
    if (!response.isSuccess) return response;
    const records: SearchResultRecord[] = response.body ?? [];
    return Object.assign(response, {
      models: records.map((record) => new SearchResult(this.states, record)),
    });
  }
}
