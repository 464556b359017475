import { AwardRecipientType, AwardSourceType, AwardStatus, AwardType } from 'contract';
import { awardDrawing } from '~/common/awards';
import { model, nullable, number, oneOf, plain, text } from '../base';

/** An award as organisers and the system give it: for a place, for something special, or for a month's street cred. */
export class Award extends model({
  /** Empty until it has been saved. */
  id: text('id'),
  status: oneOf<AwardStatus>('status', AwardStatus.Enabled),
  communityId: nullable(number('community_id')),
  competitionId: nullable(text('competition_id')),
  groupId: nullable(number('group_id')),
  sportId: number('sport_id'),
  type: oneOf<AwardType>('type', AwardType.CompetitionGeneric),
  sourceType: oneOf<AwardSourceType>('source_type', AwardSourceType.System),
  /** Names a picture of the catalogue of awards. */
  imageKey: nullable(text('image_key')),
  name: nullable(text('name')),
  description: nullable(text('description')),
  recipientType: nullable(oneOf<AwardRecipientType>('recipient_type', AwardRecipientType.User)),
  recipientId: nullable(oneOf<number | string>('recipient_id', 0)),
  /** Of a month's street cred: what it was for, and the month, such as "2027-03". */
  referenceId: nullable(oneOf<number | string>('reference_id', 0)),
  reference2Id: nullable(text('reference2_id')),
  /** What the server adds to awards of this type, as it sends it. */
  data: nullable(plain<any>('data', null)),
  awardedAt: nullable(number('awarded_at')),
  createdAt: number('created_at'),
  updatedAt: nullable(number('updated_at')),
}) {
  get AwardSvg() {
    return this.imageKey === null ? undefined : awardDrawing(this.imageKey);
  }
}
