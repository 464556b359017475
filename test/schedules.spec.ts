/*
 * Browser tests of a club's weekly schedules: creating, editing, pausing, leaving and deleting
 * them, and picking people for them. Most tests prepare a schedule through the API with plan and
 * open its page; the first one goes through the form instead. Results are checked on the page and,
 * where it matters, in what the server stored. Days and times are reckoned in the club's zone,
 * while the browser runs in another, so a mix-up of the two would show.
 */
import { randomUUID } from 'node:crypto';
import type { Page } from '@playwright/test';
import {
  GroupUserStatus,
  type MeetRecord,
  type ScheduleRecord,
  ScheduleStatus,
  wallTimeAt,
} from '../contract';
import { type ApiUser, as, button, expect, openSignedIn, press, sees, selectTab, test } from './browser';
import { clubNamed } from './sweep/find';

const LOS_ANGELES = 'America/Los_Angeles';
const [HOUR, DAY] = [3600, 86400];
/**
 * Weekdays count from 1 for Monday to 7 for Sunday, so the label of a weekday is at its number
 * minus 1.
 */
const DAYS = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'];

// The device's time zone is far from the club's, and has no daylight saving time.
test.use({ timezoneId: 'Asia/Tokyo' });

const now = () => Math.floor(Date.now() / 1000);
const weekdayIn = (days: number) => wallTimeAt(now() + days * DAY, LOS_ANGELES).weekday;
const role = (page: Page, name: string) => page.getByRole('checkbox', { name, exact: true });
const detailOf = ({ id }: ScheduleRecord) => `/overlays/schedules/schedule-detail/${id}`;

async function scheduleNamed(api: ApiUser, clubId: number, name: string): Promise<ScheduleRecord> {
  const { schedules } = await api.send('POST', '/schedules/post_workaround', { context_id: clubId });
  // Gives undefined when no schedule has the name, which the tests use to prove a deletion.
  return schedules.find((schedule: ScheduleRecord) => schedule.name === name);
}

/** A schedule of Marcus's club, by default without a meet yet. */
async function plan(marcus: ApiUser, fields: object): Promise<ScheduleRecord> {
  const club = await clubNamed(marcus, 'Venice Dink Club');
  // The first date is three days ahead and its meet opens one day before, so about two days pass
  // before a meet is due. A test that needs one at once passes a longer lead time or a nearer
  // weekday.
  return marcus.send('POST', '/schedules', {
    id: randomUUID(),
    context: 'group',
    context_id: club.id,
    name: 'Weekly games',
    frequency_unit: weekdayIn(3),
    start_time: 18 * HOUR,
    publish_lead_time: DAY,
    participants: [{ reference_type: 1, reference_id: marcus.id, status: 1, is_host: true }],
    ...fields,
  });
}

