/*
 * Turns each operation on matches into one HTTP request with the user's token and returns the
 * gateway's response as it is. It does not touch the cached models; CompetitionMatchServices does
 * that with the replies. Ids are put into URLs with the path tag, and bodies use the field names
 * of the server's records. Only calls whose reply body is put to use declare its type.
 */
import type {
  CompetitionFormat,
  CompetitionMatchRecord,
  CompetitionMatchTeamStatus,
  CompetitionRecord,
  CompetitionStage,
} from 'contract';
import { APIFetchType, path, type RenderedImage } from '~/common/http';
import { BaseAPI } from '../../base';
import type { CompetitionTeam } from '../teams/CompetitionTeam';

/**
 * Carries whole team models, where MatchChanges carries team ids. A side may be null or left out.
 */
export interface NewMatch {
  name: string | null;
  meet_id: number | null;
  competition_id: string;
  team1?: CompetitionTeam | null;
  team2?: CompetitionTeam | null;
  stage: CompetitionStage;
}

/**
 * Undefined and null differ here: { sublocation_idx: null } takes the match off its court, while
 * leaving the key out keeps it there.
 */
export type MatchChanges = Partial<
  Pick<
    CompetitionMatchRecord,
    'name' | 'notes' | 'team1_id' | 'team2_id' | 'start_datetime' | 'sublocation_idx'
  >
>;

export class MatchAPI extends BaseAPI {
  getCompetitionMatches(competitionId: string) {
    // Asks for records with related data embedded, from which a match without a cached competition
    // takes its teams.
    const whole = { denormalized: true };
    return this.gateway.sendWithToken<CompetitionMatchRecord[]>(
      'GET',
      path`/competitions/${competitionId}/matches`,
      whole,
    );
  }
  getMatchById(id: string) {
    const whole = { denormalized: true };
    return this.gateway.sendWithToken<CompetitionMatchRecord>(
      'GET',
      path`/competitions/matches/by-id/${id}`,
      whole,
    );
  }
  getMatchImageById(id: string) {
    // The reply is an image, so it has to be fetched as a blob. The option goes in the fourth
    // argument, after an empty set of parameters.
    const picture = { fetchType: APIFetchType.Blob };
    return this.gateway.sendWithToken<RenderedImage>(
      'GET',
      path`/competitions/matches/${id}/summary-image`,
      {},
      picture,
    );
  }
  /**
   * The competition's id is in the body, not in the URL. The requestId comes from createOnce and
   * travels beside the body as an option.
   */
  createCompetitionMatch(match: NewMatch, requestId?: string) {
    const call = '/competitions/matches';
    return this.gateway.sendWithToken<CompetitionMatchRecord>('POST', call, match, { requestId });
  }
  /** An omitted field is left unchanged. */
  updateCompetitionMatch(competitionId: string, matchId: string, changes: MatchChanges) {
    return this.gateway.sendWithToken(
      'PUT',
      path`/competitions/${competitionId}/matches/${matchId}`,
      changes,
    );
  }
  /** An omitted side is left unchanged. */
  toggleForfeitMatch(
    competitionId: string,
    matchId: string,
    team1_status?: CompetitionMatchTeamStatus,
    team2_status?: CompetitionMatchTeamStatus,
  ) {
    const sides = { team1_status, team2_status };
    const call = path`/competitions/${competitionId}/matches/${matchId}/forfeit`;
    return this.gateway.sendWithToken('PUT', call, sides);
  }
  /**
   * One route serves both directions: true excludes the match, false restores it.
   */
  toggleRemoval(competitionId: string, matchId: string, is_removed: boolean) {
    const call = path`/competitions/${competitionId}/matches/${matchId}/removal`;
    return this.gateway.sendWithToken('PUT', call, { is_removed });
  }
  /**
   * Likewise, false reopens the match.
   */
  toggleFinalization(competitionId: string, matchId: string, is_finalized: boolean) {
    const call = path`/competitions/${competitionId}/matches/${matchId}/finalization`;
    return this.gateway.sendWithToken('PUT', call, { is_finalized });
  }
  updateCompetitionMatchFormat(competitionId: string, format: Partial<CompetitionFormat>) {
    return this.gateway.sendWithToken<CompetitionRecord>(
      'PUT',
      path`/competitions/${competitionId}/matches/format`,
      format,
    );
  }
  updateCompetitionRevealDraw(competitionId: string, reveal_draw: boolean) {
    const call = path`/competitions/${competitionId}/matches/reveal-draw`;
    return this.gateway.sendWithToken('PUT', call, { reveal_draw });
  }
  updateCompetitionManualSeeding(competitionId: string, manual_seeding: boolean) {
    const call = path`/competitions/${competitionId}/matches/manual-seeding`;
    return this.gateway.sendWithToken('PUT', call, { manual_seeding });
  }
  resetCompetitionMatches(competitionId: string) {
    return this.gateway.sendWithToken('PUT', path`/competitions/${competitionId}/matches/reset`);
  }
  resetCompetitionMatch(competitionId: string, matchId: string) {
    return this.gateway.sendWithToken('PUT', path`/competitions/${competitionId}/matches/${matchId}/reset`);
  }
  /**
   * Addressed by the match id alone, unlike the updates, which also name the competition.
   */
  deleteCompetitionMatch(id: string) {
    return this.gateway.sendWithToken('DELETE', path`/competitions/matches/${id}`);
  }
}
