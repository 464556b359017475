import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  MeetFeeType,
  type MeetParticipantRecord,
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetParticipantType,
  PaymentMethod,
} from 'contract';
import { paymentModelOf } from '~/components/payments';
import { links } from '~/platform/links';
import type { PickedImage } from '~/platform/photos';
import stores from '~/stores';
import { createMatchMeet, PIXEL, sendReceipt } from '../../../../test/api/meets';
import { as, dev, openPage } from '../../../../test/pages';

test('a payer sees the account that the collector has added meanwhile, and pays until marked as paid or it is canceled', async () => {
  const [host, payer] = [await as('hanh'), await as('linh')];
  const fields = { fee_type: MeetFeeType.PerPax, fee_amount: 50_000 };
  const id = await createMatchMeet(host, { guests: 0, players: [payer], fields });
  await openPage(`/overlays/meet-detail/${id}?tab=payment`);
  await screen.findByText('Payment methods');
  expect(screen.queryByText('0901234567')).toBeNull();

  const method_data = { phone_number: '0901234567' };
  await host.send('PUT', '/payments/methods', { method: PaymentMethod.MoMo, method_data });
  await fireEvent.press(screen.getByRole('tab', { name: 'Details' }));
  await fireEvent.press(screen.getByRole('tab', { name: 'Payment' }));
  expect(await screen.findByText('0901234567')).toBeTruthy();

  expect(screen.getByRole('button', { name: 'Add your receipt' })).toBeTruthy();
  const { participants } = await host.send('GET', `/meets/${id}`);
  const own = participants.find((entry: MeetParticipantRecord) => entry.reference_id === payer.id);
  await host.send('PUT', `/meets/${id}/participants/${own.id}`, { tags: [MeetParticipantTag.Paid] });
  await act(() => stores.services.meets.loadMeetById(id));
  expect(screen.queryByRole('button', { name: 'Add your receipt' })).toBeNull();
  expect(screen.getByText('All settled, nothing left to pay')).toBeTruthy();
  await host.send('PUT', `/meets/${id}/cancellation`);
  await act(() => stores.services.meets.loadMeetById(id));
  // The money may be due back.
  expect(screen.queryByText('All settled, nothing left to pay')).toBeNull();
});

test.each([
  ['payer', 'linh'],
  ['collector', 'hanh'],
])('the %s of a split fee reads that it still changes', async (_, user) => {
  const host = await as('hanh');
  const fields = { fee_type: MeetFeeType.TotalAutoSplit, fee_amount: 90_000 };
  const id = await createMatchMeet(host, { guests: 0, players: [await as('linh')], fields });
  await openPage(`/overlays/meet-detail/${id}?tab=payment`, { user });
  await screen.findByText(/Best to settle up once the list is final/);
});

