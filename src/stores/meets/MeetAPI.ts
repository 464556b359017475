import type { MeetRecord, PromoteMeetAudience, TeamAssignmentRecord } from 'contract';
import { APIFetchType, path, type RenderedImage } from '~/common/http';
import { BaseAPI } from '../base';

export interface Promotion {
  audience: PromoteMeetAudience;
  /** Null in a list matches users who have not set that value. */
  sportLevelIds: readonly (number | null)[];
  genders: readonly (string | null)[];
  ageGroups: readonly (string | null)[];
}

/** These statuses are expected: the caller shows the error. */
const refusalExpected = { passStatuses: [400, 405] };

export class MeetAPI extends BaseAPI {
  createMeet(meet: object, requestId?: string) {
    return this.gateway.sendWithToken<MeetRecord>('POST', '/meets', meet, { ...refusalExpected, requestId });
  }
  updateMeet(id: number, meet: object) {
    return this.gateway.sendWithToken<MeetRecord>('PUT', path`/meets/${id}`, meet, refusalExpected);
  }
  togglePlayerScoring(id: number, allow_player_scoring: boolean) {
    return this.gateway.sendWithToken('PUT', path`/meets/${id}/player_scoring`, { allow_player_scoring });
  }
  /** Omitted values are left unchanged. */
  updateTeams(id: number, teams: readonly TeamAssignmentRecord[] | undefined, blind_teams: number) {
    return this.gateway.sendWithToken('PUT', path`/meets/${id}/teams`, { teams, blind_teams });
  }
  getMatchesSummaryImageById(id: number) {
    const picture = { fetchType: APIFetchType.Blob };
    return this.gateway.sendWithToken<RenderedImage>('GET', path`/meets/${id}/matches-summary`, {}, picture);
  }
  cancelMeet(id: number) {
    return this.gateway.sendWithToken('PUT', path`/meets/${id}/cancellation`);
  }
  deleteMeet(id: number) {
    return this.gateway.sendWithToken('DELETE', path`/meets/${id}`, {}, refusalExpected);
  }
  promote(id: number, promotion: Promotion, dry_run: boolean) {
    return this.gateway.sendWithToken<{ reach: number }>('POST', path`/meets/${id}/promotion`, {
      audience: promotion.audience,
      sport_level_ids: promotion.sportLevelIds,
      genders: promotion.genders,
      age_groups: promotion.ageGroups,
      dry_run,
    });
  }
}
