import type { APIResponse } from '~/common/http';
import { BaseService, type WithModel, type WithModels, type WriteOptions } from '../base';
import { PaymentTransaction } from './PaymentTransaction';
import {
  PaymentTransactionsAPI,
  type TransactionForm,
  type TransactionsQuery,
} from './PaymentTransactionsAPI';

/** The payment receipts that players submit. */
export class PaymentTransactionServices extends BaseService {
  readonly api = new PaymentTransactionsAPI();

  getTransactions(query: TransactionsQuery): Promise<WithModels<PaymentTransaction>> {
    return this.withModels(PaymentTransaction, this.api.getTransactions(query));
  }

  getTransactionById(id: string): Promise<WithModel<PaymentTransaction>> {
    return this.withModel(PaymentTransaction, this.api.getTransactionById(id));
  }

  async upsertTransaction(
    form: TransactionForm,
    options?: WriteOptions,
  ): Promise<WithModel<PaymentTransaction>> {
    const response = form.id
      ? this.api.upsertPaymentTransaction(form)
      : this.createOnce(
          options?.draft ?? {},
          (requestId) => this.api.upsertPaymentTransaction(form, requestId),
          ({ id }) => this.api.upsertPaymentTransaction({ ...form, id }),
        );
    return this.showFailure(await this.withModel(PaymentTransaction, response), options);
  }

  async deleteTransaction(id: string): Promise<APIResponse> {
    return this.showFailure(await this.api.deleteTransaction(id));
  }
}
