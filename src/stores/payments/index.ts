export { PaymentsServices } from './PaymentsServices';
export { PaymentTransaction } from './PaymentTransaction';
