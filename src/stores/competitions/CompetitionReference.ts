import { CompetitionReferenceType } from 'contract';
import { joined, model, number, oneOf, text } from '../base';

/** Links a competition to the club that hosts it. */
export class CompetitionReference extends model({
  id: text('id'),
  referenceType: oneOf<CompetitionReferenceType>('reference_type', CompetitionReferenceType.Group),
  referenceId: number('reference_id'),
  /** The member tags to which the competition is limited; empty for every member. */
  tags: joined('sub_reference'),
}) {
  get reference() {
    return this.states.groups.getByGroupId(Number(this.referenceId));
  }
}
