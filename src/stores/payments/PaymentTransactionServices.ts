import type { APIResponse } from '~/common/http';
import { BaseService } from '../base';
import { PaymentTransaction } from './PaymentTransaction';
import {
  PaymentTransactionsAPI,
  type TransactionForm,
  type TransactionsQuery,
} from './PaymentTransactionsAPI';

type OneTransaction = APIResponse & { model?: PaymentTransaction };

/** The receipts that players hand in. The callers tell the person of a refusal. */
export class PaymentTransactionServices extends BaseService {
  readonly api = new PaymentTransactionsAPI();

  async getTransactions(query: TransactionsQuery): Promise<APIResponse & { models?: PaymentTransaction[] }> {
    const response = await this.api.getTransactions(query);
    if (!response.isSuccess) return response;
    const models = (response.body ?? []).map((record: object) => new PaymentTransaction(this.states, record));
    return Object.assign(response, { models });
  }

  async getTransactionById(id: string): Promise<OneTransaction> {
    return this.withModel(await this.api.getTransactionById(id));
  }

  async upsertTransaction(form: TransactionForm): Promise<OneTransaction> {
    return this.withModel(await this.api.upsertPaymentTransaction(form));
  }

  deleteTransaction(id: string): Promise<APIResponse> {
    return this.api.deleteTransaction(id);
  }

  private withModel(response: APIResponse): OneTransaction {
    if (!response.isSuccess || !response.body) return response;
    return Object.assign(response, { model: new PaymentTransaction(this.states, response.body) });
  }
}
