import { fireEvent, screen } from '@testing-library/react-native';
import { dev, openPage } from '../../../test/pages';

test('notifications that fail to load are not shown as none, and can be retried', async () => {
  await dev('PUT', 'faults', [{ method: 'GET', path: '/notifications', status: 500, times: 99 }]);
  await openPage('/overlays/notifications');
  const retry = await screen.findByRole('button', { name: 'Try again' });
  await dev('PUT', 'faults', []);
  await fireEvent.press(retry);
  expect(await screen.findAllByText(/Hạnh/)).not.toHaveLength(0);
});
