import { act, waitFor } from '@testing-library/react-native';
import { ScheduleContext } from 'contract';
import stores from '~/stores';
import { openPage } from '../../../../test/pages';
import type ConfirmScheduleMeetsOverlay from './ConfirmScheduleMeetsOverlay';

test('a schedule that is saved after its form was left closes no other form', async () => {
  const { navigation, schedules } = stores.services;
  const form = `/overlays/schedules/upsert-schedule/${ScheduleContext.Group}/1` as const;
  await openPage(form, { user: 'hanh' });
  await waitFor(() => expect(stores.states.schedules.draftSchedule).toBeTruthy());
  const { id } = stores.states.schedules.draftSchedule!;
  const left = Promise.withResolvers<void>();
  jest.spyOn(schedules.schedule, 'createSchedule').mockImplementation(async () => {
    await left.promise;
    return { isSuccess: true, body: {} } as never;
  });
  await act(() => navigation.post(`/overlays/schedules/confirm-schedule-meets/${id}`));
  const page = stores.states.navigation.top as unknown as ConfirmScheduleMeetsOverlay;
  await act(async () => {
    const saving = page.save.run();
    await navigation.pop();
    await navigation.pop();
    await navigation.post(form);
    left.resolve();
    await saving;
  });
  expect(stores.states.navigation.activeUri).toBe(form);
});
