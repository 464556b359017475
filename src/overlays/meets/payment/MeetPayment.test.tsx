import { fireEvent, screen } from '@testing-library/react-native';
import { MeetFeeType, PaymentMethod } from 'contract';
import { createMatchMeet } from '../../../../test/api/meets';
import { as, openPage } from '../../../../test/pages';

test('a payer who comes back to the tab sees the account that the collector has added meanwhile', async () => {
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
});
