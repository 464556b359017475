import { AwardRecipientType, type AwardRecord, AwardSourceType, AwardStatus, AwardType } from 'contract';
import { awardDrawing } from '~/common/awards';
import { model, nullable, number, oneOf, plain, text } from '../base';

/** An award from organisers or the system: for a placing, a special achievement, or a month's street cred. */
export class Award extends model<AwardRecord>()({
  /** Empty until it has been saved. */
  id: text('id'),
  status: oneOf('status', AwardStatus.Enabled as AwardStatus),
  communityId: nullable(number('community_id')),
  competitionId: nullable(text('competition_id')),
  groupId: nullable(number('group_id')),
  sportId: number('sport_id'),
  type: oneOf('type', AwardType.CompetitionGeneric as AwardType),
  sourceType: oneOf('source_type', AwardSourceType.System as AwardSourceType),
  /** The key of an image in the award catalogue. */
  imageKey: nullable(text('image_key')),
  name: nullable(text('name')),
  description: nullable(text('description')),
  recipientType: nullable(oneOf('recipient_type', AwardRecipientType.User as AwardRecipientType)),
  recipientId: nullable(oneOf('recipient_id', 0 as number | string)),
  /** For street cred awards: what it was awarded for, and the month, such as "2027-03". */
  referenceId: nullable(oneOf('reference_id', 0 as number | string)),
  reference2Id: nullable(text('reference2_id')),
  /** Type-specific data, as the server sends it. */
  data: nullable(plain('data', null as any)),
  awardedAt: nullable(number('awarded_at')),
  createdAt: number('created_at'),
  updatedAt: nullable(number('updated_at')),
}) {
  get AwardSvg() {
    return this.imageKey === null ? undefined : awardDrawing(this.imageKey);
  }
}
