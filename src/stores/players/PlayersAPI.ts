/*
 * Builds the requests to the /players endpoints: filtering, lookup by id or keyword, activity
 * history, last-seen times and profile rebuilding. Filters arrive in camelCase and leave as
 * snake_case query fields, with lists joined by commas and paging defaults filled in. Nothing is
 * cached here; PlayersServices calls these methods and merges or wraps what they return.
 */
import {
  type MeetParticipantRecord,
  BASIC_SCOPE,
  type GetPlayerScopes,
  type PlayerGender,
  type PlayerRecord,
  type PlayerSportProfileRecord,
} from 'contract';
import { path } from '~/common/http';
import { BaseAPI, listed } from '../base';

/**
 * The default community is not applied in this class: PlayersServices fills it in before it calls
 * getPlayersByFilter.
 */
export interface PlayersFilter {
  /** The active community by default. */
  communityIds?: readonly number[];
  sportIds?: readonly number[];
  sportLevelIds?: readonly number[];
  gender?: PlayerGender | null;
  /** Only those who have the community as their active one. */
  activeCommunity?: boolean;
  skip?: number;
  limit?: number;
  sortBy?: 'last_seen';
  /** 1 for ascending order. */
  sortDir?: 1 | -1;
}

export interface PlayersSearch {
  /** The active community by default. */
  communityId?: number | null;
  activeCommunity?: boolean;
  skip?: number;
  limit?: number;
}

/** An activity that the user took part in, with its other players. */
export interface RecentActivity {
  id: number;
  sport_id: number;
  name: string | null;
  start_datetime?: number;
  community_id?: number;
  players: RecentPlayer[];
}

export interface RecentPlayer {
  user_id: number;
  name: string;
  image_url: string | null;
  meet_participant?: Pick<MeetParticipantRecord, 'status' | 'is_host' | 'is_coach' | 'is_referee'>;
}

/**
 * Its fields are in camelCase, unlike those of RecentActivity, because getPlayerNoShowHistory asks
 * for that casing.
 */
export interface MissedMeet {
  meetId: number;
  /** Unix seconds. */
  startDatetime: number;
  communityId: number;
  name: string | null;
}

type Scopes = readonly GetPlayerScopes[];

export class PlayersAPI extends BaseAPI {
  getPlayersByFilter(filter: PlayersFilter) {
    const { communityIds, sportIds, sportLevelIds, gender, activeCommunity } = filter;
    // Without options this asks for the first 10 players, most recently seen first, and sends
    // active_community as 1. The keyword search defaults that flag to 0 instead.
    return this.gateway.sendWithToken<{ players: PlayerRecord[] }>('GET', '/players', {
      community_ids: communityIds?.join(),
      sport_ids: listed(sportIds),
      sport_level_ids: listed(sportLevelIds),
      active_community: Number(activeCommunity ?? true),
      gender,
      skip: filter.skip ?? 0,
      limit: filter.limit ?? 10,
      sort_by: filter.sortBy ?? 'last_seen',
      sort_dir: filter.sortDir ?? -1,
      scopes: BASIC_SCOPE.join(),
    });
  }

  /** Players whose hash is in `hashes` are unchanged and omitted from the response. */
  getPlayersByUserIds(
    userIds: readonly number[],
    scopes: Scopes = BASIC_SCOPE,
    hashes: readonly string[] = [],
  ) {
    // The ids [7, 9] are sent as "7,9". The list is not split here, so callers must keep it within
    // MOST_USER_IDS, as PlayersServices does. When hashes are sent, a caller has to treat an
    // omitted player as possibly unchanged, not as missing.
    const query = { user_ids: userIds.join(), hashes: listed(hashes), scopes: scopes.join() };
    return this.gateway.sendWithToken<{ players: PlayerRecord[] }>('GET', '/players/userIds', query);
  }

  getPlayersByKeyword(keyword: string, search: PlayersSearch) {
    return this.gateway.sendWithToken<{ players: PlayerRecord[] }>('GET', '/players/keyword', {
      keyword,
      community_ids: search.communityId,
      active_community: Number(search.activeCommunity ?? false),
      skip: search.skip ?? 0,
      limit: search.limit ?? 10,
      scopes: BASIC_SCOPE.join(),
    });
  }

  getRecentActivityPlayers(excludeIds: readonly number[] = []) {
    const query = { exclude_ids: listed(excludeIds) };
    return this.gateway.sendWithToken<RecentActivity[]>('GET', '/players/recent-activity', query);
  }

  getPlayerNoShowHistory(userId: number) {
    const address = path`/players/${userId}/no-show-history`;
    // The empty object fills the place of the query, so that the casing option lands in the fourth
    // argument.
    return this.gateway.sendWithToken<MissedMeet[]>('GET', address, {}, { outputCasing: 'camelCase' });
  }

  /**
   * Returns only ids and times, which PlayersServices writes onto players it already holds.
   */
  getPlayerLastSeen(userIds: readonly number[]) {
    return this.gateway.sendWithToken<Pick<PlayerRecord, 'user_id' | 'last_seen'>[]>(
      'GET',
      '/players/last-seen',
      { user_ids: userIds.join() },
    );
  }

  build(userId: number) {
    return this.gateway.sendWithToken<PlayerRecord>('POST', path`/players/${userId}/build`);
  }

  /**
   * Returns the profile of this one sport, not the whole player as build does, so the caller has
   * to place it in the player's list of sports itself.
   */
  buildSportProfile(userId: number, sportId: number) {
    return this.gateway.sendWithToken<PlayerSportProfileRecord>(
      'POST',
      path`/players/${userId}/sport-profiles/${sportId}/build`,
    );
  }
}
