import { type App, openApp } from '../../../test/openApp';
import { PaymentTransaction } from '.';

let app: App;
beforeEach(() => {
  app = openApp();
});

test('a transaction has one receipt, and clears the fields that a new record lacks', () => {
  const open = (media: unknown) => new PaymentTransaction(app.states, { id: 't', status: 0, media });
  expect(
    [open([]), open(null), open({ id: 'm' }), open([{ id: 'm' }, { id: 'n' }])].map(({ media }) => media?.id),
  ).toEqual([undefined, undefined, 'm', 'm']);
  const one = open([{ id: 'm' }]);
  expect([one.status, new PaymentTransaction(app.states, one.toJSON()).media?.id]).toEqual([0, 'm']);
  one.parseJson({ id: 't' });
  expect([one.status, one.media]).toEqual([null, null]);
});

test('successful responses have models, failed ones do not', async () => {
  const { methods, transactions } = app.services.payments;
  app.answers((call) => [
    200,
    call.includes('methods') ? [{ id: 'p' }] : call.endsWith('/t') ? { id: 't' } : [{ id: 't' }],
  ]);
  expect((await methods.getUserPaymentMethod(7)).models?.[0]!.id).toBe('p');
  expect((await transactions.getTransactionById('t')).model?.id).toBe('t');
  const query = { contextType: 2, contextId: '5', referenceType: 1, referenceIds: [101] } as const;
  expect((await transactions.getTransactions(query)).models).toHaveLength(1);
  expect(app.sent.at(-1)!.body).toEqual({
    context_type: 2,
    context_id: '5',
    reference_type: 1,
    reference_ids: [101],
  });
  app.answers(() => [520]);
  expect(await transactions.getTransactions(query)).not.toHaveProperty('models');
});

test.each([
  [true, 'p'],
  [false, undefined],
])('a method that is edited (%s) is sent with the id %s', async (isEditing, id) => {
  const form = {
    id: 'p',
    method: 'Bank',
    referenceType: 1,
    referenceId: 7,
    methodData: { email: 'a@b.c', url: '' },
  } as const;
  await app.services.payments.methods.upsertPaymentMethods({ ...form, isEditing });
  const { body } = app.sent[0]!;
  expect([body.id, body.reference_id]).toEqual([id, '7']);
  expect(JSON.parse(JSON.stringify(body.method_data))).toEqual({ email_address: 'a@b.c', url: '' });
});
