import type {
  CompetitionParticipantRecord,
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionTeamMemberStatus,
  ExternalReferenceRecord,
} from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../../base';
import type { CompetitionParticipant } from './CompetitionParticipant';

export interface NewParticipant {
  reference_type: CompetitionParticipantReferenceType;
  reference_id: number | null;
  status: CompetitionParticipantStatus;
  role: CompetitionParticipantRole;
  external_reference?: ExternalReferenceRecord | null;
  notes: string | null;
}

/** The role, status and team to give a user who may not be a participant yet. */
export interface Resolution {
  participantRole?: CompetitionParticipantRole;
  participantStatus?: CompetitionParticipantStatus;
  participantAdmin?: boolean;
  teamId?: string;
  teamMemberStatus?: CompetitionTeamMemberStatus;
}

/** The API takes it as a JSON string. */
const written = (reference?: ExternalReferenceRecord | null) =>
  reference ? JSON.stringify(reference) : null;

export class CompetitionParticipantAPI extends BaseAPI {
  addCompetitionParticipant(competitionId: string, participant: NewParticipant, requestId?: string) {
    return this.gateway.sendWithToken<CompetitionParticipantRecord>(
      'POST',
      path`/competitions/${competitionId}/participants`,
      {
        ...participant,
        external_reference: written(participant.external_reference),
      },
      { requestId },
    );
  }
  updateCompetitionParticipant(competitionId: string, participant: CompetitionParticipant) {
    const call = path`/competitions/${competitionId}/participants/${participant.id}`;
    return this.gateway.sendWithToken<CompetitionParticipantRecord>('PUT', call, {
      role: participant.role,
      status: participant.status,
      is_admin: participant.isAdmin,
      is_referee: participant.isReferee,
      is_eligible: participant.isEligible,
      is_paid: participant.isPaid,
      notes: participant.notes,
      external_reference: written(participant.externalReference),
    });
  }
  swapParticipant(competitionId: string, participantId: string, user_id: number) {
    const call = path`/competitions/${competitionId}/participants/${participantId}/swap`;
    return this.gateway.sendWithToken<CompetitionParticipantRecord>('PUT', call, { user_id });
  }
  deleteCompetitionParticipant(competitionId: string, participantId: string) {
    const call = path`/competitions/${competitionId}/participants/${participantId}`;
    return this.gateway.sendWithToken('DELETE', call);
  }
  resolveCompetitionParticipant(competitionId: string, user_id: number, resolution: Resolution) {
    return this.gateway.sendWithToken('PUT', path`/competitions/${competitionId}/participants/resolve`, {
      user_id,
      participant_role: resolution.participantRole,
      participant_status: resolution.participantStatus,
      participant_admin: resolution.participantAdmin,
      team_id: resolution.teamId,
      team_member_status: resolution.teamMemberStatus,
    });
  }
}
