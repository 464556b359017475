import { join } from 'node:path';
import type { Locator, Page } from '@playwright/test';
import {
  type ApiUser,
  as,
  type BackEnd,
  button,
  expect,
  openSignedIn,
  press,
  selectTab,
  test,
  wordsIn,
} from './browser';
import { heading, next, radio } from './steps/clubs';
import { chatNamed, clubNamed } from './sweep/find';

const word = wordsIn('en');
const ERROR = word('common:error_occurs');
const ZONE = 'America/Los_Angeles';
const [LOS_ANGELES, PICKLEBALL] = [4, 36];
const [PUBLIC, PRIVATE] = [1, 2];
const [MEMBER, REQUEST] = [2, 4];
const NAME = 'Palms Paddlers';

// West of UTC, the last second of a day already belongs to the next one in UTC.
test.use({ timezoneId: ZONE });

async function found(backEnd: BackEnd, settings: object = {}): Promise<{ id: number; founder: ApiUser }> {
  const founder = await as(backEnd, 'marcus');
  const club = { name: NAME, type: 1, community_id: LOS_ANGELES, sport_id: PICKLEBALL, visibility: PUBLIC };
  const { id } = await founder.send('POST', '/groups', { ...club, enable_auto_approval: false, ...settings });
  return { id, founder };
}

const refuseOnce = (backEnd: BackEnd, method: string) =>
  backEnd.dev('PUT', 'faults', [{ method, path: '/groups/*', status: 500 }]);
const tab = (page: Page, name: RegExp) => page.getByRole('tab', { name }).last();

async function pickPicture(page: Page, control: string) {
  await press(page, control);
  const chooser = page.waitForEvent('filechooser');
  await press(page, 'Choose from library');
  await (await chooser).setFiles(join(__dirname, '..', 'assets', 'brand', 'app-icon.png'));
}

