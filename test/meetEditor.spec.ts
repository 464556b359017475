import type { Page } from '@playwright/test';
import {
  MeetFeeType,
  MeetParticipantStatus,
  type MeetRecord,
  MEET_PARTICIPANT_TEAMS,
  wallTimeAt,
} from '../contract';
import sharp from 'sharp';
import { type ApiUser, as, button, expect, openSignedIn, press, test } from './browser';

const { Approved, Invited } = MeetParticipantStatus;
const [PICKLEBALL, GOLF] = [36, 43];
const LOS_ANGELES = 4;
const HOUR = 3600;

async function shownMeet(page: Page, host: ApiUser): Promise<MeetRecord> {
  await expect(page).toHaveURL(/meet-detail\/\d+/);
  return host.send('GET', `/meets/${/meet-detail\/(\d+)/.exec(page.url())![1]}`);
}

async function openFromMenu(page: Page, meetId: number, item: string): Promise<void> {
  await page.goto(`/overlays/meet-detail/${meetId}`);
  await press(page, 'More');
  await press(page, item);
}

const plan = (host: ApiUser, meet: object): Promise<MeetRecord> =>
  host.send('POST', '/meets', {
    community_id: LOS_ANGELES,
    sport_id: PICKLEBALL,
    start_datetime: Math.floor(Date.now() / 1000) + 72 * HOUR,
    duration: 2 * HOUR,
    num_players: 8,
    auto_approval: true,
    host_status: Approved,
    ...meet,
  });

