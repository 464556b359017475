import { render, screen } from '@testing-library/react-native';
import { MeetStatus } from 'contract';
import { meet } from '../../../../test/records/meets';
import { openApp } from '../../../../test/openApp';
import { Meet } from '~/stores/meets';
import { Schedule } from '~/stores/schedules';
import { ScheduleMeets } from './ScheduleMeets';
import { WeekTile } from './WeekTile';

function openSchedule() {
  const { states } = openApp();
  states.groups.merge([{ id: 9, sport_id: 2, community_id: 1 }]);
  const schedule = new Schedule(states, { context: 'group', context_id: 9, frequency_unit: 2, status: 1 });
  return { states, meets: new ScheduleMeets(schedule) };
}

test("whoever can't open a week's meet sees that it exists, and has nothing to press", async () => {
  const { states, meets } = openSchedule();
  const { id, start_datetime, duration, community_id } = meet();
  const refused = new Meet(states, { not_authorized: true, id, start_datetime, duration, community_id });
  await render(<WeekTile meets={meets} start={start_datetime} meet={refused} />);
  expect(screen.getByText('Created')).toBeTruthy();
  expect(screen.queryAllByRole('button')).toEqual([]);
});

test('a week is off if its meet was planned for another day and canceled', async () => {
  const { states, meets } = openSchedule();
  const canceled = new Meet(states, meet({ status: MeetStatus.Cancelled }));
  await render(<WeekTile meets={meets} start={canceled.startDateTime + 2 * 86_400} movedMeet={canceled} />);
  expect(screen.getByText('Canceled')).toBeTruthy();
});
