import { type ContentAttachmentRecord, ContentAttachmentType } from 'contract';
import { type Field, model, oneOf } from '../base';

/** Player, club and meet ids arrive as numbers. */
const reference: Field<string, 'reference'> = { name: 'reference', empty: '', from: String };

/** Something that a post points to: a picture, a player, a meet, a club or a competition. */
export class Attachment extends model<ContentAttachmentRecord>()({
  typeId: oneOf('type_id', ContentAttachmentType.Media as ContentAttachmentType),
  /** The object's id. For a meet it can also be its code. */
  reference,
}) {}
