import { type ContentAttachmentRecord, ContentAttachmentType } from 'contract';
import { type Field, model, oneOf } from '../base';

/** Ids of people, clubs and meets come as numbers, too. */
const reference: Field<string, 'reference'> = { name: 'reference', empty: '', from: String };

/** Something that a post points to: a picture, a player, a meet, a club or a competition. */
export class Attachment extends model<ContentAttachmentRecord>()({
  typeId: oneOf('type_id', ContentAttachmentType.Media as ContentAttachmentType),
  /** The id; of a meet also its code. */
  reference,
}) {}
