import { render, screen } from '@testing-library/react-native';
import { meet } from '../../../../test/records/meets';
import { openApp } from '../../../../test/openApp';
import { Meet } from '~/stores/meets';
import { Schedule } from '~/stores/schedules';
import { ScheduleMeets } from './ScheduleMeets';
import { WeekTile } from './WeekTile';

test("whoever can't open a week's meet sees that it exists, and has nothing to press", async () => {
  const { states } = openApp();
  states.groups.merge([{ id: 9, sport_id: 2, community_id: 1 }]);
  const schedule = new Schedule(states, { context: 'group', context_id: 9, frequency_unit: 2, status: 1 });
  const { id, start_datetime, duration, community_id } = meet();
  const refused = new Meet(states, { not_authorized: true, id, start_datetime, duration, community_id });
  await render(<WeekTile meets={new ScheduleMeets(schedule)} start={start_datetime} meet={refused} />);
  expect(screen.getByText('Created')).toBeTruthy();
  expect(screen.queryAllByRole('button')).toEqual([]);
});
