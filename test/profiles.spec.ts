/*
 * Browser tests of player profiles: reviews, coach profiles with photos, the draggable coach card
 * and the staff's user page. They act through the page and then often ask the API what was stored,
 * since a correct screen alone doesn't prove a save. Several steps make one request fail first,
 * check the message, and repeat the action to show that nothing was lost. Within a test the steps
 * depend on the state that earlier ones left.
 */
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { as, expect, failOnce, press, selectTab, test } from './browser';

const PHOTO = join(__dirname, '..', 'assets', 'pictures', 'bubbles.png');

const sees = (page: Page, text: string | RegExp) =>
  expect(page.getByText(text, { exact: true }).last()).toBeVisible();

test('a player reviews another, edits the review and deletes it', async ({ openBrowser, backEnd }) => {
  const [linh, hanh] = await Promise.all([as(backEnd, 'linh'), as(backEnd, 'hanh')]);
  // Reads Linh's review of Hanh from the server; an empty list means that there is none.
  const stored = () => linh.send('GET', `/reviews?source_user_id=${linh.id}&target_user_id=${hanh.id}`);
  // A review left in the demo world would open the page in another state, so it is removed first.
  if ((await stored()).length) await linh.send('DELETE', `/reviews/${hanh.id}`);
  const page = await openBrowser('linh', `/overlays/players/${hanh.id}`);
  await page.getByText(/^Enjoyed playing with/).click();

  // The button stays disabled until something is chosen, here the tag "Fair".
  await expect(page.getByRole('button', { name: 'Send endorsement' })).toBeDisabled();
  await page.getByRole('checkbox', { name: 'Fair' }).click();
  await page.getByRole('textbox').fill('Calls her own shots out.');
  await failOnce(backEnd, 'POST', '/reviews/*');
  await press(page, 'Send endorsement');
  await sees(page, /We couldn't save your review/);
  await press(page, 'OK');
  await press(page, 'Send endorsement');
  await sees(page, 'Your Endorsement');

  await press(page, 'Update');
  await page.getByRole('radio', { name: 'Give feedback' }).click();
  // Switching from endorsement to feedback keeps the text but drops the tags, as the stored record
  // shows below.
  await expect(page.getByRole('textbox')).toHaveValue('Calls her own shots out.');
  await press(page, 'Send feedback');
  await sees(page, 'Only they can see this.');
  expect(await stored()).toMatchObject([{ review_type: 2, tags: [] }]);

  // The first press opens the dialog and the second hits the button inside it. Waiting until the
  // dialog is hidden keeps later steps from acting on it while it closes.
  const confirmDelete = async () => {
    await press(page, 'Delete');
    await sees(page, 'Delete your review?');
    await press(page, 'Delete');
    await expect(page.getByText('Delete your review?')).toBeHidden();
  };
  await failOnce(backEnd, 'DELETE', '/reviews/*');
  await confirmDelete();
  await sees(page, /^Something went wrong/);
  // The failed delete must leave the review on the page, so that it can be tried again.
  await sees(page, 'Only they can see this.');
  await press(page, 'OK');
  await confirmDelete();
  await expect(page.getByRole('textbox')).toHaveValue('');
  expect(await stored()).toEqual([]);
});

test('a player becomes a coach with photos, and appears in Discover', async ({ openBrowser, backEnd }) => {
  const [linh, hanh] = await Promise.all([as(backEnd, 'linh'), as(backEnd, 'hanh')]);
  // Looks up Linh's coach profile for this sport as Hanh sees it; undefined means that other
  // players can't find it.
  const listed = async () =>
    (await hanh.send('GET', '/coaches?status=1')).find(
      (coach: any) => coach.user_id === linh.id && coach.sport_id === 36,
    );
  const page = await openBrowser('linh', `/overlays/players/${linh.id}/sports/36`);
  await selectTab(page, 'Coaching');
  await press(page, 'Create coach profile');
  await page.getByLabel('Experience').fill('Six seasons with beginners');
  await page.getByLabel('Rates').fill('300.000 ₫ an hour');
  await press(page, 'Create profile');
  await sees(page, 'Your profile is hidden');

  const pick = async (button: string) => {
    await press(page, button);
    // The wait starts before the press that opens the chooser, or the event could pass unnoticed.
    const chooser = page.waitForEvent('filechooser');
    await press(page, 'Choose from library');
    await (await chooser).setFiles(PHOTO);
  };
  // The first upload fails and adds nothing. The next two succeed, and the later replacement swaps
  // the second photo, so the count ends at 2 and not 3 or 4.
  await failOnce(backEnd, 'POST', '/coaches/*/media');
  await pick('Add a photo');
  await sees(page, "This photo couldn't be uploaded.");
  await press(page, 'OK');
  await pick('Add a photo');
  await press(page, 'Change photo 1');
  await pick('Add a photo');
  await press(page, 'Change photo 2');
  // Replacing a photo also deletes the old one. The wait is set up before the pick and awaited
  // after it, so the count is taken once that request was answered.
  const replaced = page.waitForResponse((response) => response.request().method() === 'DELETE');
  await pick('Replace this photo');
  await replaced;
  await expect(page.getByRole('button', { name: /^Change photo/ })).toHaveCount(2);

  await press(page, 'More');
  await press(page, 'Edit');
  await page.getByLabel('Notes').fill('Mornings only');
  await failOnce(backEnd, 'PUT', '/coaches/*');
  await press(page, 'Save');
  await sees(page, /^Something went wrong/);
  await press(page, 'OK');
  // The profile was created hidden, so it isn't listed before the switch is turned on.
  expect(await listed()).toBeUndefined();
  // The switch leaves the editor open while it holds unsaved text.
  await page.getByRole('switch').click();
  await press(page, 'Show my profile');
  await sees(page, 'Players can find you now');
  await press(page, 'OK');
  await press(page, 'Save');
  await expect(page.getByLabel('Notes')).toBeHidden();
  const coach = await listed();
  // An array in toMatchObject must have the same length, so two empty objects demand exactly two
  // photos of whatever content.
  expect(coach).toMatchObject({ notes: 'Mornings only', media: [{}, {}] });

  // Hanh's browser runs in Vietnamese, hence the label of the second photo below.
  const other = await openBrowser('hanh', '/screens/discover/coaches', 'vi');
  await other
    .getByRole('button', { name: /Linh Trần/ })
    .first()
    .click();
  await sees(other, 'Six seasons with beginners');
  await expect(other.getByRole('button', { name: 'Ảnh 2 trên 2' })).toBeVisible();

  await press(page, 'More');
  await press(page, 'Delete');
  await sees(page, 'Delete your coach profile?');
  await press(page, 'Delete');
  await sees(page, 'Coach profile deleted');
  await sees(page, 'Do you coach? Let players find you.');
});

test('the coach card follows a drag, and its chat button still works', async ({ openBrowser, backEnd }) => {
  const coaches = await (await as(backEnd, 'linh')).send('GET', '/coaches?status=1');
  // The card needs a coach with at least one photo, since the drags uncover photos.
  const { id } = coaches.find(({ media }: any) => media.length);
  const page = await openBrowser('linh', `/overlays/coaches/coach-profile/${id}`);
  const message = page.getByRole('button', { name: 'Message', exact: true });
  // Drags the card by its Message button; a negative distance moves up. Hovering scrolls the
  // button into view first, so the box read next holds its final position. The 12 steps send
  // intermediate moves, as a real drag does, instead of one jump.
  const drag = async (distance: number) => {
    await message.hover();
    const { x, y, width, height } = (await message.boundingBox())!;
    await page.mouse.down();
    await page.mouse.move(x + width / 2, y + height / 2 + distance, { steps: 12 });
    await page.mouse.up();
  };
  await drag(-120);
  await expect(page.getByRole('button', { name: 'Show photos' })).toBeVisible();
  await drag(200);
  await expect(page.getByRole('button', { name: 'Show details' })).toBeVisible();
  // After being the handle of two drags, the button must still react to a plain click and open the
  // chat.
  await message.click();
  await expect(page.getByRole('textbox')).toBeVisible();
  await press(page, 'Back');
  // The card was already lowered by the previous drag, so another 200 pixels hide it with its
  // button.
  await drag(200);
  await expect(message).toBeHidden();
});

test('staff manage a user, and every server error is shown', async ({ openBrowser, backEnd }) => {
  const [sofia, linh] = await Promise.all([as(backEnd, 'sofia'), as(backEnd, 'linh')]);
  const page = await openBrowser('sofia', `/overlays/players/${linh.id}`);
  await press(page, 'More');
  await press(page, 'Manage user');

  const changeEmail = async (email: string) => {
    // A press right after the previous one is ignored as a double tap.
    await expect(async () => {
      await press(page, 'Change: Email');
      await expect(page.getByRole('textbox')).toBeVisible({ timeout: 2000 });
    }).toPass();
    await page.getByRole('textbox').fill(email);
    await press(page, 'OK');
  };
  // This address belongs to Hanh, so the server has to refuse it. The next one is free and is
  // typed with spaces around it.
  await changeEmail('hanh@demo.test');
  await sees(page, /^This email already has an account/);
  await changeEmail(' linh.tran@demo.test ');
  await sees(page, 'linh.tran@demo.test');

  const lock = page.getByRole('switch', { name: 'ADS_EEA' });
  await failOnce(backEnd, 'PUT', '/users/*/feature-flags');
  await lock.click();
  await sees(page, /^Something went wrong/);
  // The switch must fall back to off when the server refuses the change.
  await expect(lock).not.toBeChecked();
  await lock.click();
  // The click doesn't wait for the request, so the server is asked repeatedly until the flag is
  // stored.
  await expect
    .poll(async () => (await sofia.send('GET', `/users/${linh.id}`)).feature_flags)
    .toContain('ADS_EEA');

  await page.getByRole('link', { name: 'No-shows' }).click();
  await sees(page, 'Cầu lông sau giờ làm');
  await press(page, 'Back');

  await press(page, 'More');
  await press(page, 'Delete account');
  await press(page, 'Delete');
  await sees(page, 'Being deleted');
  await press(page, 'More');
  await press(page, 'Restore account');
  await sees(page, 'Active');
});