test('a club is founded, joined, closed to strangers and handed over, live in three browsers', async ({
  backEnd,
  openBrowser,
}) => {
  test.slow();
  const founder = await as(backEnd, 'marcus');
  const [marcus, omar, ida] = await Promise.all([
    openBrowser('marcus'),
    openBrowser('omar'),
    openBrowser('ida'),
  ]);

  await test.step('Marcus founds the club, and Omar finds it by its code', async () => {
    await button(marcus, /^Create/).click();
    await button(marcus, /^Create a club/).click();
    await expect(marcus.getByText('100% free')).toBeVisible();
    await press(marcus, 'Create a club');
    await marcus.getByText('Los Angeles').last().click();
    await next(marcus, 'What does your club play?');
    await radio(marcus, 'Pickleball').click();
    await next(marcus, 'Name your club');
    await marcus.getByLabel('Club name').fill(NAME);
    await next(marcus, 'Want a club chat?');
    await press(marcus, 'Club chat');
    const [, code] = /club code (\w+)/.exec(await marcus.getByText(/Use the club code/).innerText())!;
    await next(marcus, 'Plan your first activity');
    await next(marcus, `${NAME} is ready!`);
    await press(marcus, 'See your club');

    await selectTab(omar, word('navigation:discover'));
    await omar.getByRole('searchbox').fill(code!);
    await button(omar, new RegExp(NAME)).click();
  });

  const { id } = await clubNamed(founder, NAME);
  await ida.goto(`/overlays/clubs/${id}`);

  await test.step('picture, cover and approval reach those who have the club open', async () => {
    const seenByBoth = (find: (page: Page) => Locator) =>
      Promise.all([omar, ida].map((page) => expect(find(page)).toBeVisible()));
    await seenByBoth((page) => button(page, 'Join club'));
    await pickPicture(marcus, 'Club photo');
    const pictureUrl = async () => (await founder.send('GET', `/groups/${id}`)).image_url;
    await expect.poll(pictureUrl).toBeTruthy();
    const { pathname } = new URL(await pictureUrl(), backEnd.url);
    await seenByBoth((page) => page.locator(`img[src*="${pathname}"]`).last());
    await pickPicture(marcus, 'Add a cover photo');
    await seenByBoth((page) => button(page, 'View cover photo'));
    await press(marcus, 'Club menu');
    await marcus.getByRole('switch', { name: word('groups:auto_approve_requests') }).click();
    await seenByBoth((page) => button(page, 'Ask to join'));
    await marcus.keyboard.press('Escape');
  });

  await test.step('Omar asks, and Marcus approves', async () => {
    await expect(marcus.getByText('Spread the word')).toBeVisible();
    await refuseOnce(backEnd, 'PUT');
    await press(omar, 'Ask to join');
    await expect(omar.getByText(ERROR)).toBeVisible();
    await press(omar, 'Ask to join');
    await expect(button(omar, 'Request sent')).toBeVisible();
    await expect(marcus.getByText(/^Omar.* wants to join$/)).toBeVisible();
    await press(marcus, 'Approve');
    await expect(button(omar, 'Club menu')).toBeVisible();
    await button(omar, /^Members/).click();
  });

  await test.step('Marcus gives him a tag that ends today', async () => {
    await button(marcus, /^Members/).click();
    await press(marcus, word('groups:add_tags_description'));
    await press(marcus, 'Add a tag');
    await marcus.getByRole('textbox').fill(' Trial ');
    await press(marcus, 'OK');
    await press(marcus, 'Manage');
    await expect(marcus.getByText('Sort: Name')).toBeVisible();
    await button(marcus, /Omar/).click();
    const [year, , day] = new Date().toLocaleDateString('en-CA', { timeZone: ZONE }).split('-');
    await button(marcus, new RegExp(`, ${Number(day)} \\w+ ${year}$`)).click();
    await press(marcus, 'Set end date');
    await expect(marcus.getByText('1 member', { exact: true })).toBeVisible();
    await expect(marcus.getByText('Sort: Name')).toBeHidden();
    await marcus.keyboard.press('Escape');
    await omar.getByRole('radio', { name: 'Trial · 1' }).click();
    await expect(omar.getByText(new RegExp(`^Until ${Number(day)} \\w+ ${year}$`))).toBeVisible();
  });

  await test.step('Omar posts and chats', async () => {
    await selectTab(omar, 'Discussion');
    await press(omar, 'Write a post');
    await press(omar, 'Ask a question');
    await omar.frameLocator('iframe').getByRole('textbox').fill('Who has a spare paddle?');
    await press(omar, 'Post');
    await expect(omar.getByRole('tab', { name: '0 comments' })).toBeVisible();
    await omar.keyboard.press('Escape');
    await selectTab(marcus, 'Discussion');
    await expect(marcus.getByText('Who has a spare paddle?').last()).toBeVisible();

    await tab(omar, /^Chat/).click();
    await omar.getByRole('textbox').fill('See you on Sunday');
    await press(omar, word('common:send'));
    await selectTab(marcus, 'Chat, Unread');
    await expect(marcus.getByText('See you on Sunday', { exact: true })).toBeVisible();
    await expect(marcus).toHaveURL(new RegExp(`/clubs/${id}/detail/chat$`));
  });

  await test.step('a stranger sees the members but neither tags nor chat, and nothing of a private club', async () => {
    await button(ida, /^Members/).click();
    await expect(button(ida, /Omar/)).toBeVisible();
    await expect(ida.getByRole('radio')).toHaveCount(0);
    await selectTab(ida, 'Chat');
    await expect(ida.getByText(word('GroupChatNotAccessComponent:visitor_title'))).toBeVisible();

    await press(marcus, 'Club menu');
    await press(marcus, 'Settings');
    await press(marcus, 'Privacy');
    await radio(marcus, /^Private/).click();
    await press(marcus, 'Update');
    await expect(heading(marcus, 'Privacy')).toBeHidden();
    await press(marcus, NAME);
    // Both of her pages: the detail, and the home beneath it.
    await expect(ida.getByText('This club is private')).toHaveCount(2);
    await expect(ida.getByText(NAME)).toHaveCount(0);
    await expect(omar.getByText('See you on Sunday', { exact: true })).toBeVisible();
  });

  await test.step('Marcus hands over and leaves', async () => {
    await tab(marcus, /^Members/).click();
    await button(marcus, /Omar/).click();
    await press(marcus, 'Change');
    await marcus.getByRole('dialog').getByText('Admin', { exact: true }).click();
    await press(omar, 'Club menu');
    await expect(button(omar, 'Settings')).toBeVisible();
    await marcus.keyboard.press('Escape');

    const leave = async () => {
      await press(marcus, 'Club menu');
      await press(marcus, 'Leave club');
      await press(marcus, 'Leave');
    };
    await refuseOnce(backEnd, 'DELETE');
    await leave();
    await expect(marcus.getByText(ERROR)).toBeVisible();
    await leave();
    await expect(marcus).toHaveURL(/screens\/home/);
    await expect(button(omar, 'Leave club')).toBeHidden();
  });
});

