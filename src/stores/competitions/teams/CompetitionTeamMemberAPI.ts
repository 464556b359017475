import type { CompetitionTeamMemberStatus, SavedCompetitionTeamRecord } from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../../base';
import type { CompetitionTeamMember } from './CompetitionTeamMember';

/** A participant, or a user who may not be one yet. */
export interface NewMember {
  competition_participant_id?: string;
  player_id?: number;
  status: CompetitionTeamMemberStatus;
}

export class CompetitionTeamMemberAPI extends BaseAPI {
  addTeamMembers(competitionId: string, teamId: string, members: readonly NewMember[]) {
    const call = path`/competitions/${competitionId}/teams/${teamId}/members`;
    return this.gateway.sendWithToken<SavedCompetitionTeamRecord>('POST', call, { members });
  }
  updateTeamMember(competitionId: string, teamId: string, member: CompetitionTeamMember) {
    const call = path`/competitions/${competitionId}/teams/${teamId}/members/${member.competitionParticipantId}`;
    return this.gateway.sendWithToken('PUT', call, {
      is_captain: member.isCaptain,
      status: member.status,
      position_id: member.positionId,
    });
  }
  deleteTeamMember(competitionId: string, teamId: string, participantId: string) {
    const call = path`/competitions/${competitionId}/teams/${teamId}/members/${participantId}`;
    return this.gateway.sendWithToken('DELETE', call);
  }
}
