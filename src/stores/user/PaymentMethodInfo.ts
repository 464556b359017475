import { PaymentMethod, type PaymentMethodRecord, PaymentMethodReferenceType } from 'contract';
import { model, nullable, oneOf, one, text } from '../base';
import { labelOf, SUPPORTED_PAYMENT_METHODS } from './paymentMethods';

/** The details of an account; each kind of payment method uses some of them. */
export class PaymentMethodData extends model<PaymentMethodRecord['method_data']>()({
  accountId: nullable(text('account_id')),
  accountName: nullable(text('account_name')),
  accountNumber: nullable(text('account_number')),
  bankName: nullable(text('bank_name')),
  email: nullable(text('email_address')),
  phone: nullable(text('phone_number')),
  url: nullable(text('url')),
}) {}

/** How other players may pay someone. The app itself moves no money. */
export class PaymentMethodInfo extends model<PaymentMethodRecord>()({
  /** Empty while the method is being created. */
  id: text('id'),
  method: oneOf('method', PaymentMethod.Other as PaymentMethod),
  referenceType: oneOf('reference_type', PaymentMethodReferenceType.User as PaymentMethodReferenceType),
  referenceId: text('reference_id'),
  methodData: one('method_data', () => PaymentMethodData),
}) {
  get ui() {
    return SUPPORTED_PAYMENT_METHODS.find(({ method }) => method === this.method)!;
  }

  get title(): string {
    const { bankName, accountName } = this.methodData ?? {};
    if (this.method === PaymentMethod.BankTransfer && bankName) return bankName;
    if (this.method === PaymentMethod.Other && accountName) return accountName;
    return labelOf(this.ui);
  }

  /** The account detail that a payer needs to copy. */
  get subName(): string {
    const { accountId, accountNumber, email, phone, url } = this.methodData ?? {};
    return accountNumber || accountId || email || phone || url || '';
  }
}
