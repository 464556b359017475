/*
 * Walks through inviting players to a meet and to a club, and scans a club's QR code, in a real
 * browser against a running back end. Accounts from `as` prepare the data with direct requests,
 * then the pages from `openBrowser` do what a person would do. The first test ends by reading the
 * meet back, so it checks what was stored as well as what is shown. The club is looked up by name,
 * so it has to exist in the back end's data.
 */
import { MeetParticipantStatus } from 'contract';
import jsQR from 'jsqr';
import sharp from 'sharp';
import { as, expect, failOnce, press, sees, selectTab, test, wordsIn } from './browser';
import { clubNamed } from './sweep/find';
import { SweptApp } from './SweptApp';

test('a host invites by favourites, recent activities, search and club tags', async ({
  backEnd,
  openBrowser,
}) => {
  const marcus = await as(backEnd, 'marcus');
  const club = await clubNamed(marcus, 'Venice Dink Club');
  // The start is in seconds while `Date.now()` gives milliseconds, hence the division; 3600 puts
  // it an hour ahead. `groupTagIds` starts empty, so a tag found there at the end comes from the
  // invitation.
  const { id } = await marcus.send('POST', '/meets', {
    name: 'Sunrise dinks',
    sport_id: club.sport_id,
    community_id: club.community_id,
    start_datetime: Math.floor(Date.now() / 1000) + 3600,
    duration: 3600,
    num_players: 8,
    groups: [{ groupId: club.id, groupTagIds: [] }],
  });
  const ida = await as(backEnd, 'ida');
  const [page, idasPage] = [
    await openBrowser('marcus', `/overlays/meet-detail/${id}`),
    await openBrowser('ida'),
  ];
  // A locator is resolved anew at each use, so `free.first()` gives another player once the
  // previous one is ticked. Ida is left out because she is picked by name, and a second click
  // would untick her.
  const free = page.getByRole('checkbox', { checked: false, disabled: false }).filter({ hasNotText: 'Ida' });

  await press(page, 'Share');
  await page.getByText('Invite players').last().click();
  await page.getByRole('textbox').fill('Ida');
  await page
    .getByRole('checkbox', { name: /^Invite Ida/ })
    .first()
    .click();
  await free.first().click();
  await selectTab(page, 'Recently played with');
  await free.first().click();
  await selectTab(page, 'Club tags');
  await page.getByRole('checkbox', { name: /Ladder/ }).click();
  // The first Send fails and the second goes through. Nothing is picked again in between, so the
  // form must keep its choices after an error.
  await failOnce(backEnd, 'POST', `/meets/${id}/participants`);
  await press(page, 'Send');
  await sees(page, wordsIn('en')('common:error_occurs'));
  await press(page, 'Send');

  await expect(page.getByText('Invites sent').first()).toBeVisible();
  await expect(idasPage.getByText('Sunrise dinks').first()).toBeVisible();
  const meet = await marcus.send('GET', `/meets/${id}`);
  const invited = meet.participants.filter(({ status }: any) => status === MeetParticipantStatus.Invited);
  expect(invited.map(({ reference_id }: any) => reference_id)).toContain(ida.id);
  // Ida, one favourite and one recent player make three. The club tag adds no participant here: it
  // is counted in `groupTagIds` below.
  expect(invited).toHaveLength(3);
  expect(meet.groups[0].groupTagIds).toHaveLength(1);
});

test('one player is invited to a club and to a meet from their profile', async ({ backEnd, openBrowser }) => {
  const [marcus, omar] = [await as(backEnd, 'marcus'), await as(backEnd, 'omar')];
  const { sport_id, community_id } = await clubNamed(marcus, 'Venice Dink Club');
  const start_datetime = Math.floor(Date.now() / 1000) + 3600;
  const meet = {
    name: 'Lunch dinks',
    sport_id,
    community_id,
    start_datetime,
    duration: 3600,
    num_players: 8,
  };
  await marcus.send('POST', '/meets', meet);
  const page = await openBrowser('marcus', `/overlays/players/${omar.id}`);
  // The menu is opened anew for each choice. The pattern is anchored at both ends so that it
  // doesn't match a longer name such as "Invite: Venice Dink Club".
  const choose = async (choice: string) => {
    await page.getByRole('button', { name: /^Invite$/ }).click();
    await page.getByText(choice).last().click();
  };

  await choose('Invite to a club');
  await press(page, 'Invite: Venice Dink Club');
  await expect(page.getByText('Invited', { exact: true }).last()).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Invite to a club' })).toHaveCount(0);

  // A message that arrives while another one shows is dropped.
  await expect(page.getByRole('alert')).toHaveCount(0);
  await choose('Invite to an activity');
  await page
    .getByRole('tab', { name: /^Meets/ })
    .last()
    .click();
  await page.getByText('Lunch dinks').last().click();
  await expect(page.getByText('Invite sent').first()).toBeVisible();
});

test("a club's QR code scans with its logo in the middle", async ({ backEnd, openBrowser }) => {
  const marcus = await as(backEnd, 'marcus');
  const { id } = await clubNamed(marcus, 'Venice Dink Club');
  // The slug has letters outside ASCII, which a URL carries percent-encoded. That is why the last
  // check decodes the scanned address before it looks for them.
  await marcus.send('PUT', `/groups/${id}`, { slug: 'cầu-lông' });
  const page = await openBrowser('marcus');
  const app = new SweptApp(page);
  await app.installHook();
  await app.load();
  await page.getByText('Venice Dink Club').first().waitFor();
  // `void` drops the result, so `evaluate` has no value to wait for or to copy out of the page.
  await page.evaluate(`void stores.services.navigation.post('/overlays/share/group/${id}')`);
  await page.getByText(/QR/).last().click();
  const code = page.getByRole('img', { name: /^http/ });
  await expect(code.locator('image')).toBeVisible();
  // jsQR wants four bytes per pixel, so the screenshot is unpacked to raw pixels with an alpha
  // channel. It finds nothing while the code is unreadable, and `scan` then gives undefined, which
  // lets the poll below try again.
  const scan = async () => {
    const { data, info } = await sharp(await code.screenshot())
      .ensureAlpha()
      .raw()
      .toBuffer({ resolveWithObject: true });
    return jsQR(new Uint8ClampedArray(data), info.width, info.height)?.data;
  };
  await expect.poll(scan).toBe(await code.getAttribute('aria-label'));
  expect(decodeURI((await scan())!)).toContain('/clubs/@cầu-lông');
});
