import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { ScheduleContext, ScheduleStatus, wallTimeAt } from 'contract';
import { formatDateFromUnix } from '~/common/time';
import { generateUUID } from '~/common/utilities';
import { as, openPage } from '../../../../test/pages';

const DAY = 86_400;
const ZONE = 'Asia/Ho_Chi_Minh';
const inThreeDays = Date.now() / 1000 + 3 * DAY;

/** Presses "Resume" on a schedule whose next meet is in three days. */
async function resume(publish_lead_time: number) {
  const hanh = await as('hanh');
  const { id } = await hanh.send('POST', '/schedules', {
    id: generateUUID(),
    context: ScheduleContext.Group,
    context_id: 1,
    frequency_unit: wallTimeAt(inThreeDays, ZONE).weekday,
    start_time: 18 * 3600,
    publish_lead_time,
    status: ScheduleStatus.Suspended,
    participants: [{ reference_id: hanh.id, is_host: true }],
  });
  await openPage(`/overlays/schedules/schedule-detail/${id}`, { user: 'hanh' });
  await fireEvent.press(await screen.findByText('Resume'));
  return { meets: () => hanh.send('GET', `/schedules/${id}/meets`) };
}

test('whoever resumes a schedule reads the date of a meet before it opens', async () => {
  const { meets } = await resume(7 * DAY);
  await screen.findByText(`Opens right away: ${formatDateFromUnix(inThreeDays, ZONE, 'D MMM')}.`);
  expect(await meets()).toEqual([]);
  await fireEvent.press(screen.getAllByText('Resume').at(-1)!);
  await waitFor(async () => expect(await meets()).toHaveLength(1));
});

test('a schedule that opens no meet yet is resumed without a question', async () => {
  await resume(DAY);
  await screen.findByText('Schedule resumed');
});
