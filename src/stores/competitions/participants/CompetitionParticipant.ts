import {
  type CompetitionParticipantRecord,
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  type ExternalReferenceRecord,
} from 'contract';
import { flag, model, nullable, number, oneOf, plain, text } from '../../base';

/** Somebody's entry in a competition, or a spot that is kept for somebody without an account. */
export class CompetitionParticipant extends model<CompetitionParticipantRecord>()({
  id: text('id'),
  /** The line-ups of sets name people by this id; everything else uses `id`. */
  snowflakeParticipantId: text('competition_participant_id'),
  competitionId: text('competition_id'),
  referenceType: oneOf(
    'reference_type',
    CompetitionParticipantReferenceType.User as CompetitionParticipantReferenceType,
  ),
  /** The user; a reserved spot may do without. */
  referenceId: nullable(number('reference_id')),
  role: oneOf('role', CompetitionParticipantRole.Player as CompetitionParticipantRole),
  status: oneOf('status', CompetitionParticipantStatus.Requested as CompetitionParticipantStatus),
  isAdmin: flag('is_admin'),
  isReferee: flag('is_referee'),
  /** The organisers let this person play. */
  isEligible: flag('is_eligible'),
  isPaid: flag('is_paid'),
  /** Who is to have a reserved spot. */
  externalReference: nullable(plain('external_reference', null as ExternalReferenceRecord | null)),
  notes: nullable(text('notes')),
  updatedAt: nullable(number('updated_at')),
  createdAt: number('created_at'),
}) {
  /** Tells participants from teams in mixed lists. */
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
