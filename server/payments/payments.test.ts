import { randomUUID } from 'node:crypto';
import sharp from 'sharp';
import { newClub, startServer, type Client } from '../testing.ts';
import { answer, newMeet } from '../meets/testing.ts';
import {
  MeetFeeType,
  MeetParticipantStatus,
  MeetParticipantTag,
  ScheduleContext,
  UserRelationsType,
  type MeetRecord,
} from '../../contract/index.ts';

const PER_PERSON = { fee_type: MeetFeeType.PerPax, fee_amount: 50_000 };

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

test('bank details are readable by those who owe a fee, and editable by their owner', async () => {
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
  // Naming someone as the collector of one's own meet must not reveal them.
  const named = { reference_id: host.id, status: 1, is_host: true, is_payment_collector: true };
  const trick = await newMeet(stranger, { ...PER_PERSON, participants: [named] });
  await answer(payer, trick.id, 1);
  await answer(stranger, trick.id, 1);
  expect((await stranger.get(path)).status).toBe(403);
  expect((await payer.put('/payments/methods', { ...method, id: body.id })).status).toBe(403);
  const corrected = { id: body.id, method_data: { ...method.method_data, account_number: '0124' } };
  expect((await host.put('/payments/methods', corrected)).body).toMatchObject({
    method: 'Bank',
    ...corrected,
  });
  const trap = { method: 'Other', method_data: { url: ' javascript:alert(1)' } };
  expect((await host.put('/payments/methods', trap)).status).toBe(400);
  for (const url of ['zalopay://pay/ann', 'pay.example.com:8443/ann']) {
    const { body: saved } = await host.put('/payments/methods', { method: 'Other', method_data: { url } });
    expect(saved.method_data).toEqual({ url });
    await host.del(`/payments/methods/${saved.id}`);
  }
  expect((await host.get(`/users/${host.id}`)).body.payment_methods).toHaveLength(1);
  await host.del(`/payments/methods/${body.id}`);
  expect((await host.get(path)).body).toEqual([]);
});

const canRead = async (viewer: Client, owner: Client) =>
  (await viewer.get(`/payments/methods?reference_type=1&reference_id=${owner.id}`)).status === 200;
test('joining a meet reveals no bank details unless there is a fee to pay', async () => {
  const [owner, player] = [server.newPerson('Owner'), server.newPerson('Player')];
  const { id } = await newMeet(owner);
  const entry = await answer(player, id, 1);
  expect(await canRead(player, owner)).toBe(false);
  await owner.put(`/meets/${id}`, PER_PERSON);
  expect([await canRead(player, owner), await canRead(player, stranger)]).toEqual([true, false]);
  await owner.put(`/meets/${id}/participants/${entry.id}`, { tags: [MeetParticipantTag.Membership] });
  expect(await canRead(player, owner)).toBe(false);
});

test('whoever asks to join reads the bank details until the payee blocks them', async () => {
  const [owner, player] = [server.newPerson('Owner'), server.newPerson('Player')];
  const { id } = await newMeet(owner, { ...PER_PERSON, auto_approval: false });
  expect((await answer(player, id, 1)).status).toBe(MeetParticipantStatus.Requested);
  expect(await canRead(player, owner)).toBe(true);
  await owner.post(`/users/${owner.id}/relations`, {
    type: UserRelationsType.Block,
    target_user_id: player.id,
  });
  expect(await canRead(player, owner)).toBe(false);
});

test('opening the invitation to collect the fees reveals no bank details, but accepting it does', async () => {
  const [treasurer, player] = [server.newPerson('Treasurer'), server.newPerson('Player')];
  const invited = { reference_id: treasurer.id, is_payment_collector: true };
  const meet = await newMeet(stranger, { ...PER_PERSON, participants: [invited] });
  await answer(player, meet.id, 1);
  const entry = meet.participants.find(({ reference_id }) => reference_id === treasurer.id)!;
  const path = `/meets/${meet.id}/participants/${entry.id}`;
  await treasurer.put(`${path}/last_seen`);
  expect(await canRead(player, treasurer)).toBe(false);
  // Its host can't answer for them.
  await stranger.put(path, { status: MeetParticipantStatus.Spectator });
  expect(await canRead(player, treasurer)).toBe(false);
  await answer(treasurer, meet.id, 1);
  expect(await canRead(player, treasurer)).toBe(true);
});

