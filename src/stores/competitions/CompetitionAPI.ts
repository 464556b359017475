import type {
  AccessLinkRecord,
  CompetitionRecord,
  CompetitionStatus,
  CompetitionThemeRecord,
  DenormalizedCompetitionScope,
} from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../base';

export interface ThemeNames {
  sublocationLabels?: readonly string[];
  poolStageName?: string | null;
  playoffsStageName?: string | null;
  consolationStageName?: string | null;
}

/** Private and deleted competitions are expected, so these statuses are not logged. */
const refusalExpected = { passStatuses: [403, 404] };

export class CompetitionAPI extends BaseAPI {
  getCompetition(
    id: string,
    scopes: readonly DenormalizedCompetitionScope[],
    user_id: number | null,
    access_token?: string,
    hash?: string,
  ) {
    const query = { access_token, scopes: scopes.join(), user_id, hashes: hash || undefined };
    return this.gateway.sendWithToken<CompetitionRecord | null>(
      'GET',
      path`/competitions/${id}`,
      query,
      refusalExpected,
    );
  }
  createCompetition(competition: object, requestId?: string) {
    return this.gateway.sendWithToken<CompetitionRecord>('POST', '/competitions', competition, { requestId });
  }
  updateCompetition(id: string, competition: object) {
    return this.gateway.sendWithToken<CompetitionRecord>('PUT', path`/competitions/${id}`, competition);
  }
  updateStatus(id: string, status: CompetitionStatus, message?: string) {
    return this.gateway.sendWithToken('PUT', path`/competitions/${id}/status`, { status, message });
  }
  lockRegistration(id: string, lock_registration: boolean) {
    return this.gateway.sendWithToken('PUT', path`/competitions/${id}/lock_registration`, {
      lock_registration,
    });
  }
  restart(id: string) {
    return this.gateway.sendWithToken('PUT', path`/competitions/${id}/restart`);
  }
  resolve(id: string) {
    return this.gateway.sendWithToken('POST', path`/competitions/${id}/resolve`);
  }
  getAccessUri(id: string) {
    return this.gateway.sendWithToken<AccessLinkRecord>('GET', path`/competitions/${id}/access`);
  }
  renewAccessToken(id: string) {
    return this.gateway.sendWithToken<AccessLinkRecord>('PUT', path`/competitions/${id}/access_token`);
  }
  deleteAccessToken(id: string) {
    return this.gateway.sendWithToken('DELETE', path`/competitions/${id}/access_token`);
  }
  hideRoster(id: string, hide_roster: boolean) {
    return this.gateway.sendWithToken('PUT', path`/competitions/${id}/hide-roster`, { hide_roster });
  }
  /** Omitted fields are left unchanged. */
  updateTheme(id: string, theme: ThemeNames) {
    return this.gateway.sendWithToken<CompetitionThemeRecord>('PUT', path`/competitions/${id}/theme`, {
      sublocation_labels: theme.sublocationLabels,
      pool_stage_name: theme.poolStageName,
      playoffs_stage_name: theme.playoffsStageName,
      consolation_stage_name: theme.consolationStageName,
    });
  }
  deleteCompetition(id: string) {
    return this.gateway.sendWithToken('DELETE', path`/competitions/${id}`);
  }
}