test('an admin creates a schedule, confirms its meets, creates one early, pauses and deletes it', async ({
  page,
  backEnd,
}) => {
  // Triples the time limit for this long run through the form.
  test.slow();
  const marcus = await as(backEnd, 'marcus');
  const club = await clubNamed(marcus, 'Venice Dink Club');
  await openSignedIn(page, 'marcus@demo.test', `/overlays/groups/club-schedules/${club.id}`);
  await press(page, 'Create');
  await sees(page, 'New weekly schedule');
  await press(page, 'Create');
  await sees(page, "Fill in what's marked in red.");

  await page.getByRole('radio', { name: DAYS[weekdayIn(3) - 1] }).click();
  await button(page, 'What time?').click();
  await page.getByRole('slider', { name: 'Morning or afternoon' }).press('ArrowDown');
  // The hour that the picker proposes isn't fixed here, so it is read and used for the later
  // expectations.
  const hour = Number(await page.getByRole('slider', { name: 'Hour' }).getAttribute('aria-valuetext'));
  await press(page, 'Confirm');
  // Turns the afternoon hour into seconds since midnight: 6 gives 18 * 3600 = 64,800, and 12 gives
  // 0 + 12, which is noon and not midnight.
  const startTime = ((hour % 12) + 12) * HOUR;
  await button(page, 'When should the meet open?').click();
  // With the first date three days ahead, those on days 3 and 10 lie within two weeks and day 17
  // doesn't, hence the 2 meets announced below.
  await press(page, '2 weeks before');
  await page.getByLabel('Name', { exact: true }).fill('Ladder night');

  await press(page, 'Manage');
  await button(page, 'Tyler Kim').click();
  await role(page, 'Host').click();
  await press(page, 'Close');
  await page.getByRole('searchbox').fill('brooke l');
  await press(page, 'Brooke Lee');
  // The roles chosen for Tyler must not carry over to the next person.
  await expect(role(page, 'Host')).not.toBeChecked();
  await role(page, 'Coach').click();
  await press(page, 'Confirm');
  await press(page, 'Done');

  await press(page, 'Create');
  await sees(page, "We'll create 2 meets");
  // With 99 repeats the fault also outlasts further attempts, until the empty list below removes
  // it.
  await backEnd.dev('PUT', 'faults', [{ method: 'POST', path: '/schedules', status: 500, times: 99 }]);
  await press(page, 'Create schedule');
  await sees(page, "We couldn't save the schedule");
  await backEnd.dev('PUT', 'faults', []);
  // The form must have kept its entries after the failure, since they aren't filled in again.
  await press(page, 'Create schedule');
  await press(page, 'See club activities');
  await expect(page).toHaveURL(/detail\/activities/);
  const schedule = await scheduleNamed(marcus, club.id, 'Ladder night');
  expect(schedule).toMatchObject({
    start_time: startTime,
    participants: [{ is_host: true }, { is_host: false, is_coach: true }],
  });

  await page.goto(detailOf(schedule));
  await selectTab(page, 'Meets');
  await expect(page.getByText('Created', { exact: true })).toHaveCount(2);
  await expect(page.getByText(`, ${hour}:00 PM`)).toHaveCount(12);
  // Opens the next date ahead of its time, which raises the created meets from 2 to 3.
  await button(page, /^Create now/).click();
  await expect(page).toHaveURL(/meet-detail/);
  await press(page, 'Back');
  await expect(page.getByText('Created', { exact: true })).toHaveCount(3);
  const meets: MeetRecord[] = await marcus.send('GET', `/schedules/${schedule.id}/meets`);
  // Comparing the time of day in the club's zone holds even if daylight saving time changes
  // between the weeks, when the timestamps are not whole weeks apart.
  expect(meets.map((meet) => wallTimeAt(meet.start_datetime, LOS_ANGELES).timeOfDay)).toEqual(
    Array(3).fill(startTime),
  );

  await selectTab(page, 'Details');
  // A message that comes while another one shows is dropped.
  await expect(page.getByTestId('message-banner')).toHaveCount(0);
  await press(page, 'Pause');
  await sees(page, 'Schedule paused');
  expect((await scheduleNamed(marcus, club.id, 'Ladder night')).status).toBe(ScheduleStatus.Suspended);
  await press(page, 'More');
  await press(page, 'Delete schedule');
  await press(page, 'Remove');
  await expect(page).not.toHaveURL(/schedule-detail/);
  expect(await scheduleNamed(marcus, club.id, 'Ladder night')).toBeUndefined();
});

test('an edit that is saved directly lists the meets that could not move into the past', async ({
  page,
  backEnd,
}) => {
  const marcus = await as(backEnd, 'marcus');
  // With the server on a Saturday noon, this week's Sunday is ahead and its Monday is over.
  const { weekday, timeOfDay } = wallTimeAt(now(), LOS_ANGELES);
  // Seconds until the next Saturday noon. From Wednesday 10:00 this is 10 days and 2 hours, modulo
  // a week 3 days and 2 hours. Counting from 13, which is Saturday plus a week, keeps the value
  // positive on Sundays and on Saturday afternoons too.
  const by = ((13 - weekday) * DAY + 12 * HOUR - timeOfDay) % (7 * DAY);
  await backEnd.dev('PUT', 'clock', { by });
  // Sunday 6 PM is 30 hours ahead, within the lead time of 48, so the schedule has a meet that the
  // edit can try to move.
  const schedule = await plan(marcus, { frequency_unit: 7, publish_lead_time: 2 * DAY });
  await marcus.send('PUT', `/schedules/${schedule.id}/status`, { status: ScheduleStatus.Suspended });

  await openSignedIn(page, 'marcus@demo.test', detailOf(schedule));
  await press(page, 'Edit');
  await press(page, 'Update');
  await sees(page, "You haven't changed anything yet.");
  await page.getByRole('radio', { name: 'Mon' }).click();
  await press(page, 'Update');
  await press(page, 'Yes');
  await sees(page, 'Saved, but these meets keep their time');
  // The meet stays on Sunday, while the schedule itself changes to Monday, as the last step
  // checks.
  await expect(button(page, /Sun, .*6:00 PM.*Weekly games/)).toBeVisible();
  await press(page, 'Back');
  await sees(page, 'Every Monday at 6:00 PM');
});

