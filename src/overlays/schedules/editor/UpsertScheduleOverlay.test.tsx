import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { ScheduleContext, wallTimeAt } from 'contract';
import stores from '~/stores';
import { openPage } from '../../../../test/pages';

const DAY = 86_400;

test('whoever plans meets that open later reads when', async () => {
  await openPage(`/overlays/schedules/upsert-schedule/${ScheduleContext.Group}/1`, { user: 'hanh' });
  await waitFor(() => expect(stores.states.schedules.draftSchedule?.community).toBeTruthy());
  const draft = stores.states.schedules.draftSchedule!;
  const { weekday } = wallTimeAt(Date.now() / 1000 + 3 * DAY, draft.community!.timezone);
  await act(async () => {
    Object.assign(draft, { frequencyUnit: weekday, startTime: 18 * 3600, publishLeadTime: DAY });
  });
  await fireEvent.press(screen.getByText('Create'));
  expect(await screen.findByText('We open each meet 1 day before it starts')).toBeTruthy();
  expect(stores.states.schedules.getByScheduleId(draft.id)).toBeTruthy();
});
