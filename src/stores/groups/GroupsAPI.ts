import {
  type ClubRecord,
  DenormalizedGroupScope,
  FULL_DENORMALIZED_GROUP_SCOPE,
  type GoneRecord,
  type GroupType,
  type GroupUserStatus,
} from 'contract';
import { path } from '~/common/http';
import { BaseAPI, listed } from '../base';

export type GroupScopes = readonly DenormalizedGroupScope[];

export interface GroupsFilter {
  communityIds?: readonly number[];
  sportIds?: readonly number[];
  type?: GroupType;
  /** A part of the name, or a code. */
  keyword?: string;
  skip?: number;
  limit?: number;
  scopes?: GroupScopes;
}

/** Always requests the hash, because a cached club is updated only when its hash changes. */
const withHash = (scopes: GroupScopes) => [...new Set([...scopes, DenormalizedGroupScope.Hash])].join();

/** The endpoints that list clubs. */
export class GroupsAPI extends BaseAPI {
  loadGroupsByFilter({ communityIds, sportIds, type, skip, limit, keyword, scopes = [] }: GroupsFilter) {
    return this.gateway.sendWithToken<{ groups: ClubRecord[] }>('GET', '/groups', {
      community_ids: listed(communityIds),
      sport_ids: listed(sportIds),
      type,
      skip,
      limit,
      keyword: keyword || undefined,
      scopes: scopes.join(),
    });
  }
  loadGroupsByUser(
    user_id: number,
    hashes: readonly string[],
    scopes: GroupScopes = FULL_DENORMALIZED_GROUP_SCOPE,
  ) {
    const query = { user_id, hashes: listed(hashes), scopes: withHash(scopes) };
    return this.gateway.sendWithToken<{ groups: (ClubRecord | GoneRecord)[] }>('GET', '/groups', query);
  }
  loadGroupsByIds(ids: readonly number[], scopes: GroupScopes = FULL_DENORMALIZED_GROUP_SCOPE) {
    return this.gateway.sendWithToken<{ groups: ClubRecord[] }>('GET', '/groups/by-ids', {
      ids: ids.join(),
      scopes: withHash(scopes),
    });
  }
  getByRefCode(refCode: string) {
    return this.gateway.sendWithToken<ClubRecord>(
      'GET',
      path`/groups/by-code/${refCode}`,
      {},
      { passStatuses: [404] },
    );
  }
  getGroupUserStatus(group_ids: readonly number[], user_id: number) {
    return this.gateway.sendWithToken<{ group_id: number; status: GroupUserStatus }[]>(
      'GET',
      '/groups/user-status',
      { group_ids, user_id },
    );
  }
}
