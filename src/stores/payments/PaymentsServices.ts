import { BaseService } from '../base';
import { PaymentMethodsServices } from './PaymentMethodsServices';
import { PaymentTransactionServices } from './PaymentTransactionServices';

/** The app moves no money: it tells how to pay somebody, and keeps the receipts. */
export class PaymentsServices extends BaseService {
  readonly methods = new PaymentMethodsServices(this.services, this.states);
  readonly transactions = new PaymentTransactionServices(this.services, this.states);
}
