import type { Page } from '@playwright/test';
import { MeetFeeType } from '../contract';
import { createMatchMeet } from './api/meets';
import { type ApiUser, as, expect, openSignedIn, press, selectTab, test } from './browser';

const THURSDAYS = 'Tối thứ Năm của CLB';
const PLAYER = 1;
const APPROVED = 1;
const WAITLIST = 2;
/** A live update needs a fraction of this on an idle machine, and nothing else would bring the change. */
const SOON = { timeout: 5000 };

async function nextMeet(user: ApiUser, name: string): Promise<number> {
  const now = Math.floor(Date.now() / 1000);
  const { meets } = await user.send('GET', `/meets?filter=related&min_start_datetime=${now}`);
  const found = meets.filter((meet: any) => meet.name === name);
  return found.toSorted((a: any, b: any) => a.start_datetime - b.start_datetime)[0].id;
}

const sees = (page: Page, text: string) =>
  expect(page.getByText(text, { exact: true }).last()).toBeVisible(SOON);

async function findOnHome(page: Page): Promise<void> {
  const card = page.getByRole('button', { name: THURSDAYS }).first();
  await page.mouse.move(195, 600);
  await expect(async () => {
    if (!(await card.isVisible())) await page.mouse.wheel(0, 300);
    await expect(card).toBeVisible({ timeout: 300 });
  }).toPass();
  await card.click();
  await expect(page.getByRole('heading', { name: THURSDAYS }).last()).toBeVisible();
}

async function say(page: Page, text: string): Promise<void> {
  await page.getByRole('textbox').fill(text);
  await press(page, 'Send');
}

test("two users RSVP to a club meet, and each sees the other's changes live", async ({
  page: linh,
  openBrowser,
  backEnd,
}) => {
  // There is room for the host and one more.
  const host = await as(backEnd, 'hanh');
  const id = await nextMeet(host, THURSDAYS);
  await host.send('PUT', `/meets/${id}`, { num_players: 2 });
  const player = await as(backEnd, 'ida');
  const entry = { ref_type: PLAYER, ref_id: player.id, status: APPROVED };
  await player.send('POST', `/meets/${id}/participants`, entry);

  const ida = await openBrowser('ida', `/overlays/meet-detail/${id}/participants`);
  await expect(ida.getByRole('heading', { name: 'Confirmed • 2/2' })).toBeVisible();

  await openSignedIn(linh, 'linh@demo.test');
  await findOnHome(linh);
  await press(linh, 'Join waitlist');
  await sees(linh, "You're on the waitlist");
  await sees(ida, 'Waitlisted • 1');

  await selectTab(ida, 'Chat');
  await selectTab(linh, 'Chat');
  await say(linh, 'I hope for a spot');
  await sees(ida, 'I hope for a spot');
  await say(ida, 'Take mine');
  await sees(linh, 'Take mine');

  await selectTab(linh, 'Details');
  await selectTab(ida, 'Details');
  await press(ida, "Can't go");
  await press(ida, 'Leave meet');
  await sees(linh, "You're playing");

  await selectTab(ida, 'Participants');
  await expect(ida.getByRole('heading', { name: 'Confirmed • 2/2' })).toBeVisible();
  await press(linh, "Can't go");
  await press(linh, 'Leave meet');
  await expect(ida.getByRole('heading', { name: 'Confirmed • 1/2' })).toBeVisible();
  await sees(linh, "You're not going");

  await selectTab(ida, 'Chat');
  await ida.reload();
  await expect(ida.getByRole('tab', { name: 'Chat', exact: true, selected: true })).toBeVisible();
});

test('on a faulty network the page shows the true state, and no RSVP is lost or falsely confirmed', async ({
  page,
  backEnd,
}) => {
  const networkFaults = (...faults: object[]) => backEnd.dev('PUT', 'faults', faults);
  const id = await nextMeet(await as(backEnd, 'marcus'), 'Bring a friend');
  const answers = { method: 'POST', path: `/meets/${id}/participants` };
  await openSignedIn(page, 'linh@demo.test');

  await networkFaults({ method: 'GET', path: `/meets/${id}`, status: 503, times: 99 });
  await page.goto(`/overlays/meet-detail/${id}`);
  await expect(page.getByText('Check your connection and try again.')).toBeVisible({ timeout: 20_000 });
  await networkFaults();
  await press(page, 'Try again');
  await expect(page.getByRole('heading', { name: 'Bring a friend' })).toBeVisible();

  const trouble = page.getByText('Something went wrong.');
  const join = page.getByRole('button', { name: 'Join meet' });
  await networkFaults({ ...answers, status: 500 });
  await join.click();
  await expect(trouble).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(join).toBeVisible();
  // A second press that comes too soon is ignored as a double tap.
  await page.waitForTimeout(600);

  // With a slow response, the RSVP shows optimistically, but not as done.
  await networkFaults({ ...answers, delay: 3000 });
  const reply = page.waitForResponse((response) => response.url().endsWith('/participants'));
  await join.click();
  await sees(page, 'Sending…');
  await expect(page.getByText("You're playing")).toBeHidden();
  await reply;
  await sees(page, "You're playing");

  await page.context().setOffline(true);
  await press(page, "Can't go");
  await press(page, 'Leave meet');
  await sees(page, 'Sending…');
  // Meanwhile the host gives her place to somebody else.
  const host = await as(backEnd, 'marcus');
  const { participants } = await host.send('GET', `/meets/${id}`);
  const linh = await as(backEnd, 'linh');
  const entry = participants.find((each: any) => each.reference_id === linh.id);
  await host.send('PUT', `/meets/${id}/participants/${entry.id}`, {
    ...entry,
    ref_type: PLAYER,
    status: WAITLIST,
  });
  await page.context().setOffline(false);
  await sees(page, 'Bring a friend: This has just changed. Check it and try again.');
  await sees(page, "You're on the waitlist");
});

test('on the narrowest phone, the row of tabs shows in Vietnamese that a meet with a fee has a chat', async ({
  page,
  backEnd,
}) => {
  const [marcus, linh] = [await as(backEnd, 'marcus'), await as(backEnd, 'linh')];
  const fields = { fee_type: MeetFeeType.PerPax, fee_amount: 5 };
  const id = await createMatchMeet(marcus, { players: [linh], fields });
  await linh.send('PUT', `/users/${linh.id}/locale`, { locale: 'vi' });
  await page.setViewportSize({ width: 320, height: 640 });
  await openSignedIn(page, 'linh@demo.test', `/overlays/meet-detail/${id}`);
  await expect(page.getByRole('tab')).toContainText([
    'Chi tiết',
    'Người chơi',
    'Phí',
    'Trận đấu',
    'Trò chuyện',
  ]);
  await expect(page.getByText('Trò chuyện', { exact: true })).toBeInViewport({ ratio: 1 });
});
