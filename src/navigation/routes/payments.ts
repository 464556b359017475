/*
 * Binds the payment paths to overlays, of which only the list of methods is addressable. The
 * manager gets its context and the context's id from the path.
 */
import { overlay } from './rows';

export default [
  overlay('/overlays/payment/methods/list', () => import('~/overlays/payments/PaymentMethodsOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/payment/methods/add', () => import('~/overlays/payments/AddPaymentOverlay')),
  overlay('/overlays/payment/methods/see-receipt', () => import('~/overlays/payments/SeeReceiptOverlay')),
  overlay(
    '/overlays/payments/manager/:context/:contextId',
    () => import('~/overlays/payments/manager/PaymentsManagerOverlay'),
  ),
];
