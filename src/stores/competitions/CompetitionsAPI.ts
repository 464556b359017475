/*
 * Turns a typed query into the request for a list of competitions. Scopes are joined by commas,
 * flags are sent as 1 or left out, and so is a skip of 0.
 */
import {
  type CompetitionRecord,
  type CompetitionStatus,
  type DenormalizedCompetitionScope,
  type GoneRecord,
  MOST_IDS,
  type Uuid,
} from 'contract';
import { BaseAPI, listed } from '../base';

export interface CompetitionsQuery {
  communityId?: number | null;
  sportIds?: readonly number[];
  userId?: number | null;
  status?: readonly CompetitionStatus[];
  scopes: readonly DenormalizedCompetitionScope[];
  /** Excludes competitions that are over. */
  activeOnly?: boolean;
  /** Includes competitions that the user has declined. */
  includeDeclined?: boolean;
  /**
   * Only the first `MOST_IDS` are sent. A caller that must know which ones were included has to
   * cut the list itself.
   */
  hashes?: readonly string[];
  skip?: number;
}

export class CompetitionsAPI extends BaseAPI {
  loadCompetitions(query: CompetitionsQuery) {
    // The list can mix full records with markers of competitions that are gone.
    return this.gateway.sendWithToken<(CompetitionRecord | GoneRecord<Uuid>)[]>('GET', '/competitions', {
      community_id: query.communityId,
      sport_ids: listed(query.sportIds),
      user_id: query.userId,
      status: listed(query.status),
      scopes: query.scopes.join(),
      active_only: query.activeOnly ? 1 : undefined,
      include_declined: query.includeDeclined ? 1 : undefined,
      hashes: listed(query.hashes?.slice(0, MOST_IDS)),
      skip: query.skip || undefined,
    });
  }
}
