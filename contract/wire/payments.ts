/*
 * Describes stored payment methods and the transactions that can point to one through
 * `payment_method_id`.
 */
import type {
  PaymentMethod,
  PaymentMethodReferenceType,
  PaymentTransactionContextType,
  PaymentTransactionReferenceType,
  PaymentTransactionStatus,
} from '../payments.ts';
import type { MediaItemRecord } from './people.ts';
import type { Id, Seconds, Uuid } from './units.ts';

export interface PaymentMethodRecord {
  id: Uuid;
  method: PaymentMethod;
  reference_type: PaymentMethodReferenceType;
  /** The owner's user id as a string. */
  reference_id: string;
  /**
   * Each key may be absent or null, and the type doesn't tie any of them to `method`, so readers
   * have to handle both cases whatever the method is.
   */
  method_data: {
    account_id?: string | null;
    account_name?: string | null;
    account_number?: string | null;
    bank_name?: string | null;
    email_address?: string | null;
    phone_number?: string | null;
    url?: string | null;
  };
}

/** The app overwrites every cached field. */
export interface PaymentTransactionRecord {
  id: Uuid;
  payment_method_id: Uuid | null;
  external_id: string | null;
  /**
   * Needed to interpret `context_id`, which is a plain string for every context type.
   */
  context_type: PaymentTransactionContextType;
  context_id: string;
  reference_type: PaymentTransactionReferenceType;
  /** The meet participant's id, not the user's. */
  reference_id: Id;
  status: PaymentTransactionStatus;
  last_status_at: Seconds | null;
  last_status_by: Id | null;
  created_at: Seconds;
  media: MediaItemRecord[];
}
