import { act, screen } from '@testing-library/react-native';
import stores from '~/stores';
import { openPage } from '../../../../test/pages';
import type UpsertMeetOverlay from './UpsertMeetOverlay';

test('a meet that is saved after its form was left closes no other form', async () => {
  const { meets, navigation } = stores.services;
  await openPage('/overlays/create-meet', { user: 'marcus' });
  await screen.findByText('Is this a club meet?');
  const page = stores.states.navigation.top as unknown as UpsertMeetOverlay;
  const { saveMeet } = meets.meet;
  const left = Promise.withResolvers<void>();
  jest.spyOn(meets.meet, 'saveMeet').mockImplementation(async (...given) => {
    await left.promise;
    return saveMeet.apply(meets.meet, given);
  });
  await act(async () => {
    page.editor!.proposeStart();
    page.editor!.setPlace(null);
    const saving = page.save.run();
    await page.close();
    await navigation.post('/overlays/create-meet');
    left.resolve();
    await saving;
  });
  expect(stores.states.navigation.activeUri).toBe('/overlays/create-meet');
});
