import {
  type CompetitionParticipantRecord,
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  type ExternalReferenceRecord,
} from 'contract';
import { flag, model, nullable, number, oneOf, plain, text } from '../../base';

/** A user's entry in a competition, or a spot reserved for somebody without an account. */
export class CompetitionParticipant extends model<CompetitionParticipantRecord>()({
  id: text('id'),
  /** Set line-ups refer to participants by this id. Everything else uses `id`. */
  snowflakeParticipantId: text('competition_participant_id'),
  competitionId: text('competition_id'),
  referenceType: oneOf(
    'reference_type',
    CompetitionParticipantReferenceType.User as CompetitionParticipantReferenceType,
  ),
  /** The user id. May be null for a reserved spot. */
  referenceId: nullable(number('reference_id')),
  role: oneOf('role', CompetitionParticipantRole.Player as CompetitionParticipantRole),
  status: oneOf('status', CompetitionParticipantStatus.Requested as CompetitionParticipantStatus),
  isAdmin: flag('is_admin'),
  isReferee: flag('is_referee'),
  /** The organisers have cleared this participant to play. */
  isEligible: flag('is_eligible'),
  isPaid: flag('is_paid'),
  isInvitedByAdmin: flag('is_invited_by_admin'),
  /** Who a reserved spot is for. */
  externalReference: nullable(plain('external_reference', null as ExternalReferenceRecord | null)),
  notes: nullable(text('notes')),
  updatedAt: nullable(number('updated_at')),
  createdAt: number('created_at'),
}) {
  /** Distinguishes participants from teams in mixed lists. */
  get context() {
    return 'participant' as const;
  }

  get isUser(): boolean {
    return this.referenceType === CompetitionParticipantReferenceType.User;
  }

  get isApproved(): boolean {
    return this.status === CompetitionParticipantStatus.Approved;
  }

  get reference() {
    return this.referenceId === null ? null : this.states.players.getByUserId(this.referenceId);
  }

  get name(): string | undefined {
    return (this.externalReference ?? this.reference)?.name ?? undefined;
  }
}
