/*
 * Builds the requests for one club and hands back the gateway's response untouched, so callers
 * deal with statuses and bodies themselves. Two mappers translate a club model to the snake_case
 * names of the wire: one serves drafts, on creation and on a repeated attempt, the other the
 * settings of an existing club. Both derive auto-approval from the visibility as well as from the
 * club's own flag. Statuses that belong to normal use are listed per request in its options.
 */
import {
  type AccessLinkRecord,
  type ClubActivityRecord,
  type ClubRankingEntry,
  type ClubRecord,
  type ClubStatisticRecord,
  type ClubTagRecord,
  FULL_DENORMALIZED_GROUP_SCOPE,
  type GET_ACTIVITIES_BY_GROUP_TYPES,
  type GroupStatisticsDimensions,
  type GroupStatisticsTimeframe,
  GroupVisibility,
  type MeetType,
} from 'contract';
import { path } from '~/common/http';
import { BaseAPI, changesOf, listed } from '../base';
import type { Group } from './Group';
import type { GroupScopes } from './GroupsAPI';

/**
 * Every field is optional, and an absent one goes to the gateway as undefined. The names differ
 * from those of the wire, and getActivitiesByGroupId translates them.
 */
export interface ClubActivitiesQuery {
  minStart?: number;
  maxStart?: number;
  types?: readonly GET_ACTIVITIES_BY_GROUP_TYPES[];
  meetTypes?: readonly MeetType[];
  skip?: number;
  limit?: number;
  accessToken?: string;
}

/** Private and deleted clubs are expected, so these statuses are not logged. */
const refusalExpected = { passStatuses: [403, 404] };
/** A 409 is expected when the chosen slug is taken. */
const takenExpected = { passStatuses: [409] };

/** A private club always requires approval, regardless of its auto-approval setting. */
const approvesItself = ({ visibility, enableAutoApproval }: Group) =>
  visibility === GroupVisibility.Public && enableAutoApproval;

/**
 * Has the slug, gate type and meet permission, which newClub lacks, but not the club type. A
 * private club with enableAutoApproval set to true is sent with enable_auto_approval false, while
 * the model keeps its true.
 */
const settingsOf = (club: Group) => ({
  name: club.name,
  description: club.description,
  community_id: club.communityId,
  slug: club.slug,
  sport_id: club.sportId,
  sport_level_id: club.sportLevelId,
  visibility: club.visibility,
  gate_type: club.gateType,
  create_meet_permission: club.createMeetPermission,
  enable_forum: club.enableForum,
  enable_chat: club.enableChat,
  enable_auto_approval: approvesItself(club),
});

/**
 * Shared by createGroup and saveDraft, so a field added here is sent both on the first attempt and
 * on a later one.
 */
const newClub = (draft: Group) => ({
  name: draft.name,
  type: draft.type,
  community_id: draft.communityId,
  sport_id: draft.sportId,
  sport_level_id: draft.sportLevelId,
  visibility: draft.visibility,
  enable_forum: draft.enableForum,
  enable_chat: draft.enableChat,
  enable_auto_approval: approvesItself(draft),
});