test('a link opens a private club only with its token', async ({ page, backEnd }) => {
  const { id, founder } = await found(backEnd, { visibility: PRIVATE });
  const { access_token } = await founder.send('GET', `/groups/${id}`);
  await openSignedIn(page, 'omar@demo.test', `/overlays/clubs/${id}?at=wrong`);
  await expect(page.getByText('This club is private')).toBeVisible();
  await page.goto(`/overlays/clubs/${id}?at=${access_token}`);
  await expect(heading(page, NAME)).toBeVisible();

  // The open page follows when its link is withdrawn, and when the club opens up.
  await founder.send('PUT', `/groups/${id}/access_token`);
  await expect(page.getByText('This club is private')).toBeVisible();
  await founder.send('PUT', `/groups/${id}`, { visibility: PUBLIC });
  await expect(heading(page, NAME)).toBeVisible();

  const renewed = await founder.send('GET', `/groups/${id}`);
  await founder.send('PUT', `/groups/${id}`, { visibility: PRIVATE });
  await page.goto(`/overlays/clubs/${id}?at=${renewed.access_token}`);
  await press(page, 'Ask to join');
  await press(page, 'Request sent');
  await page.getByText('Cancel request').click();
  await expect(page).toHaveURL(/screens\/home/);
});

test('after joining a meet its club is offered, and a failed request keeps the offer open', async ({
  page,
  backEnd,
}) => {
  const { id, founder } = await found(backEnd, { enable_auto_approval: true });
  const meet = await founder.send('POST', '/meets', {
    name: 'Open play',
    community_id: LOS_ANGELES,
    sport_id: PICKLEBALL,
    start_datetime: Math.floor(Date.now() / 1000) + 3 * 86_400,
    duration: 7200,
    num_players: 4,
    auto_approval: true,
    groups: [{ groupId: id }],
  });
  await openSignedIn(page, 'omar@demo.test', `/overlays/meet-detail/${meet.id}`);
  await press(page, 'Join meet');
  const offer = page.getByText(word('groups:join_club.post_activity.prompt'));
  await expect(offer).toBeVisible();
  await refuseOnce(backEnd, 'PUT');
  await press(page, 'Join club');
  await expect(page.getByText(ERROR)).toBeVisible();
  await expect(page.getByText(ERROR)).toBeHidden();
  await press(page, 'Join club');
  await expect(page.getByText(`You joined ${NAME}!`)).toBeVisible();
  await expect(offer).toBeHidden();
});

test('tags are reordered by mouse beyond the visible rows, and by keyboard', async ({ page, backEnd }) => {
  const { id, founder } = await found(backEnd);
  const names = [...'ABCDEFGHIJKLMN'];
  for (const [place, tag] of names.entries())
    await founder.send('POST', `/groups/${id}/tags`, {
      id: crypto.randomUUID(),
      tag,
      visibility: 1,
      order: place + 1,
    });
  const saved = async () => {
    const tags: { tag: string; order: number }[] = (await founder.send('GET', `/groups/${id}?scopes=TAGS`))
      .tags;
    return tags
      .toSorted((a, b) => a.order - b.order)
      .map(({ tag }) => tag)
      .join('');
  };
  await openSignedIn(page, 'marcus@demo.test', `/overlays/clubs/${id}/detail/users`);
  await press(page, 'Manage tags');
  const handle = (name: string) => page.getByRole('slider', { name: `Move ${name}` });
  await handle('A').hover();
  await page.mouse.down();
  await page.mouse.move(40, page.viewportSize()!.height - 2, { steps: 10 });
  // The last row makes way once the dragged one has arrived below it.
  await expect
    .poll(async () => (await handle('A').boundingBox())!.y - (await handle('N').boundingBox())!.y)
    .toBeGreaterThan(0);
  await page.mouse.up();
  await expect.poll(saved).toBe('BCDEFGHIJKLMNA');

  await handle('N').press('ArrowUp');
  await expect.poll(saved).toBe('BCDEFGHIJKLNMA');

  await press(page, 'Add a tag');
  await page.getByRole('textbox').fill('a');
  await press(page, 'OK');
  await expect(page.getByText(word('GroupTagsOverlay:tag_existed'))).toBeVisible();
});

