import { ContentAttachmentType } from 'contract';
import { type Field, model, oneOf } from '../base';

/** Ids of people, clubs and meets come as numbers, too. */
const reference: Field<string> = { name: 'reference', empty: '', from: String };

/** Something that a post points to: a picture, a player, a meet, a club or a competition. */
export class Attachment extends model({
  typeId: oneOf<ContentAttachmentType>('type_id', ContentAttachmentType.Media),
  /** The id; of a meet also its code. */
  reference,
}) {}
