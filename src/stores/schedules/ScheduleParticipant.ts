import { type ScheduleParticipantRecord, ScheduleParticipantStatus, ScheduleParticipantType } from 'contract';
import { flag, joined, model, number, oneOf } from '../base';

/** A user whom a schedule adds to each of its meets. */
export class ScheduleParticipant extends model<ScheduleParticipantRecord>()({
  referenceType: oneOf('reference_type', ScheduleParticipantType.User as ScheduleParticipantType),
  referenceId: number('reference_id'),
  /** A spectator only has roles and does not play. */
  status: oneOf('status', ScheduleParticipantStatus.Spectator as ScheduleParticipantStatus),
  isHost: flag('is_host'),
  isCoach: flag('is_coach'),
  isPaymentCollector: flag('is_payment_collector'),
  tags: joined('tags'),
}) {
  get reference() {
    return this.states.players.getByUserId(this.referenceId);
  }
}
