import {
  PaymentTransactionContextType,
  type PaymentTransactionRecord,
  PaymentTransactionReferenceType,
  type PaymentTransactionStatus,
} from 'contract';
import { type Field, model, nullable, number, oneOf, resets, text, type Wire } from '../base';
import { MediaItem } from '../media/MediaItem';

/** Sent as a list, of which only the first item is used. A single record is accepted too. */
const receipt: Field<MediaItem | null, 'media'> = {
  name: 'media',
  empty: null,
  onReply: 'resets',
  build: (wire: Wire | Wire[], _, states) => {
    const [first] = [wire].flat();
    return first ? new MediaItem(states, first) : null;
  },
  write: (media) => (media ? [media.toJSON()] : []),
};

/** A record of a payment, with a photo of the receipt as proof. */
export class PaymentTransaction extends model<PaymentTransactionRecord>()({
  id: text('id'),
  paymentMethodId: resets(nullable(text('payment_method_id'))),
  externalId: resets(nullable(text('external_id'))),
  contextType: oneOf('context_type', PaymentTransactionContextType.Meet as PaymentTransactionContextType),
  contextId: text('context_id'),
  referenceType: oneOf(
    'reference_type',
    PaymentTransactionReferenceType.MeetParticipant as PaymentTransactionReferenceType,
  ),
  /** The meet participant's id, not the user's. */
  referenceId: number('reference_id'),
  status: resets(nullable(oneOf('status', 0 as PaymentTransactionStatus))),
  lastStatusAt: resets(nullable(number('last_status_at'))),
  lastStatusBy: resets(nullable(number('last_status_by'))),
  createdAt: number('created_at'),
  media: receipt,
}) {}
