import type { SearchReferenceType, SearchResultRecord } from 'contract';
import { asyncTime } from '~/common/timings';
import { BaseAPI, BaseService, type WithModels } from '../base';
import { SearchResult } from './SearchResult';

class SearchAPI extends BaseAPI {
  search(q: string, cid?: number | null, type?: SearchReferenceType | null) {
    return this.gateway.sendWithToken<SearchResultRecord[]>('GET', '/search', { q, type, cid });
  }
}

/** Searches players, clubs, activities, coaches and communities by name. */
export class SearchServices extends BaseService {
  readonly api = new SearchAPI();

  /** Searches all types, or only `type`. Results from the given community come first. */
  @asyncTime()
  search(
    query: string,
    type?: SearchReferenceType | null,
    communityId?: number | null,
  ): Promise<WithModels<SearchResult>> {
    return this.withModels(SearchResult, this.api.search(query, communityId, type));
  }
}
