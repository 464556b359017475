import type {
  PaymentTransactionContextType,
  PaymentTransactionRecord,
  PaymentTransactionReferenceType,
  PaymentTransactionStatus,
} from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../base';

export interface TransactionsQuery {
  contextType: PaymentTransactionContextType;
  contextId: number | string;
  referenceType: PaymentTransactionReferenceType;
  referenceIds: readonly number[];
}

export interface TransactionForm {
  /** Absent for a new one. */
  id?: string;
  paymentMethodId?: string;
  externalId?: string;
  contextType: PaymentTransactionContextType;
  contextId: number | string;
  referenceType: PaymentTransactionReferenceType;
  referenceId: number;
  status?: PaymentTransactionStatus;
  /** Such as "image/jpeg". */
  receiptFileType?: string;
  receiptFileB64?: string;
}

export class PaymentTransactionsAPI extends BaseAPI {
  getTransactions({ contextType, contextId, referenceType, referenceIds }: TransactionsQuery) {
    return this.gateway.sendWithToken<PaymentTransactionRecord[]>('GET', '/payments/transactions', {
      context_type: contextType,
      context_id: contextId,
      reference_type: referenceType,
      reference_ids: referenceIds,
    });
  }
  getTransactionById(id: string) {
    return this.gateway.sendWithToken<PaymentTransactionRecord>('GET', path`/payments/transactions/${id}`);
  }
  upsertPaymentTransaction(form: TransactionForm, requestId?: string) {
    const transaction = {
      id: form.id,
      payment_method_id: form.paymentMethodId,
      external_id: form.externalId,
      context_type: form.contextType,
      context_id: form.contextId,
      reference_type: form.referenceType,
      reference_id: form.referenceId,
      status: form.status,
      receipt_file_type: form.receiptFileType,
      receipt_file_b64: form.receiptFileB64,
    };
    return this.gateway.sendWithToken<PaymentTransactionRecord>(
      'PUT',
      '/payments/transactions',
      transaction,
      { requestId },
    );
  }
  deleteTransaction(id: string) {
    return this.gateway.sendWithToken('DELETE', path`/payments/transactions/${id}`);
  }
}
