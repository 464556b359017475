import type { APIResponse } from '~/common/http';
import { BaseService, type WithModel, type WithModels } from '../base';
import { PaymentTransaction } from './PaymentTransaction';
import {
  PaymentTransactionsAPI,
  type TransactionForm,
  type TransactionsQuery,
} from './PaymentTransactionsAPI';

/** The receipts that players hand in. The callers tell the person of a refusal. */
export class PaymentTransactionServices extends BaseService {
  readonly api = new PaymentTransactionsAPI();

  getTransactions(query: TransactionsQuery): Promise<WithModels<PaymentTransaction>> {
    return this.withModels(PaymentTransaction, this.api.getTransactions(query));
  }

  getTransactionById(id: string): Promise<WithModel<PaymentTransaction>> {
    return this.withModel(PaymentTransaction, this.api.getTransactionById(id));
  }

  upsertTransaction(form: TransactionForm): Promise<WithModel<PaymentTransaction>> {
    return this.withModel(PaymentTransaction, this.api.upsertPaymentTransaction(form));
  }

  deleteTransaction(id: string): Promise<APIResponse> {
    return this.api.deleteTransaction(id);
  }
}
