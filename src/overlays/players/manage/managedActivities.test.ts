import { startOf } from './managedActivities';

const LOS_ANGELES = 4;

test("an activity starts in its community's time, not the device's", () => {
  const start_datetime = Date.parse('2026-06-10T20:00-07:00') / 1000;
  const activity = { start_datetime, community_id: LOS_ANGELES } as Parameters<typeof startOf>[0];
  expect(startOf(activity).format('D MMM HH:mm')).toBe('10 Jun 20:00');
});