test("a player's page names whom they still pay for, with guests who have a spot", async () => {
  const [host, payer] = [await as('hanh'), await as('linh')];
  const fields = { fee_type: MeetFeeType.PerPax, fee_amount: 50_000, fee_currency: 'VND', community_id: 1 };
  const id = await createMatchMeet(host, { guests: 0, players: [payer], fields });
  const guest = {
    ref_type: MeetParticipantType.PlusOne,
    ref_id: payer.id,
    status: MeetParticipantStatus.Approved,
  };
  const bring = (name: string, status: MeetParticipantStatus = MeetParticipantStatus.Approved) =>
    host.send('POST', `/meets/${id}/participants`, { ...guest, status, external_ref: { name } });
  await bring('Mia');
  const ben = await bring('Ben', MeetParticipantStatus.Hold);
  await host.send('PUT', '/payments/methods', {
    method: PaymentMethod.Paypal,
    method_data: { account_id: 'hanh' },
  });
  await openPage(`/overlays/meet-detail/${id}?tab=payment`);
  await screen.findByText('Left to pay: 100.000 ₫ (Linh Trần, Mia)');
  await fireEvent.press(screen.getByRole('button', { name: /^Copy: .*(Fee|Left)/ }));
  await screen.findByText('Copied: 100000');
  const open = jest.spyOn(links, 'open').mockResolvedValue(undefined as never);
  const asksFor = async (amount: string) => {
    await fireEvent.press(await screen.findByRole('button', { name: 'Open PayPal.Me' }));
    await fireEvent.press(await screen.findByText('Open PayPal.Me'));
    await waitFor(() => expect(open).toHaveBeenLastCalledWith(`https://paypal.me/hanh/${amount}`));
  };
  await asksFor('100000VND');

  const own = await sendReceipt(payer, id);
  await fireEvent.press(screen.getByRole('tab', { name: 'Details' }));
  await fireEvent.press(screen.getByRole('tab', { name: 'Payment' }));
  await screen.findByText('Receipt');
  expect(screen.queryByText(/^Left to pay/)).toBeNull();
  await asksFor('50000VND');

  // The receipt is for both, but a guest who gets a spot later is still to be paid for.
  await host.send('PUT', `/meets/${id}/participants/${own.id}`, { tags: [MeetParticipantTag.Paid] });
  await act(() => stores.services.meets.loadMeetById(id));
  await screen.findByText(/^All settled/);
  await dev('PUT', 'clock', { by: 60 });
  await host.send('PUT', `/meets/${id}/participants/${ben.id}`, { status: MeetParticipantStatus.Approved });
  await act(() => stores.services.meets.loadMeetById(id));
  await screen.findByText('Left to pay: 50.000 ₫ (Ben)');
});

test("a player reads that their receipt wasn't accepted, until they send another", async () => {
  const [host, payer] = [await as('hanh'), await as('linh')];
  const fields = { fee_type: MeetFeeType.PerPax, fee_amount: 50_000, fee_currency: 'VND', community_id: 1 };
  const id = await createMatchMeet(host, { guests: 0, players: [payer], fields });
  const own = await sendReceipt(payer, id);
  await openPage(`/overlays/meet-detail/${id}?tab=payment`);
  await screen.findByText('Receipt');
  await host.send('PUT', `/meets/${id}/participants/${own.id}`, { tags: [MeetParticipantTag.Unpaid] });
  await act(() => stores.services.meets.loadMeetById(id));
  await screen.findByText('Left to pay: 50.000 ₫ (Linh Trần)');
  await sendReceipt(payer, id);
  await act(() => stores.services.meets.loadMeetById(id));
  expect(screen.queryByText(/^Left to pay/)).toBeNull();
});

test('nothing is left to pay while a receipt is being uploaded', async () => {
  const [host, payer] = [await as('hanh'), await as('linh')];
  const fields = { fee_type: MeetFeeType.PerPax, fee_amount: 50_000 };
  const id = await createMatchMeet(host, { guests: 0, players: [payer], fields });
  await openPage(`/overlays/meet-detail/${id}`);
  const tab = await screen.findByRole('tab', { name: 'Payment' });
  const meet = stores.states.meets.getByMeetId(id)!;
  const payment = paymentModelOf(meet.userParticipant);
  payment.select(meet);
  const { transactions } = stores.services.payments;
  const reply = Promise.withResolvers<any>();
  jest.spyOn(transactions, 'upsertTransaction').mockReturnValueOnce(reply.promise);
  const sent = payment.submit({ uri: 'receipt.png', type: 'image/png', data: PIXEL } as PickedImage);
  await fireEvent.press(tab);
  await screen.findByText('Receipt');
  expect(screen.queryByText(/^Left to pay/)).toBeNull();
  reply.resolve({});
  await act(() => sent);
});

test('a player on the waitlist reads that they have no spot yet', async () => {
  const host = await as('hanh');
  const fields = { fee_type: MeetFeeType.TotalAutoSplit, fee_amount: 90_000, num_players: 1 };
  const id = await createMatchMeet(host, { guests: 0, players: [await as('linh')], fields });
  await openPage(`/overlays/meet-detail/${id}?tab=payment`);
  await screen.findByText("You don't have a spot yet. Best to pay once you do.");
  expect(screen.queryByText(/Best to settle up/)).toBeNull();
});
