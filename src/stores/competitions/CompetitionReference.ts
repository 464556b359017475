import { type CompetitionReferenceRecord, CompetitionReferenceType } from 'contract';
import { joined, model, number, oneOf, text } from '../base';

/** Links a competition to the club that hosts it. */
export class CompetitionReference extends model<CompetitionReferenceRecord>()({
  id: text('id'),
  referenceType: oneOf('reference_type', CompetitionReferenceType.Group as CompetitionReferenceType),
  referenceId: number('reference_id'),
  /** The member tags to which the competition is limited; empty for every member. */
  tags: joined('sub_reference'),
}) {
  get reference() {
    return this.states.groups.getByGroupId(Number(this.referenceId));
  }
}