test("a schedule's collector is notified, and shows bank details only after opening one of its meets", async () => {
  const [admin, member] = [server.newPerson('Admin'), server.newPerson('Member')];
  const club = await newClub(admin, [member]);
  const publishedMeet = async (collector: Client, player: Client) => {
    const { body } = await admin.post('/schedules', {
      ...PER_PERSON,
      id: crypto.randomUUID(),
      context: ScheduleContext.Group,
      context_id: club.id,
      start_time: 18 * 3600,
      publish_lead_time: 14 * 86400,
      participants: [
        { reference_id: collector.id, status: 1, is_payment_collector: true },
        { reference_id: player.id, status: 1, is_host: true },
      ],
    });
    nextId = body.meet_ids[1];
    return (await admin.get(`/meets/${body.meet_ids[0]}`)).body;
  };
  let nextId = 0;
  const meet = await publishedMeet(member, admin);
  const playsNextWeek = server.newPerson('Next');
  await answer(playsNextWeek, nextId, 1);
  const canAnybodyPay = async () => [await canRead(admin, member), await canRead(playsNextWeek, member)];
  expect(await canAnybodyPay()).toEqual([false, false]);
  expect((await member.get('/notifications')).body).toContainEqual(
    expect.objectContaining({ title: `You collect the fees for ${meet.name}`, reference_id: meet.id }),
  );
  await member.put(`/meets/${meet.id}/participants/${meet.participants[0].id}/last_seen`);
  expect(await canAnybodyPay()).toEqual([true, true]);

  await publishedMeet(admin, member);
  expect(await canRead(member, admin)).toBe(true);
});

test('a receipt is visible to its sender and the organisers', async () => {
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

  const second = await payer.put('/payments/transactions', receipt);
  expect((await payer.del(`/payments/transactions/${second.body.id}`)).status).toBe(204);

  const seen = async (viewer: Client) =>
    (await viewer.get(`/meets/${meet.id}`)).body.payment_transactions.length;
  expect([await seen(host), await seen(payer), await seen(stranger)]).toEqual([1, 1, 0]);
  expect((await stranger.get(`/payments/transactions/${sent.body.id}`)).status).toBe(403);
  const confirmed = await host.put('/payments/transactions', { id: sent.body.id, status: 2 });
  expect(confirmed.body).toMatchObject({ status: 2, last_status_by: host.id, media: sent.body.media });
  const list = `/payments/transactions?context_type=2&context_id=${meet.id}&reference_type=1&reference_ids[]=${own.id}`;
  expect((await host.get(list)).body).toHaveLength(1);
  const refused = [
    await payer.put('/payments/transactions', { id: sent.body.id, external_id: 'other' }),
    await payer.put('/payments/transactions', receipt),
    await payer.del(`/payments/transactions/${sent.body.id}`),
  ];
  expect(refused.map(({ body }) => body.error_code)).toEqual(Array(3).fill('payment_confirmed'));
  const others = await stranger.put('/payments/transactions', { ...receipt, reference_id: other.id });
  expect(others.status).toBe(200);
  expect(await host.del(`/meets/${meet.id}`)).toMatchObject({ body: { error_code: 'existing_payments' } });
  await host.del(`/payments/transactions/${sent.body.id}`);
  expect((await host.get(list)).body).toEqual([]);
  await stranger.del(`/payments/transactions/${others.body.id}`);
  expect((await payer.get(`/media/${sent.body.media[0].id}`)).status).toBe(404);
  expect((await host.del(`/meets/${meet.id}`)).status).toBe(204);
});

const { Approved, Declined, Invited, Requested, Spectator } = MeetParticipantStatus;
const { Paid, Refunded } = MeetParticipantTag;

