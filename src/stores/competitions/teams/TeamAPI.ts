/*
 * Sends requests about the teams of a competition, from creating and editing them to pool groups
 * and seeds. The methods build an address with the `path` tag, pass it with a verb and, where
 * needed, a body to `gateway.sendWithToken`, and return its promise. Nothing is stored here, so
 * callers have to apply the answer themselves.
 */
import type {
  CompetitionTeamIsPaid,
  CompetitionTeamMemberStatus,
  CompetitionTeamRecord,
  CompetitionTeamStatus,
  SavedCompetitionTeamRecord,
} from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../../base';

export interface FirstMember {
  competitionParticipantId: string;
  status: CompetitionTeamMemberStatus;
}

/** Omitted fields are left unchanged. */
export interface TeamValues {
  /**
   * Null differs from leaving the field out: null is sent as the new value, whereas an omitted
   * name stays as it is.
   */
  name?: string | null;
  status?: CompetitionTeamStatus;
  is_paid?: CompetitionTeamIsPaid;
  description?: string | null;
  group?: string | null;
  /** What the user saw. The server refuses a late request that would undo what has happened since. */
  seen_status?: CompetitionTeamStatus;
}

/**
 * Seeds read with `getAutoSeeds` have the shape that `updateCompetitionTeamSeeds` takes, so a list
 * can be passed on unconverted.
 */
export interface Seed {
  team_id: string;
  seed: number;
}

export class TeamAPI extends BaseAPI {
  createCompetitionTeam(
    competitionId: string,
    name: string | null | undefined,
    description: string | null | undefined,
    members: readonly FirstMember[],
    requestId?: string,
  ) {
    // `requestId` stays out of this body and travels in the options of the gateway call.
    const team = { name, description, members };
    return this.gateway.sendWithToken<SavedCompetitionTeamRecord>(
      'POST',
      path`/competitions/${competitionId}/teams`,
      team,
      { requestId },
    );
  }
  updateTeam(competitionId: string, teamId: string, values: TeamValues) {
    return this.gateway.sendWithToken<CompetitionTeamRecord>(
      'PUT',
      path`/competitions/${competitionId}/teams/${teamId}`,
      values,
    );
  }
  updateTeamAvatar(competitionId: string, teamId: string, data: string) {
    const call = path`/competitions/${competitionId}/teams/${teamId}/avatar`;
    return this.gateway.sendWithToken<CompetitionTeamRecord>('PUT', call, { data });
  }
  /** `groups` maps team ids to pool letters. */
  saveTeamGroups(competitionId: string, groups: Readonly<Record<string, string>>) {
    // The word "groups" stands where `updateTeam` puts a team id under the same verb, so no team
    // may have that id.
    return this.gateway.sendWithToken('PUT', path`/competitions/${competitionId}/teams/groups`, groups);
  }
  resetGroups(competitionId: string) {
    return this.gateway.sendWithToken('DELETE', path`/competitions/${competitionId}/teams/groups`);
  }
  getAutoSeeds(competitionId: string) {
    return this.gateway.sendWithToken<Seed[]>('GET', path`/competitions/${competitionId}/teams/auto-seeds`);
  }
  randomizeTeamSeeds(competitionId: string) {
    return this.gateway.sendWithToken('POST', path`/competitions/${competitionId}/teams/randomize-seeds`);
  }
  updateCompetitionTeamSeeds(competitionId: string, seeds: readonly Seed[]) {
    return this.gateway.sendWithToken('PUT', path`/competitions/${competitionId}/teams/seeds`, seeds);
  }
  deleteCompetitionTeam(competitionId: string, teamId: string) {
    return this.gateway.sendWithToken('DELETE', path`/competitions/${competitionId}/teams/${teamId}`);
  }
}
