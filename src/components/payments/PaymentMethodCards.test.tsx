import { act, render, screen } from '@testing-library/react-native';
import { PaymentMethod } from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { PaymentMethodInfo } from '~/stores/user';
import { PaymentMethodCards } from './PaymentMethodCards';

test("a new collector never shows with the previous one's account", async () => {
  i18n.init('en');
  const pending = new Map<number, (response: never) => void>();
  jest
    .spyOn(stores.services.payments.methods, 'getUserPaymentMethod')
    .mockImplementation((userId) => new Promise((resolve) => pending.set(userId, resolve)));
  const respond = (userId: number) => {
    const record = { id: 'm', method: PaymentMethod.MoMo, method_data: { phone_number: `phone ${userId}` } };
    const response = { isSuccess: true, models: [new PaymentMethodInfo(stores.states, record)] };
    return act(async () => pending.get(userId)!(response as never));
  };

  await render(<PaymentMethodCards userId={1} />);
  await respond(1);
  expect(screen.getByText('phone 1')).toBeTruthy();
  await screen.rerender(<PaymentMethodCards userId={2} />);
  expect(screen.queryByText('phone 1')).toBeNull();
  await screen.rerender(<PaymentMethodCards userId={3} />);
  await respond(3);
  await respond(2);
  expect(screen.getByText(/^phone/).props.children).toBe('phone 3');
});