describe.each(['tag', 'receipt'])('whoever leaves stays listed with their payment (%s)', (proof) => {
  const removed = { status: Spectator, tags: [], team_id: '' };
  test.each<
    [string, 'own' | 'guest' | 'reserved', object, (player: Client, path: string) => Promise<unknown>]
  >([
    ['whom a host takes off', 'own', {}, (_, path) => host.put(path, removed)],
    ['whose spot a host deletes', 'reserved', {}, (_, path) => host.del(path)],
    ['who cancels', 'own', {}, (player, path) => player.put(path, { status: Declined })],
    [
      'who withdraws a request, which arrives twice',
      'own',
      { auto_approval: false },
      async (player, path) => {
        const withdraw = () => player.del(path, { seen: [Requested] });
        expect([(await withdraw()).status, (await withdraw()).status]).toEqual([204, 204]);
      },
    ],
    [
      'whose bringer removes them, and then once more from the list',
      'guest',
      {},
      async (player, path) => {
        await player.del(path);
        await player.del(path, { seen: [Declined] });
      },
    ],
    [
      'whose bringer cancels',
      'guest',
      {},
      (player, path) => answer(player, Number(path.split('/')[2]), Declined),
    ],
  ])('%s', async (_, whose, settings, leave) => {
    const player = server.newPerson('Payer');
    const { id } = await newMeet(host, { ...PER_PERSON, num_players: 9, ...settings });
    let entry = await answer(player, id, Approved);
    if (whose === 'guest') entry = await answer(player, id, Requested, { ref_type: 3 });
    if (whose === 'reserved') entry = await answer(host, id, Approved, { ref_type: 2, ref_id: null });
    const path = `/meets/${id}/participants/${entry.id}`;
    if (proof === 'tag') await host.put(path, { tags: [Paid] });
    else
      await host.put('/payments/transactions', { context_type: 2, context_id: id, reference_id: entry.id });

    await leave(player, path);
    // A later change of the meet must not drop them either.
    await answer(server.newPerson('Next'), id, Approved);
    const listed = async () => {
      const { participants, payment_transactions } = (await host.get(`/meets/${id}`)).body;
      const held = participants.find((each: { id: number }) => each.id === entry.id);
      return held && [held.status, held.tags, payment_transactions.length];
    };
    const [tags, receipts] = proof === 'tag' ? [[Paid], 0] : [[], 1];
    expect(await listed()).toEqual([Declined, tags, receipts]);
    expect((await host.del(`/meets/${id}`)).body).toMatchObject({ error_code: 'existing_payments' });

    // Once the money is back, the host can take them off the list.
    await host.put(path, { tags: [Refunded] });
    expect(await listed()).toEqual([Declined, [Refunded], receipts]);
    await host.del(path);
    expect(await listed()).toBeUndefined();
  });
});

test('a guest who has paid and comes back with the same player is listed once, as paid', async () => {
  const player = server.newPerson('Payer');
  const { id } = await newMeet(host, { ...PER_PERSON, num_players: 9 });
  const brings = (name: string, requestId = randomUUID()) =>
    answer(player, id, Approved, { id: requestId, ref_type: 3, external_ref: { name } });
  await answer(player, id, Approved);
  await host.put(`/meets/${id}/participants/${(await brings('Leo')).id}`, { tags: [Paid] });
  for (const status of [Declined, Approved]) await answer(player, id, status);
  const again = randomUUID();
  // The first response is lost.
  for (const [name, requestId] of [['Leo', again], ['Leo', again], ['Mia']] as const)
    await brings(name, requestId);
  const { participants } = (await host.get(`/meets/${id}`)).body as MeetRecord;
  const guests = participants.filter(({ reference_type }) => reference_type === 3);
  expect(guests.map((guest) => [guest.external_reference!.name, guest.status, guest.tags])).toEqual([
    ['Leo', Approved, [Paid]],
    ['Mia', Approved, []],
  ]);
});

test('whoever comes back after a refund owes the fee again', async () => {
  const player = server.newPerson('Payer');
  const { id } = await newMeet(host, PER_PERSON);
  const entry = await answer(player, id, Approved);
  const path = `/meets/${id}/participants/${entry.id}`;
  const receipts = async () => (await player.get(`/meets/${id}`)).body.payment_transactions;
  const receipt = { context_type: 2, context_id: id, reference_id: entry.id };
  for (const invitation of [[], [Invited]]) {
    await player.put('/payments/transactions', receipt);
    await host.put(path, { tags: [Paid, MeetParticipantTag.Guest] });
    await player.put(path, { status: Declined });
    await host.put(path, { tags: [Refunded, MeetParticipantTag.Guest] });
    expect(await receipts()).toHaveLength(1);
    for (const status of invitation) await host.put(path, { status });
    expect((await answer(player, id, Approved)).tags).toEqual([MeetParticipantTag.Guest]);
    expect(await receipts()).toEqual([]);
  }
});
