import { AwardRecipientType, type AwardRecord, AwardSourceType, AwardStatus, AwardType } from 'contract';
import { awardDrawing } from '~/common/awards';
import { model, nullable, number, oneOf, plain, text } from '../base';

/** An award as organisers and the system give it: for a place, for something special, or for a month's street cred. */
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
  /** Names a picture of the catalogue of awards. */
  imageKey: nullable(text('image_key')),
  name: nullable(text('name')),
  description: nullable(text('description')),
  recipientType: nullable(oneOf('recipient_type', AwardRecipientType.User as AwardRecipientType)),
  recipientId: nullable(oneOf('recipient_id', 0 as number | string)),
  /** Of a month's street cred: what it was for, and the month, such as "2027-03". */
  referenceId: nullable(oneOf('reference_id', 0 as number | string)),
  reference2Id: nullable(text('reference2_id')),
  /** What the server adds to awards of this type, as it sends it. */
  data: nullable(plain('data', null as any)),
  awardedAt: nullable(number('awarded_at')),
  createdAt: number('created_at'),
  updatedAt: nullable(number('updated_at')),
}) {
  get AwardSvg() {
    return this.imageKey === null ? undefined : awardDrawing(this.imageKey);
  }
}