/** The endpoints for a single club. */
export class GroupAPI extends BaseAPI {
  /**
   * The scopes travel as one comma-separated string. The access token is part of the query, so a
   * caller without one simply leaves it undefined.
   */
  loadGroup(id: number, scopes: GroupScopes = FULL_DENORMALIZED_GROUP_SCOPE, access_token?: string) {
    const query = { scopes: scopes.join(), access_token };
    return this.gateway.sendWithToken<ClubRecord>('GET', path`/groups/${id}`, query, refusalExpected);
  }
  /**
   * The request id goes into the request options, not into the body.
   */
  createGroup(draft: Group, requestId?: string) {
    return this.gateway.sendWithToken<ClubRecord>('POST', '/groups', newClub(draft), { requestId });
  }
  /** Brings a club that an earlier attempt has created up to date with its draft. */
  saveDraft(id: number, draft: Group) {
    // Sends all draft fields instead of going through changesOf, so edits made since the earlier
    // attempt are included.
    return this.gateway.sendWithToken<ClubRecord>('PUT', path`/groups/${id}`, newClub(draft));
  }
  saveGroup(club: Group) {
    // The mapper is passed uncalled, and changesOf applies it. The club already has the user's
    // edits at this point.
    const settings = changesOf(club, settingsOf);
    return this.gateway.sendWithToken<ClubRecord>('PUT', path`/groups/${club.id}`, settings, takenExpected);
  }
  /** The picture as Base64; null removes it. */
  updateGroupAvatar(id: number, data: string | null) {
    // The reply is typed with image_url alone, so it can't be parsed as a whole club.
    return this.gateway.sendWithToken<Pick<ClubRecord, 'image_url'>>('PUT', path`/groups/${id}/avatar`, {
      data,
    });
  }
  /**
   * The parameter is in snake_case because the shorthand below makes it the key in the body;
   * renaming it would change the request.
   */
  updateGroupPaymentInfo(id: number, payment_info: string | null) {
    return this.gateway.sendWithToken('PUT', path`/groups/${id}/payment-info`, { payment_info });
  }
  deleteGroup(id: number) {
    return this.gateway.sendWithToken('DELETE', path`/groups/${id}`);
  }
  getGroupAccessUri(id: number) {
    return this.gateway.sendWithToken<AccessLinkRecord>('GET', path`/groups/${id}/access`);
  }
  /**
   * The link is read at /access, but renewed and deleted at /access_token.
   */
  renewGroupAccessUri(id: number) {
    return this.gateway.sendWithToken<AccessLinkRecord>('PUT', path`/groups/${id}/access_token`);
  }
  deleteGroupAccessUri(id: number) {
    return this.gateway.sendWithToken<AccessLinkRecord>('DELETE', path`/groups/${id}/access_token`);
  }
  /**
   * The position in tagIds is the new order: ['b', 'a'] is sent as "b,a".
   */
  updateOrderGroupTags(id: number, tagIds: readonly string[]) {
    return this.gateway.sendWithToken<ClubTagRecord[]>('PUT', path`/groups/${id}/tags/update/order`, {
      tag_ids: tagIds.join(),
    });
  }
  getGroupStatistics(id: number, timeframe: GroupStatisticsTimeframe) {
    return this.gateway.sendWithToken<ClubStatisticRecord[]>('GET', path`/groups/${id}/statistics/summary`, {
      timeframe,
    });
  }
  /**
   * The dimension becomes the last segment of the address, where getGroupStatistics has the fixed
   * word summary. The reference id narrows nothing in the address; it is sent in the query.
   */
  getGroupStatisticsByDimension(
    id: number,
    dimension: GroupStatisticsDimensions,
    timeframe: GroupStatisticsTimeframe,
    skip?: number,
    limit?: number,
    reference_id?: number | null,
  ) {
    const query = { timeframe, reference_id, skip, limit };
    return this.gateway.sendWithToken<ClubRankingEntry[]>(
      'GET',
      path`/groups/${id}/statistics/${dimension}`,
      query,
    );
  }
  /**
   * Both type filters are lists, but they are prepared differently: types goes through listed,
   * whereas meetTypes is joined with commas here and stays undefined when absent.
   */
  getActivitiesByGroupId(id: number, wish: ClubActivitiesQuery) {
    return this.gateway.sendWithToken<ClubActivityRecord[]>('GET', path`/groups/${id}/activities`, {
      min_start_datetime: wish.minStart,
      max_start_datetime: wish.maxStart,
      limit: wish.limit,
      types: listed(wish.types),
      meet_types: wish.meetTypes?.join(),
      skip: wish.skip,
      access_token: wish.accessToken,
    });
  }
}
