import type {
  AssignmentMeetParticipantType,
  MeetParticipantRecord,
  MeetParticipantRequest,
  MeetParticipantTag,
  MeetParticipantTeam,
} from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../../base';

/** A 409 is expected: since the user saw it, the meet may have filled up, ended or lost its host. */
const refusalExpected = { passStatuses: [409] };

export class MeetParticipantAPI extends BaseAPI {
  addMeetParticipant(meetId: number, participant: MeetParticipantRequest, requestId?: string) {
    return this.gateway.sendWithToken<MeetParticipantRecord>(
      'POST',
      path`/meets/${meetId}/participants`,
      participant,
      { ...refusalExpected, requestId },
    );
  }
  updateMeetParticipant(meetId: number, id: number, participant: MeetParticipantRequest) {
    return this.gateway.sendWithToken<MeetParticipantRecord | null>(
      'PUT',
      path`/meets/${meetId}/participants/${id}`,
      participant,
      refusalExpected,
    );
  }
  updateMeetPaymentType(meetId: number, id: number, payment_type: MeetParticipantTag | null) {
    return this.gateway.sendWithToken('PUT', path`/meets/${meetId}/participants/${id}/payment`, {
      payment_type,
    });
  }
  updateLastSeen(meetId: number, id: number) {
    return this.gateway.sendWithToken('PUT', path`/meets/${meetId}/participants/${id}/last_seen`);
  }
  swapParticipant(meetId: number, id: number, user_id: number) {
    return this.gateway.sendWithToken<MeetParticipantRecord>(
      'PUT',
      path`/meets/${meetId}/participants/${id}/swap`,
      { user_id },
    );
  }
  assignmentMeetParticipants(meetId: number, type: AssignmentMeetParticipantType, num_teams: number) {
    const assignment = { type, num_teams };
    return this.gateway.sendWithToken<{ participants: MeetParticipantRecord[] }>(
      'POST',
      path`/meets/${meetId}/participants/assignments`,
      assignment,
    );
  }
  /** Null leaves the tags or the teams as they are. */
  bulkParticipants(
    meetId: number,
    tag: MeetParticipantTag | null,
    team_id: MeetParticipantTeam | null,
    participant_ids: readonly number[],
  ) {
    const change = { tag, team_id, participant_ids };
    return this.gateway.sendWithToken<{ participants: MeetParticipantRecord[] }>(
      'PUT',
      path`/meets/${meetId}/participants/bulk`,
      change,
    );
  }
  deleteMeetParticipant(meetId: number, id: number, seen?: MeetParticipantRequest['seen']) {
    return this.gateway.sendWithToken(
      'DELETE',
      path`/meets/${meetId}/participants/${id}`,
      { seen },
      refusalExpected,
    );
  }
}
