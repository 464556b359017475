/*
 * Checks the payment model against a test app whose server answers are scripted: first the fee
 * texts and split amounts, then uploads, deletions and loads that overlap. `setUp` builds the app,
 * a meet with one stored receipt and a model that has it selected. The later tests script the
 * responses with `app.answers`, hold some of them back to force a certain order, and then compare
 * the requests sent and the receipts left.
 */
import {
  CommunitiesCatalogue,
  MeetFeeType,
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetStatus,
  type MeetRecord,
} from 'contract';
import type { PickedImage } from '~/platform/photos';
import { parseAmount } from '~/components/forms/parseAmount';
import { Meet } from '~/stores/meets';
import { host, meet as meetRecord, participant } from '../../../test/records/meets';
import { ME, openApp } from '../../../test/openApp';
import { isUploadingReceipt, MeetPaymentModel, paymentModelOf } from './MeetPaymentModel';

const PHOTO = { uri: 'file:///receipt.jpg', type: 'image/jpeg', data: 'AAAA' } as PickedImage;
/** Of another player than the signed-in one. */
const receipt = (id: string) => ({ id, reference_id: 102, media: [{ id: `photo-${id}` }] });

/** Who didn't come owes their share as before. */
const WITH_PUNCH_CARD = [
  host,
  participant({ id: 101, tags: [MeetParticipantTag.NoShow] }),
  participant({ id: 102, tags: [MeetParticipantTag.PunchCard] }),
  participant({ id: 103, status: MeetParticipantStatus.Waitlist }),
];

/** Two of four pay. */
const SHARERS_OF_FOUR = [...WITH_PUNCH_CARD, participant({ id: 104, tags: [MeetParticipantTag.FeeWaived] })];

/**
 * The signed-in user is participant 101, while the receipt belongs to 102. Selecting it makes 102
 * the payer, so a test can tell an upload for the chosen player from one for the user.
 */
function setUp(record: Partial<MeetRecord> = {}) {
  const app = openApp();
  const participants = [
    host,
    participant({ id: 101, reference_id: ME }),
    participant({ id: 102, reference_id: 9 }),
  ];
  const meet = new Meet(app.states, {
    ...meetRecord({ participants, ...record }),
    payment_transactions: [receipt('old')],
  });
  // The model is created outside a component here, so its stores are assigned by hand.
  const model = Object.assign(new MeetPaymentModel(), { stores: app });
  model.select(meet, meet.paymentTransactions[0]);
  return { app, meet, model, storedIds: () => meet.paymentTransactions.map(({ id }) => id) };
}

// The 100 is split by who shares it, not by who is listed. In the punch card case the host and the
// no-show share, while the punch card holder and the waitlisted player do not, which gives $50.
// With no participants there is no share, so the total is shown.
test.each<[Partial<MeetRecord>, string]>([
  [{ fee_type: MeetFeeType.PerPax }, '$100'],
  [{ fee_type: MeetFeeType.TotalAutoSplit }, '$33.33 (split between 3 players)'],
  [{ fee_type: MeetFeeType.TotalAutoSplit, participants: [] }, '$100 total, split evenly'],
  [{ fee_type: MeetFeeType.TotalAutoSplit, participants: WITH_PUNCH_CARD }, '$50 (split between 2 players)'],
  [{ fee_type: MeetFeeType.PerPax, fee_amount: null }, 'Not stated'],
])('the fee of %j', (record, text) => {
  const meet = { community_id: 4, fee_amount: 100, fee_currency: 'USD', ...record };
  expect(setUp(meet).model.feeStr).toBe(text);
});

// Four players are approved and two of them pay. With 12 spots, 8 are free, so 2 + 8 = 10 would
// share and each pays $10. With 2 spots none is free, and the advice names no amount. A meet that
// has started or is cancelled gets no advice, nor does a fee per player.
test.each<[Partial<MeetRecord>, string | null]>([
  [{ num_players: 12 }, '$10 each with 10 players'],
  [{ num_players: 2 }, 'with the number of players'],
  [{ num_players: 12, participants: [] }, '$8.33 each with 12 players'],
  [{ num_players: 12, start_datetime: 1 }, null],
  [{ num_players: 12, status: MeetStatus.Cancelled }, null],
  [{ num_players: 12, fee_type: MeetFeeType.PerPax }, null],
])('the advice on a fee with %j', (record, text) => {
  // `record` is spread after `fee`, so that a case can override the fee type.
  const fee = { fee_type: MeetFeeType.TotalAutoSplit, fee_amount: 100, fee_currency: 'USD' };
  const { splitAdvice } = setUp({ community_id: 4, participants: SHARERS_OF_FOUR, ...fee, ...record }).model;
  expect(splitAdvice).toEqual(text && expect.stringContaining(text));
});

