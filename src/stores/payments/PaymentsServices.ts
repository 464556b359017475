import { BaseService } from '../base';
import { PaymentMethodsServices } from './PaymentMethodsServices';
import { PaymentTransactionServices } from './PaymentTransactionServices';

/** The app processes no payments. It only shows how to pay somebody, and stores receipts. */
export class PaymentsServices extends BaseService {
  readonly methods = new PaymentMethodsServices(this.services, this.states);
  readonly transactions = new PaymentTransactionServices(this.services, this.states);
}
