import type {
  CalculatedRankingCriteria,
  CompetitionMatchStatus,
  MeetMatchGeneratorScheme,
  MeetMatchRecord,
  MeetParticipantTeam,
} from 'contract';
import { path } from '~/common/http';
import { BaseAPI, type Wire } from '../../base';
import type { MeetMatch } from './MeetMatch';

export interface GeneratorSettings {
  scheme: MeetMatchGeneratorScheme;
  /** Meet participant ids, not user ids. */
  participant_ids: readonly number[];
  /** The preset teams that play, if the scheme uses them. */
  team_ids: readonly MeetParticipantTeam[];
  /** The courts, from 0. */
  sublocations: readonly number[];
  limit_rounds: number | null;
  /** If false, the matches are only a preview. */
  persist: boolean;
  ranking_criteria: CalculatedRankingCriteria | null;
  prioritize_least_matches: boolean;
}

/** Absent fields are left unchanged. */
export interface MatchChange {
  round?: number | null;
  sublocation_idx?: number | null;
  status?: CompetitionMatchStatus;
}

export class MeetMatchesAPI extends BaseAPI {
  getMatches(meetId: number) {
    return this.gateway.sendWithToken<MeetMatchRecord[]>('GET', path`/meets/${meetId}/matches`);
  }
  deleteMatches(meetId: number) {
    return this.gateway.sendWithToken('DELETE', path`/meets/${meetId}/matches`);
  }
  deleteMatch(meetId: number, matchId: string) {
    return this.gateway.sendWithToken('DELETE', path`/meets/${meetId}/matches/${matchId}`);
  }
  updateMatch(meetId: number, matchId: string, change: MatchChange) {
    return this.gateway.sendWithToken<MeetMatchRecord>(
      'PUT',
      path`/meets/${meetId}/matches/${matchId}`,
      change,
    );
  }
  generateMatches(meetId: number, settings: GeneratorSettings, requestId?: string) {
    return this.gateway.sendWithToken<{ matches: MeetMatchRecord[] }>(
      'POST',
      path`/meets/${meetId}/matches/generate`,
      settings,
      { requestId },
    );
  }
  /** What a record of a stored match lacks is left unchanged. New rounds name those that they replace. */
  persistMatches(meetId: number, matches: readonly (MeetMatch | Wire)[], replaced?: readonly MeetMatch[]) {
    return this.gateway.sendWithToken<{ matches: MeetMatchRecord[] }>(
      'PUT',
      path`/meets/${meetId}/matches/generate`,
      { matches, replaced: replaced?.map(({ id }) => id) },
    );
  }
  getGeneratorStats(scheme: MeetMatchGeneratorScheme, num_participants: number, num_sublocations: number) {
    const numbers = { scheme, num_sublocations, num_participants };
    return this.gateway.sendWithToken<{ total_rounds: number }>('GET', '/meets/generator/stats', numbers);
  }
}
