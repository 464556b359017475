import sharp from 'sharp';
import { startServer, type Client } from '../testing.ts';
import { answer, newMeet } from '../meets/testing.ts';

let server: Awaited<ReturnType<typeof startServer>>;
let host: Client;
let payer: Client;
let stranger: Client;
beforeAll(async () => {
  server = await startServer();
  [host, payer, stranger] = [
    server.newPerson('Hanh'),
    server.newPerson('Linh'),
    server.newPerson('Stranger'),
  ];
});
afterAll(() => server.close());

test('bank details are read by those who have to pay, and changed by their owner', async () => {
  const method = { method: 'Bank', method_data: { account_name: 'HANH PHAM', account_number: '0123' } };
  const { body } = await host.put('/payments/methods', method);
  const path = `/payments/methods?reference_type=1&reference_id=${host.id}`;
  expect((await payer.get(path)).status).toBe(403);
  const meet = await newMeet(host, { fee_type: 2, fee_amount: 50_000 });
  await answer(payer, meet.id, 1);
  expect((await payer.get(path)).body).toMatchObject([
    { id: body.id, ...method, reference_id: String(host.id) },
  ]);
  expect((await stranger.get(path)).status).toBe(403);
  // Nobody opens them by a meet of one's own.
  const named = { reference_id: host.id, status: 1, is_host: true, is_payment_collector: true };
  const trick = await newMeet(stranger, { participants: [named] });
  await answer(payer, trick.id, 1);
  await answer(stranger, trick.id, 1);
  expect((await stranger.get(path)).status).toBe(403);
  expect((await payer.put('/payments/methods', { ...method, id: body.id })).status).toBe(403);
  const trap = { method: 'Other', method_data: { url: ' javascript:alert(1)' } };
  expect((await host.put('/payments/methods', trap)).status).toBe(400);
  expect((await host.get(`/users/${host.id}`)).body.payment_methods).toHaveLength(1);
  await host.del(`/payments/methods/${body.id}`);
  expect((await host.get(path)).body).toEqual([]);
});

test('a receipt is seen by whoever sent it and by the organisers', async () => {
  const meet = await newMeet(host, { fee_type: 2, fee_amount: 50_000 });
  const [own, other] = [await answer(payer, meet.id, 1), await answer(stranger, meet.id, 1)];
  const picture = await sharp({ create: { width: 40, height: 60, channels: 3, background: 'white' } })
    .png()
    .toBuffer();
  const receipt = {
    context_type: 2,
    context_id: String(meet.id),
    reference_type: 1,
    reference_id: own.id,
    receipt_file_type: 'image/png',
    receipt_file_b64: picture.toString('base64'),
    status: 2,
  };
  const sent = await payer.put('/payments/transactions', receipt);
  expect(sent.body).toMatchObject({ reference_id: own.id, status: 0, media: [{ created_by: payer.id }] });
  expect((await payer.put('/payments/transactions', { ...receipt, reference_id: other.id })).status).toBe(
    403,
  );
  expect((await payer.put('/payments/transactions', { ...receipt, receipt_file_b64: 'bm8=' })).status).toBe(
    400,
  );

  const seen = async (viewer: Client) =>
    (await viewer.get(`/meets/${meet.id}`)).body.payment_transactions.length;
  expect([await seen(host), await seen(payer), await seen(stranger)]).toEqual([1, 1, 0]);
  expect((await stranger.get(`/payments/transactions/${sent.body.id}`)).status).toBe(403);
  const confirmed = await host.put('/payments/transactions', { id: sent.body.id, status: 2 });
  expect(confirmed.body).toMatchObject({ status: 2, last_status_by: host.id, media: sent.body.media });
  const list = `/payments/transactions?context_type=2&context_id=${meet.id}&reference_type=1&reference_ids[]=${own.id}`;
  expect((await host.get(list)).body).toHaveLength(1);
  await payer.del(`/payments/transactions/${sent.body.id}`);
  expect((await host.get(list)).body).toEqual([]);
  expect((await payer.get(`/media/${sent.body.media[0].id}`)).status).toBe(404);
});