test('a second host can pause, and leaves only when the server agrees', async ({ page, backEnd }) => {
  const [marcus, omar] = [await as(backEnd, 'marcus'), await as(backEnd, 'omar')];
  const club = await clubNamed(marcus, 'Venice Dink Club');
  // Omar joins the club with the token that Marcus can read, so that he is a member before he
  // becomes a host.
  const { access_token } = await marcus.send('GET', `/groups/${club.id}`);
  await omar.send('PUT', `/groups/${club.id}/users/${omar.id}`, {
    status: GroupUserStatus.Member,
    access_token,
  });
  const participants = [marcus, omar].map(({ id }) => ({
    reference_type: 1,
    reference_id: id,
    status: 1,
    is_host: true,
  }));
  const schedule = await plan(marcus, { participants });
  await openSignedIn(page, 'omar@demo.test', detailOf(schedule));
  await press(page, 'Pause');
  await sees(page, 'Schedule paused');

  const leave = async () => {
    await press(page, 'More');
    await press(page, 'Leave schedule');
    // Waits for the server's answer to the removal; the wait has to exist before the press that
    // sends it.
    const answered = page.waitForResponse((response) => response.request().method() === 'DELETE');
    await press(page, 'Confirm');
    await answered;
  };
  // The refusal must keep Omar on the page with an explanation. The fault is cleared before the
  // second attempt, which then leaves Marcus as the one participant.
  await backEnd.dev('PUT', 'faults', [
    { method: 'DELETE', path: '/schedules/*/participants/*/*', status: 409 },
  ]);
  await leave();
  await sees(page, 'You host every week');
  await backEnd.dev('PUT', 'faults', []);
  await leave();
  await expect(page).not.toHaveURL(/schedule-detail/);
  expect((await scheduleNamed(marcus, club.id, 'Weekly games')).participants).toHaveLength(1);
});

test('the people picker of a club of 2,000 waits for names, searches them and mounts few tiles', async ({
  page,
  backEnd,
}) => {
  const schedule = await plan(await as(backEnd, 'marcus'), {});
  // Added people get ids from 100,000 to 101,999, so the route for names can tell them from the
  // club's real members.
  const FIRST = 100_000;
  let releaseNames = () => {};
  // The executor runs at once, so releaseNames already holds the resolver when the test calls it.
  const namesReleased = new Promise<void>((resolve) => (releaseNames = resolve));
  // Signing up so many would take minutes, so they are added to the server's responses.
  await page.route(new RegExp(`/api/groups/${schedule.context_id}\\?.*USERS`), async (route) => {
    const json = await (await route.fetch()).json();
    const added = Array.from({ length: 2000 }, (_, place) => ({
      ...json.users[0],
      user_id: FIRST + place,
      status: GroupUserStatus.Member,
    }));
    await route.fulfill({ json: { ...json, users: [...added, ...json.users] } });
  });
  await page.route(/\/api\/players.*user_ids=/, async (route) => {
    const ids = new URL(route.request().url()).searchParams.get('user_ids')!.split(',').map(Number);
    const added = ids.filter((id) => id >= FIRST).map((user_id) => ({ user_id, name: `Đức ${user_id}` }));
    const { players } = await (await route.fetch()).json();
    // Holds back only answers that contain added people; requests for real players alone pass, so
    // the page can load.
    if (added.length) await namesReleased;
    await route.fulfill({ json: { players: [...players, ...added] } });
  });
  await openSignedIn(page, 'marcus@demo.test', detailOf(schedule));
  await press(page, 'Edit');
  await press(page, 'Manage');

  await expect(page.getByRole('button', { name: 'Loading' }).first()).toBeVisible();
  await expect(page.getByText('Unknown')).toHaveCount(0);
  const search = page.getByRole('searchbox');
  // Plain letters must find "Đức". While names are outstanding, the search shows progress and must
  // not offer to invite the typed text as a new person.
  await search.fill('duc 101998');
  await expect(page.getByRole('progressbar').last()).toBeVisible();
  await expect(page.getByRole('button', { name: /^Invite duc/ })).toHaveCount(0);
  releaseNames();
  const tiles = page.getByRole('button', { name: /Đức \d+/ });
  // A list in toHaveText also fixes the count, so exactly one tile may match.
  await expect(tiles).toHaveText([/Đức 101998/]);

  await search.clear();
  await expect(button(page, 'Đức 100001')).toBeVisible();
  // The club has over 2,000 people, so a count below 400 shows that tiles out of view aren't
  // mounted.
  expect(await tiles.count()).toBeLessThan(400);
});

test('arrow keys move through radio buttons and Space selects', async ({ page, backEnd }) => {
  const schedule = await plan(await as(backEnd, 'marcus'), { frequency_unit: 1 });
  await openSignedIn(page, 'marcus@demo.test', detailOf(schedule));
  await press(page, 'Edit');
  const day = (name: string) => page.getByRole('radio', { name });
  // Left from the first day wraps round to Sunday, and Up then goes back to Saturday, so both keys
  // move backwards.
  await day('Mon').press('ArrowLeft');
  await expect(day('Sun')).toBeFocused();
  await page.keyboard.press('ArrowUp');
  await page.keyboard.press('Space');
  await expect(day('Sat')).toBeChecked();
});
