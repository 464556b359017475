import type { PaymentMethodRecord, PaymentMethodReferenceType } from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../base';

export class PaymentMethodsAPI extends BaseAPI {
  getUserPaymentMethods(reference_type: PaymentMethodReferenceType, reference_id: number) {
    return this.gateway.sendWithToken<PaymentMethodRecord[]>('GET', '/payments/methods', {
      reference_type,
      reference_id,
    });
  }
  /** Creates a method if there is no id. */
  upsertPaymentMethods(method: Omit<PaymentMethodRecord, 'id'> & { id?: string }, requestId?: string) {
    return this.gateway.sendWithToken<PaymentMethodRecord>('PUT', '/payments/methods', method, { requestId });
  }
  deletePaymentMethods(id: string) {
    return this.gateway.sendWithToken('DELETE', path`/payments/methods/${id}`);
  }
}
