import { notBuiltYet } from '../NotBuiltYet';
import { overlay } from './rows';

export default [
  overlay('/overlays/payment/methods/list', notBuiltYet('PaymentMethodsOverlay'), { addressable: true }),
  overlay('/overlays/payment/methods/add', notBuiltYet('AddPaymentOverlay')),
  overlay('/overlays/payment/methods/see-receipt', notBuiltYet('SeeReceiptOverlay')),
  overlay('/overlays/payments/manager/:context/:contextId', notBuiltYet('PaymentsManagerOverlay')),
];