test('a club of 2,000 opens, scrolls and searches with few cards mounted', async ({ page, backEnd }) => {
  const { id, founder } = await found(backEnd, { enable_chat: true });
  await founder.send('POST', `/groups/${id}/tags`, { id: crypto.randomUUID(), tag: 'Coach', visibility: 1 });
  const FIRST = 100_000;
  // Signing up so many would take minutes, so they are added to the server's responses.
  await page.route(new RegExp(`/api/groups/${id}\\?.*USERS`), async (route) => {
    const json = await (await route.fetch()).json();
    json.users?.push(
      ...Array.from({ length: 1999 }, (_, place) => ({
        ...json.users[0],
        user_id: FIRST + place,
        status: MEMBER,
      })),
    );
    await route.fulfill({ json });
  });
  await page.route(/\/api\/players.*user_ids=/, async (route) => {
    const ids = new URL(route.request().url()).searchParams.get('user_ids')!.split(',').map(Number);
    const { players } = await (await route.fetch()).json();
    const added = ids
      .filter((userId) => userId >= FIRST)
      .map((user_id) => ({ user_id, name: `Player ${user_id}` }));
    await route.fulfill({ json: { players: [...players, ...added] } });
  });
  await openSignedIn(page, 'marcus@demo.test', `/overlays/clubs/${id}/detail/users`);
  const cards = page.getByRole('button', { name: /Player \d+/ });
  await expect(button(page, 'Player 100001')).toBeVisible();
  expect(await cards.count()).toBeLessThan(120);

  const search = page.getByRole('searchbox');
  await search.pressSequentially('101998');
  await expect(cards).toHaveText([/Player 101998/]);
  await search.clear();
  await button(page, 'Player 100001').hover();
  await expect(async () => {
    await page.mouse.wheel(0, 20_000);
    await expect(button(page, 'Player 101998')).toBeInViewport({ timeout: 500 });
  }).toPass();
  expect(await cards.count()).toBeLessThan(120);

  await page.reload();
  await press(page, 'Manage tags');
  await press(page, 'Manage');
  await expect(button(page, 'Player 100001')).toBeInViewport();
  expect(await cards.count()).toBeLessThan(120);

  await page.route(/\/api\/channels\/[^/]+\/users/, async (route) => {
    const { users } = await (await route.fetch()).json();
    const added = Array.from({ length: 1999 }, (_, place) => ({ ...users[0], user_id: FIRST + place }));
    await route.fulfill({ json: { users: [...users, ...added] } });
  });
  await page.goto(`/overlays/chats/settings/${(await chatNamed(founder, NAME)).id}`);
  await expect(button(page, 'Player 100001')).toBeInViewport();
  expect(await cards.count()).toBeLessThan(120);
});

test('the home of a club shows a request to join before the tips', async ({ page, backEnd }) => {
  const { id } = await found(backEnd);
  const omar = await as(backEnd, 'omar');
  await openSignedIn(page, 'marcus@demo.test', `/overlays/clubs/${id}`);
  await expect(page.getByText(word('ClubHomeBanners:share_club.title'))).toBeInViewport();
  // It arrives as the first slide, while the page is open.
  await omar.send('PUT', `/groups/${id}/users/${omar.id}`, { status: REQUEST });
  await expect(button(page, 'Approve')).toBeInViewport({ ratio: 1 });
  await expect(page.getByText(word('ClubHomeBanners:share_club.title'))).not.toBeInViewport();
});
