import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { MeetFeeType, MeetParticipantStatus, MeetParticipantType } from 'contract';
import { paymentModelOf } from '~/components/payments';
import type { PickedImage } from '~/platform/photos';
import stores from '~/stores';
import { createMatchMeet, PIXEL, sendReceipt } from '../../../../test/api/meets';
import { as, dev, openPage } from '../../../../test/pages';

test('guests and reserved spots have the names that they have among the participants', async () => {
  const host = await as('hanh');
  const id = await createMatchMeet(host, {
    guests: 0,
    fields: { fee_type: MeetFeeType.PerPax, fee_amount: 5 },
  });
  const add = (entry: object) =>
    host.send('POST', `/meets/${id}/participants`, { status: MeetParticipantStatus.Approved, ...entry });
  await add({ ref_type: MeetParticipantType.PlusOne, ref_id: host.id });
  await add({ ref_type: MeetParticipantType.PlusOne, ref_id: host.id, external_ref: { name: 'Ben' } });
  await add({ ref_type: MeetParticipantType.Reserved });
  await openPage(`/overlays/payments/manager/meet/${id}`, { user: 'hanh' });
  await screen.findByText('Ben');
  for (const name of ['Hạnh Phạm', "Hạnh Phạm's +1", 'Reserved'])
    expect(screen.getAllByText(name)).toHaveLength(1);
});

test("a player's receipt is also for their guests who had a spot by then", async () => {
  const host = await as('hanh');
  const id = await createMatchMeet(host, {
    guests: 0,
    fields: { fee_type: MeetFeeType.PerPax, fee_amount: 5 },
  });
  const bring = (name: string, status: MeetParticipantStatus = MeetParticipantStatus.Approved) =>
    host.send('POST', `/meets/${id}/participants`, {
      status,
      ref_type: MeetParticipantType.PlusOne,
      ref_id: host.id,
      external_ref: { name },
    });
  await bring('Ben');
  const mia = await bring('Mia', MeetParticipantStatus.Hold);
  await sendReceipt(host, id);
  await dev('PUT', 'clock', { by: 60 });
  await host.send('PUT', `/meets/${id}/participants/${mia.id}`, { status: MeetParticipantStatus.Approved });
  await openPage(`/overlays/payments/manager/meet/${id}`, { user: 'hanh' });
  await fireEvent.press(await screen.findByText('With receipt'));
  const names = ['Hạnh Phạm', 'Ben', 'Mia'].filter((name) => screen.queryByText(name));
  expect(names).toEqual(['Hạnh Phạm', 'Ben']);

  await fireEvent.press(within(screen.getByLabelText('Ben')).getByText('See receipt'));
  await screen.findByText("Hạnh Phạm's receipt");
});

test('a receipt that is stored before its page opens is shown there', async () => {
  const id = await createMatchMeet(await as('hanh'), {
    guests: 0,
    fields: { fee_type: MeetFeeType.PerPax, fee_amount: 5 },
  });
  await openPage(`/overlays/payments/manager/meet/${id}`, { user: 'hanh' });
  await screen.findByText('Hạnh Phạm');
  const meet = stores.states.meets.getByMeetId(id)!;
  const [participant] = meet.participants;
  const payment = paymentModelOf(participant);
  payment.select(meet, null, participant!.id);
  await act(() => payment.submit({ uri: 'receipt.png', type: 'image/png', data: PIXEL } as PickedImage));
  await act(() =>
    stores.services.navigation.post('/overlays/payment/methods/see-receipt', { meet, participant }),
  );
  await screen.findByText('Uploaded by Hạnh Phạm');
});