test('a host creates a club meet with a searched place, a level range, a fee and a co-host', async ({
  page,
  backEnd,
}) => {
  await openSignedIn(page, 'marcus@demo.test');
  await button(page, /^Create/).click();
  await button(page, /^Create a meet/).click();
  await page.getByRole('group', { name: 'Ladder Committee' }).getByRole('button', { name: 'Select' }).click();
  await page.getByLabel('Name', { exact: true }).fill('Ladder night');
  await press(page, 'Create a meet');
  await expect(page.getByText("Fill in what's marked in red.")).toBeVisible();

  await button(page, 'Pick a date and time').click();
  await press(page, 'Confirm');
  await button(page, 'Where?').click();
  await page.getByRole('searchbox').fill('larkspur');
  await button(page, /^Larkspur Pickleball Park/).click();
  for (const [bound, typed, shown] of [
    ['Lowest level', '3', '3.0'],
    ['Highest level', '4,5', '4.5'],
  ]) {
    await button(page, bound!).click();
    await page.getByRole('alertdialog').getByRole('textbox').fill(typed!);
    await press(page, 'OK');
    await expect(button(page, `${bound} ${shown}`)).toBeVisible();
  }
  await press(page, 'Add a host or coach');
  await page.getByRole('searchbox').fill('brooke');
  await press(page, 'Brooke Kim');
  await page.getByRole('checkbox', { name: 'Host' }).click();
  await expect(page.getByRole('searchbox')).toHaveValue('');
  await press(page, 'Done');
  await button(page, 'Is there a fee?').click();
  await press(page, 'Per player');
  await page.getByLabel('Fee', { exact: true }).fill('12,50');
  await press(page, 'Add');
  await press(page, 'Create a meet');

  const meet = await shownMeet(page, await as(backEnd, 'marcus'));
  expect(meet).toMatchObject({
    name: 'Ladder night',
    location: { name: 'Larkspur Pickleball Park' },
    min_sport_level_value: 3,
    max_sport_level_value: 4.5,
    fee_type: MeetFeeType.PerPax,
    fee_amount: 12.5,
    fee_currency: 'USD',
    groups: [expect.anything()],
  });
  expect(meet.participants.filter(({ is_host }) => is_host)).toHaveLength(2);

  // Neither the form nor the list of clubs is left below the new meet.
  await press(page, 'Back');
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test("editing and duplicating change nobody's team, role or receipt", async ({ page, backEnd }) => {
  const [marcus, linh, omar] = [
    await as(backEnd, 'marcus'),
    await as(backEnd, 'linh'),
    await as(backEnd, 'omar'),
  ];
  const { id } = await plan(marcus, { name: 'Friday doubles', fee_type: MeetFeeType.PerPax, fee_amount: 8 });
  const load = async () => ((await marcus.send('GET', `/meets/${id}`)) as MeetRecord).participants;
  for (const player of [linh, omar])
    await player.send('POST', `/meets/${id}/participants`, {
      ref_type: 1,
      ref_id: player.id,
      status: Approved,
    });
  const entry = (await load()).find(({ reference_id }) => reference_id === linh.id)!;
  const duties = { team_id: MEET_PARTICIPANT_TEAMS[1], sublocation: 2, is_referee: true };
  await marcus.send('PUT', `/meets/${id}/participants/${entry.id}`, duties);
  const picture = await sharp({ create: { width: 40, height: 60, channels: 3, background: 'white' } })
    .png()
    .toBuffer();
  const receipt = await linh.send('PUT', '/payments/transactions', {
    context_type: 2,
    context_id: String(id),
    reference_type: 1,
    reference_id: entry.id,
    receipt_file_type: 'image/png',
    receipt_file_b64: picture.toString('base64'),
  });
  const before = await load();
  expect(before).toContainEqual(expect.objectContaining(duties));

  await openSignedIn(page, 'marcus@demo.test');
  await openFromMenu(page, id, 'Edit meet');
  await page.getByLabel('Name', { exact: true }).fill('Friday night doubles');
  await press(page, 'Manage');
  await button(page, /^Omar/).click();
  await page.getByRole('checkbox', { name: 'Coach' }).click();
  await press(page, 'Done');
  await press(page, 'Save');
  await expect(page.getByText('Meet updated')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Friday night doubles' })).toBeVisible();
  const edited = await load();
  expect(edited).toEqual(
    before.map((old) =>
      old.reference_id === omar.id ? { ...old, is_coach: true, updated_at: expect.anything() } : old,
    ),
  );

  await openFromMenu(page, id, 'Copy to a new meet');
  await button(page, 'Pick a date and time').click();
  await press(page, 'Confirm');
  await button(page, 'Where?').click();
  await press(page, 'To be decided');
  await press(page, 'Create a meet');
  await expect(page).toHaveURL(new RegExp(`meet-detail/(?!${id}\\b)`));
  const copy = await shownMeet(page, marcus);
  expect(copy).toMatchObject({ name: 'Friday night doubles', fee_amount: 8 });
  expect(copy.participants.filter(({ is_host }) => !is_host)).toMatchObject(
    [linh, omar].map((player) => ({
      reference_id: player.id,
      status: Invited,
      is_coach: false,
      team_id: null,
    })),
  );
  expect(await load()).toEqual(edited);
  expect(await marcus.send('GET', `/payments/transactions/${receipt.id}`)).toMatchObject({
    reference_id: entry.id,
  });
});

test.describe('on a device in Tokyo', () => {
  test.use({ timezoneId: 'Asia/Tokyo' });

  test('a golf meet gets its tee times in Los Angeles time, and its place from the map', async ({
    page,
    backEnd,
  }) => {
    const marcus = await as(backEnd, 'marcus');
    const original = await plan(marcus, { name: 'Early round', sport_id: GOLF, slots: [8 * HOUR] });
    await page.route(/tile\.openstreetmap/, (request) => request.abort());
    await openSignedIn(page, 'marcus@demo.test');
    await openFromMenu(page, original.id, 'Copy to a new meet');

    await button(page, 'Pick a date').click();
    await press(page, 'Confirm');
    await expect(button(page, /^Pick a date.*Los Angeles/)).toBeVisible();
    const addTeeTime = async (minute: number) => {
      await press(page, 'Add tee time');
      await turnTo(page, 'Morning or afternoon', 0);
      await turnTo(page, 'Hour', 7);
      await turnTo(page, 'Minute', minute / 5);
      await press(page, 'Confirm');
    };
    await addTeeTime(30);
    await addTeeTime(40);
    await addTeeTime(30);
    await expect(page.getByText("You've already added this tee time")).toBeVisible();
    await press(page, 'OK');
    // Confirming an unchanged time keeps it.
    await press(page, '7:30 AM');
    await press(page, 'Confirm');

    await button(page, 'Where?').click();
    await press(page, 'Pick a spot on the map');
    await page.getByRole('application').press('ArrowUp');
    await press(page, 'Choose');
    await press(page, 'Create a meet');

    await expect(page).toHaveURL(new RegExp(`meet-detail/(?!${original.id}\\b)`));
    const meet = await shownMeet(page, marcus);
    expect(meet.slots!.map(Number)).toEqual([7.5 * HOUR, 7.5 * HOUR + 600]);
    expect(wallTimeAt(meet.start_datetime, 'America/Los_Angeles').timeOfDay).toBe(7.5 * HOUR);
    expect(meet).toMatchObject({ num_players: 8, location: { latitude: expect.closeTo(34, 0) } });
  });
});

async function turnTo(page: Page, wheel: string, index: number): Promise<void> {
  const slider = page.getByRole('slider', { name: wheel });
  await expect(async () => {
    const distance = index - Number(await slider.getAttribute('aria-valuenow'));
    for (let step = 0; step < Math.abs(distance); step++)
      await slider.press(distance > 0 ? 'ArrowDown' : 'ArrowUp');
    await expect(slider).toHaveAttribute('aria-valuenow', String(index), { timeout: 1000 });
  }).toPass();
}

test('a rejected save says why and keeps what was typed', async ({ page, backEnd }) => {
  const marcus = await as(backEnd, 'marcus');
  const { id } = await plan(marcus, { name: 'Friday doubles' });
  await openSignedIn(page, 'marcus@demo.test');
  await openFromMenu(page, id, 'Edit meet');
  const notes = page.getByLabel('Anything players should know?');
  await notes.fill('Bring outdoor balls');

  const saving = `**/api/meets/${id}`;
  await page.route(saving, (request) =>
    request.fulfill({ status: 400, json: { error_code: 'start_datetime_in_past' } }),
  );
  await press(page, 'Save');
  await expect(page.getByText('That time has already passed')).toBeVisible();
  await press(page, 'OK');

  let fail = () => {};
  const isFailing = new Promise<void>((resolve) => (fail = resolve));
  await page.route(saving, (request) => isFailing.then(() => request.abort()));
  await press(page, 'Save');
  // What is changed now would be missing from the saved meet.
  await notes.press('x');
  await page.getByRole('button', { name: 'Invite friends' }).press('Enter');
  fail();
  await expect(page.getByText("We couldn't save the meet")).toBeVisible();
  await expect(notes).toHaveValue('Bring outdoor balls');

  await page.unroute(saving);
  await press(page, 'Save');
  await expect(page.getByRole('heading', { name: 'Friday doubles' })).toBeVisible();
  expect(await marcus.send('GET', `/meets/${id}`)).toMatchObject({ notes: 'Bring outdoor balls' });
});
