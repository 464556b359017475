import type { CompetitionTeamMemberStatus, SavedCompetitionTeamRecord } from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../../base';

/** A participant, or a user who may not be one yet. */
export interface NewMember {
  competition_participant_id?: string;
  player_id?: number;
  status: CompetitionTeamMemberStatus;
}

/** Omitted fields are left unchanged. */
export interface MemberValues {
  is_captain?: boolean;
  status?: CompetitionTeamMemberStatus;
  position_id?: number | null;
  /** What the user saw. The server refuses a late request that would undo what has happened since. */
  seen_status?: CompetitionTeamMemberStatus;
}

export class CompetitionTeamMemberAPI extends BaseAPI {
  addTeamMembers(competitionId: string, teamId: string, members: readonly NewMember[]) {
    const call = path`/competitions/${competitionId}/teams/${teamId}/members`;
    return this.gateway.sendWithToken<SavedCompetitionTeamRecord>('POST', call, { members });
  }
  updateTeamMember(competitionId: string, teamId: string, participantId: string, values: MemberValues) {
    const call = path`/competitions/${competitionId}/teams/${teamId}/members/${participantId}`;
    return this.gateway.sendWithToken('PUT', call, values);
  }
  deleteTeamMember(
    competitionId: string,
    teamId: string,
    participantId: string,
    status?: CompetitionTeamMemberStatus,
  ) {
    const call = path`/competitions/${competitionId}/teams/${teamId}/members/${participantId}`;
    return this.gateway.sendWithToken('DELETE', call, { status });
  }
}
