import { fireEvent, screen } from '@testing-library/react-native';
import { MeetFeeType, MeetParticipantStatus, PaymentMethod } from 'contract';
import { as, openPage } from '../../../../test/pages';

test('a payer who comes back to the tab sees the account that the collector has added meanwhile', async () => {
  const [host, payer] = [await as('hanh'), await as('linh')];
  const { id } = await host.send('POST', '/meets', {
    name: 'Early doubles',
    sport_id: 1,
    community_id: 1,
    start_datetime: Math.floor(Date.now() / 1000) + 3 * 86400,
    duration: 7200,
    num_players: 4,
    auto_approval: true,
    fee_type: MeetFeeType.PerPax,
    fee_amount: 50_000,
  });
  const entry = { ref_type: 1, ref_id: payer.id, status: MeetParticipantStatus.Approved };
  await payer.send('POST', `/meets/${id}/participants`, entry);
  await openPage(`/overlays/meet-detail/${id}?tab=payment`);
  await screen.findByText('Payment methods');
  expect(screen.queryByText('0901234567')).toBeNull();

  const method_data = { phone_number: '0901234567' };
  await host.send('PUT', '/payments/methods', { method: PaymentMethod.MoMo, method_data });
  await fireEvent.press(screen.getByRole('tab', { name: 'Details' }));
  await fireEvent.press(screen.getByRole('tab', { name: 'Payment' }));
  expect(await screen.findByText('0901234567')).toBeTruthy();
});