test('a share has the decimals of its currency, and is shown as it is copied in every town', () => {
  const whole = new Set<string>();
  for (const { id, locale, currency } of CommunitiesCatalogue.communities) {
    const split = { fee_type: MeetFeeType.TotalAutoSplit, fee_amount: 400_000 };
    const { model } = setUp({ ...split, community_id: id, fee_currency: currency });
    // The suffix about the split is cut off, and the rest must parse back to exactly the
    // calculated share in the town's own number format.
    expect(parseAmount(locale, model.feeStr.replace(/ \(split .*/, ''))).toBe(model.calculatedFee);
    // 400,000 among three players is 133,334 in a currency without decimals and 133,333.33 in one
    // with two.
    expect([133_334, 133_333.33]).toContain(model.calculatedFee);
    if (Number.isInteger(model.calculatedFee)) whole.add(currency);
  }
  expect([...whole]).toEqual(expect.arrayContaining(['JPY', 'KRW', 'VND']));
  expect([...whole]).not.toContain('EUR');
});

test("a player's new receipt is stored before their old one is deleted", async () => {
  const { app, model, storedIds } = setUp();
  // The same answer serves both the upload and the deletion.
  app.answers(() => [200, receipt('new')]);
  await model.submit(PHOTO);
  expect(app.sent.map(({ call }) => call)).toEqual([
    'PUT /payments/transactions',
    'DELETE /payments/transactions/old',
  ]);
  // The new receipt is filed under the player who pays, not under the signed-in user.
  expect(app.sent[0]!.body).toMatchObject({ reference_id: 102 });
  expect(storedIds()).toEqual(['new']);
});

test('after the upload, a receipt is refused only if a host has refused the new one', async () => {
  const record = (tags: MeetParticipantTag[]) =>
    meetRecord({ participants: [participant({ id: 102, reference_id: 9, tags })] });
  // This meet goes through the app's store instead of the one from `setUp`, so that the reload
  // within `submit` updates the very object that the assertions read.
  const { app, model } = setUp();
  const [meet] = app.states.meets.merge([record([MeetParticipantTag.Unpaid])]);
  model.select(meet!);
  const tagsAfter = async (tags: MeetParticipantTag[]) => {
    app.answers((call) => [200, call.startsWith('GET /meets/') ? record(tags) : receipt('new')]);
    await model.submit(PHOTO);
    return meet!.participants[0]!.tags;
  };
  // The host was quicker than the response.
  expect(await tagsAfter([MeetParticipantTag.Unpaid])).toEqual([MeetParticipantTag.Unpaid]);
  // The order of the two calls matters. The first leaves the tag in place, and that tag is what
  // makes the second `submit` reload the meet and pick up the empty list.
  expect(await tagsAfter([])).toEqual([]);
});

test('a failed upload or deletion keeps the receipt and releases the controls', async () => {
  const { app, model, storedIds } = setUp();
  app.answers(() => [500, null]);
  await model.submit(PHOTO);
  // One request means that the failed upload was not followed by a deletion of the old receipt.
  expect(app.sent).toHaveLength(1);
  await model.deleteExistingTransaction();
  expect(model).toMatchObject({ hasProof: true, isUploading: false, isDeleting: false });
  expect(storedIds()).toEqual(['old']);
});

test('a page that opens during an upload shows the receipt, and goes on with it', async () => {
  const { app, meet, model } = setUp();
  let respond!: (answer: [number, unknown]) => void;
  app.answers((call) =>
    call.startsWith('PUT') ? new Promise((resolve) => (respond = resolve)) : [204, null],
  );
  // Not awaited: `submit` runs up to its first request at once, so the upload is already
  // registered when the next lines look for it.
  const upload = model.submit(PHOTO);
  const payer = meet.participants.find(({ id }) => id === 102);
  const opened = paymentModelOf(payer);
  expect([opened.media?.localPath, isUploadingReceipt(102)]).toEqual([PHOTO.uri, true]);
  respond([200, receipt('new')]);
  await upload;
  expect([opened.existingTransaction?.id, isUploadingReceipt(102)]).toEqual(['new', false]);
  // Once the upload is over, its model is no longer shared and a new page gets one of its own.
  expect(paymentModelOf(payer)).not.toBe(opened);
});

test('an upload during a slow load goes to the chosen participant', async () => {
  const { app, meet, model } = setUp();
  // The loads never finish, and the upload fails so that no deletion follows it and the PUT stays
  // the last request.
  app.answers((call) => (call.startsWith('PUT') ? [500, null] : new Promise(() => {})));
  void model.load(meet, null, 101);
  await model.submit(PHOTO);
  expect(app.sent.at(-1)!.body).toMatchObject({ reference_id: 101 });
});

// The list is requested before the upload but answered after it, so it still names the old
// receipt.
test('a list of receipts from before an upload does not bring back the old one', async () => {
  const { app, meet, model } = setUp();
  let respond!: (answer: [number, unknown]) => void;
  const answers: Record<string, any> = {
    GET: new Promise((resolve) => (respond = resolve)),
    PUT: [200, receipt('new')],
    DELETE: [204, null],
  };
  app.answers((call) => answers[call.split(' ')[0]!]);
  const loaded = model.load(meet, null, null, true);
  await model.submit(PHOTO);
  respond([200, [receipt('old')]]);
  await loaded;
  expect(model.existingTransaction?.id).toBe('new');
  // The second load has no write after its request, so its empty list counts and clears the
  // receipt.
  answers.GET = [200, []];
  await model.load(meet, null, null, true);
  expect(model.hasProof).toBe(false);
});
