/*
 * Turns operations on participants into requests sent with the user's token, and defines the
 * values that callers fill in. It keeps no state and updates no cached model: the services do that
 * with the response. Callers pass an external reference as an object, and it becomes a string just
 * before sending.
 */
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

export interface NewParticipant {
  reference_type: CompetitionParticipantReferenceType;
  /**
   * Null for a reserved spot that has no user.
   */
  reference_id: number | null;
  status: CompetitionParticipantStatus;
  role: CompetitionParticipantRole;
  external_reference?: ExternalReferenceRecord | null;
  notes: string | null;
  /**
   * Given when users add themselves: the id of the team they were seen in, or null for no team. It
   * is left out when somebody else is added.
   */
  seen_team_id?: string | null;
}

/** Omitted fields are left unchanged. */
export interface ParticipantValues {
  role?: CompetitionParticipantRole;
  status?: CompetitionParticipantStatus;
  is_admin?: boolean;
  is_referee?: boolean;
  is_eligible?: boolean;
  is_paid?: boolean;
  notes?: string | null;
  /**
   * Null is sent as null, which differs from leaving the field out.
   */
  external_reference?: ExternalReferenceRecord | null;
  /** What the user saw. The server refuses a late request that would undo what has happened since. */
  seen_status?: CompetitionParticipantStatus;
  seen_team_id?: string | null;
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
  /**
   * The request id goes in the options, not in the body. A missing external reference is sent as
   * null.
   */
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
  updateCompetitionParticipant(competitionId: string, participantId: string, values: ParticipantValues) {
    // `written` turns undefined into null, so the reference is converted only if the caller gave
    // one. Otherwise changing just the role would also send a null reference.
    const { external_reference: reference } = values;
    return this.gateway.sendWithToken<CompetitionParticipantRecord>(
      'PUT',
      path`/competitions/${competitionId}/participants/${participantId}`,
      { ...values, ...(reference !== undefined && { external_reference: written(reference) }) },
    );
  }
  swapParticipant(competitionId: string, participantId: string, user_id: number) {
    const call = path`/competitions/${competitionId}/participants/${participantId}/swap`;
    return this.gateway.sendWithToken<CompetitionParticipantRecord>('PUT', call, { user_id });
  }
  /**
   * `status` is the one the caller last saw, not a new one to set.
   */
  deleteCompetitionParticipant(
    competitionId: string,
    participantId: string,
    status?: CompetitionParticipantStatus,
  ) {
    const call = path`/competitions/${competitionId}/participants/${participantId}`;
    return this.gateway.sendWithToken('DELETE', call, { status });
  }
  /**
   * The path has no participant id, because the user may not have an entry yet. The user id in the
   * body identifies them instead.
   */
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
