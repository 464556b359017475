import { PaymentMethodReferenceType } from '../../contract/index.ts';
import { oneOf } from '../core/http/input.ts';
import type { Call } from '../core/http/call.ts';
import { invalid } from '../core/http/errors.ts';
import { pictureIn } from '../core/pictures.ts';
import { need } from '../core/auth/permissions.ts';
import type { Routes } from '../core/http/routes.ts';
import { deleteMethod, mayReadMethods, methodsOf, saveMethod } from './methods.ts';
import {
  deleteTransaction,
  saveTransaction,
  storedReceipt,
  transactionOf,
  transactionsIn,
} from './transactions.ts';

const receiptIn = ({ input }: Call) => pictureIn(input, 'receipt_file_b64');

export function paymentsRoutes(on: Routes): void {
  on.get('/payments/methods', ({ viewer, input }) => {
    oneOf(PaymentMethodReferenceType, input.integer('reference_type') ?? PaymentMethodReferenceType.User);
    const owner = input.integer('reference_id');
    if (owner == null) throw invalid();
    need(mayReadMethods(viewer, owner));
    return methodsOf(owner);
  });
  on.put('/payments/methods', ({ viewer, input }) => saveMethod(viewer, input));
  on.del('/payments/methods/:id', (call) => deleteMethod(call.viewer, call.param('id')));

  on.get('/payments/transactions', ({ viewer, input }) => transactionsIn(viewer, input));
  on.get('/payments/transactions/:id', (call) => transactionOf(call.viewer, call.param('id')));
  on.withPicture.put('/payments/transactions', receiptIn, ({ viewer, input }, receipt) =>
    saveTransaction(viewer, input, receipt && storedReceipt(receipt)),
  );
  on.del('/payments/transactions/:id', (call) => deleteTransaction(call.viewer, call.param('id')));
}
