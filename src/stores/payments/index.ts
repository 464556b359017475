export type { PaymentMethodForm } from './PaymentMethodsServices';
export { PaymentsServices } from './PaymentsServices';
export { PaymentTransaction } from './PaymentTransaction';
export type { TransactionForm, TransactionsQuery } from './PaymentTransactionsAPI';
