/*
 * Links a participant to a team by their ids, with the status, captaincy and position. The
 * participant and the team are looked up in the owning competition, so without an owner both are
 * undefined.
 */
import { type CompetitionTeamMemberRecord, CompetitionTeamMemberStatus } from 'contract';
import { flag, model, nullable, number, oneOf, text } from '../../base';
import type { Competition } from '../Competition';

/** A participant's membership of a team. */
export class CompetitionTeamMember extends model<CompetitionTeamMemberRecord>()({
  id: text('id'),
  competitionParticipantId: text('competition_participant_id'),
  teamId: text('team_id'),
  status: oneOf('status', CompetitionTeamMemberStatus.Requested as CompetitionTeamMemberStatus),
  isInvited: flag('is_invited'),
  isCaptain: flag('is_captain'),
  /** The player's position, in sports that have positions. */
  positionId: nullable(number('position_id')),
  createdAt: number('created_at'),
}) {
  /**
   * The cast isn't checked at run time, so the owner has to be a competition.
   */
  get competition(): Competition | undefined {
    return this.owner as Competition | undefined;
  }

  get isApproved(): boolean {
    return this.status === CompetitionTeamMemberStatus.Approved;
  }

  /**
   * Not the opposite of approved: a membership that is still requested is neither.
   */
  get isDeclined(): boolean {
    return this.status === CompetitionTeamMemberStatus.Declined;
  }

  get participant() {
    return this.competition?.getParticipant(this.competitionParticipantId);
  }

  get team() {
    return this.competition?.getTeam(this.teamId);
  }
}
