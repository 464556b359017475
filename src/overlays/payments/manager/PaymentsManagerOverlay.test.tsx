import { act, screen } from '@testing-library/react-native';
import { MeetFeeType, MeetParticipantStatus, MeetParticipantType } from 'contract';
import { paymentModelOf } from '~/components/payments';
import type { PickedImage } from '~/platform/photos';
import stores from '~/stores';
import { createMatchMeet } from '../../../../test/api/meets';
import { as, openPage } from '../../../../test/pages';

const PIXEL =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';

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
