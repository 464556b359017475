/*
 * Plays chats between demo users, each in a browser of their own, and checks what one person sees
 * after the other has acted. A `Speaker` joins a page to the language it is shown in, so the same
 * helpers can open a chat, write and find text for either side. Where the typing itself is not
 * under test, messages are posted through the API. Faults on the server, held requests and a cut
 * connection show how a chat recovers, and raw touch events imitate gestures that Playwright has
 * no call for.
 */
import type { Page } from '@playwright/test';
import { ChannelAttachmentType } from 'contract';
import { as, expect, type OpenBrowser, pickPhoto, press, test, wordsIn } from './browser';
import { clubNamed } from './sweep/find';

/**
 * Both parts must belong to the same language, because the helpers find controls by their
 * translated names.
 */
interface Speaker {
  page: Page;
  /** Translates a text key into this user's language. */
  word(key: string): string;
}

/** Opens the chat through the inbox. */
async function openChat({ page, word }: Speaker, withWhom: string): Promise<void> {
  await page.getByRole('tab', { name: word('navigation:inbox') }).click();
  await page.getByText(withWhom, { exact: true }).first().click();
  // Waiting for the heading makes sure that the chat is open before a caller types into its text
  // field.
  await expect(page.getByRole('heading', { name: withWhom })).toBeVisible();
}

/**
 * Returns after the click, without waiting for the message to arrive. Callers check that
 * themselves, often on the other person's page.
 */
async function say({ page, word }: Speaker, text: string): Promise<void> {
  await page.getByRole('textbox').fill(text);
  await page.getByRole('button', { name: word('common:send'), exact: true }).click();
}

/** Text within the conversation. The inbox beneath also contains it, after the sender's name. */
const said = ({ page }: Speaker, text: string) => page.getByText(text, { exact: true });

/** Two people, one in English and one in Vietnamese. */
async function meet(openBrowser: OpenBrowser): Promise<[linh: Speaker, hanh: Speaker]> {
  return [
    { page: await openBrowser('linh'), word: wordsIn('en') },
    { page: await openBrowser('hanh', '/', 'vi'), word: wordsIn('vi') },
  ];
}

test('two people talk, react and reply, also across a lost connection', async ({ openBrowser, backEnd }) => {
  const [linh, hanh] = await meet(openBrowser);
  await openChat(linh, 'Hạnh Phạm');
  await openChat(hanh, 'Linh Trần');

  await say(linh, 'Tennis at six?');
  // A reply will quote this text and so show it a second time. `first()` is looked up anew at each
  // use and keeps pointing at the earlier of the two.
  const question = said(hanh, 'Tennis at six?').first();
  await expect(question).toBeVisible();

  // A message's menu offers reactions and a reply.
  await question.click({ button: 'right' });
  await hanh.page.getByRole('radio', { name: hanh.word('common:reaction.heart') }).click();
  await expect(linh.page.getByRole('button', { name: 'Love it: 1' })).toHaveCount(2);
  // A shared club opens when it is pressed, and shows the message's menu when it is held.
  const api = await as(backEnd, 'linh');
  const club = await clubNamed(api, 'Cầu lông Sao Mai');
  const { id } = await api.send(
    'GET',
    `/channels/by-participants?user_ids=${(await as(backEnd, 'hanh')).id}`,
  );
  const attachments = [{ type_id: ChannelAttachmentType.Group, reference: String(club.id) }];
  // The message consists of the shared club alone, without any text.
  await api.send('POST', `/channels/${id}/messages`, { attachments });
  // The button is held down for 800 ms, which counts as a long press, so the menu must appear and
  // the club must stay closed.
  await hanh.page.getByRole('article').getByText(club.name).click({ delay: 800 });
  await expect(hanh.page.getByRole('menuitem', { name: hanh.word('common:reply') })).toBeVisible();
  await press(hanh.page, hanh.word('common:close'));
  // When a finger is lifted, the menu's copy of the club is under it. That must not open the club.
  const { x, y } = (await hanh.page.getByRole('article').getByText(club.name).boundingBox())!;
  const finger = await hanh.page.context().newCDPSession(hanh.page);
  // The touch starts without an end, so the finger is still resting on the club when the menu
  // comes up.
  await finger.send('Input.dispatchTouchEvent', {
    type: 'touchStart',
    touchPoints: [{ x: x + 5, y: y + 5 }],
  });
  await expect(hanh.page.getByRole('menuitem', { name: hanh.word('common:reply') })).toBeVisible();
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  // The menu can only be closed if it is still there, which shows that lifting the finger did not
  // open the club.
  await press(hanh.page, hanh.word('common:close'));
  await question.click({ button: 'right' });
  await hanh.page.getByRole('menuitem', { name: hanh.word('common:reply') }).click();
  await expect(hanh.page.getByPlaceholder(hanh.word('Chat:message.write'))).toBeFocused();
  await say(hanh, 'Make it seven');
  await expect(said(linh, 'Make it seven')).toBeVisible();
  // One is the message itself and the other its quote in the reply.
  await expect(said(linh, 'Tennis at six?')).toHaveCount(2);

  // One of them goes offline, and both keep writing.
  await hanh.page.context().setOffline(true);
  await say(hanh, 'Leaving now');
  await say(linh, 'Bring water');
  const failure = hanh.page.getByRole('main').getByText(hanh.word('Chat:failed_to_send'));
  // The failure may take a while to show, as may the return of the connection below, so both get
  // more time than usual.
  await expect(failure).toBeVisible({ timeout: 20_000 });
  await hanh.page.context().setOffline(false);
  await expect(said(hanh, 'Bring water')).toBeVisible({ timeout: 20_000 });
  // What had failed follows by itself.
  await expect(said(linh, 'Leaving now')).toBeVisible();
  await expect(failure).toHaveCount(0);
  // Each text must appear exactly once on both sides, so a message that was sent again must not be
  // doubled. The question is left out because the reply quotes it.
  for (const speaker of [linh, hanh])
    for (const text of ['Leaving now', 'Bring water', 'Make it seven'])
      await expect(said(speaker, text)).toHaveCount(1);
});

test('the inbox marks a chat as unread until it is opened', async ({ openBrowser }) => {
  const [linh, hanh] = await meet(openBrowser);
  await openChat(hanh, 'Linh Trần');
  await linh.page.getByRole('tab', { name: 'Inbox' }).click();
  await linh.page.getByRole('button', { name: /^\d+ unread$/ }).click();
  // The demo chats start with unread messages. Clearing them first means that the count of 1 below
  // can only come from the new message.
  await linh.page.getByRole('button', { name: 'Mark all as read' }).click();
  await expect(linh.page.getByRole('button', { name: /unread/i })).toHaveCount(0);

  await say(hanh, 'Court 4 is free');
  const row = linh.page.getByRole('button', { name: /Hạnh Phạm: Court 4 is free/ });
  await expect(row).toBeInViewport();
  await expect(row.getByRole('img', { name: 'Unread' })).toBeVisible();
  await expect(linh.page.getByRole('button', { name: '1 unread' })).toBeVisible();
  await row.click();
  await expect(said(linh, 'Court 4 is free')).toBeVisible();
  await linh.page.getByRole('button', { name: 'Back' }).click();
  // Reading the chat has cleared the count, and the inbox shows this without a reload.
  await expect(linh.page.getByRole('button', { name: /unread/i })).toHaveCount(0);

  // An archived chat appears under the archived filter.
  await row.click({ delay: 800 });
  await linh.page.getByRole('dialog').getByRole('button', { name: 'Archive' }).click();
  // The row leaves the default list at once, and is found again only under the filter chosen
  // below.
  await expect(row).toHaveCount(0);
  await linh.page.getByRole('button', { name: 'Show in inbox' }).click();
  await linh.page.getByRole('button', { name: 'Archived' }).click();
  await expect(row).toBeVisible();
});

test('a swipe reveals the actions of a chat', async ({ openBrowser }) => {
  const page = await openBrowser('linh');
  await page.getByRole('tab', { name: 'Inbox' }).click();
  const row = page.getByRole('button', { name: /^Hạnh Phạm/ });
  // Drags from the middle of the row towards the left edge. The five steps produce movements in
  // between, as a real drag does.
  const swipe = async () => {
    await row.hover();
    await page.mouse.down();
    await page.mouse.move(20, 200, { steps: 5 });
    await page.mouse.up();
  };
  await swipe();
  await page.getByText('Mute', { exact: true }).click();
  await expect(row.getByRole('img', { name: 'Chat notifications are off' })).toBeVisible();
  // The whole row is in view again, so choosing an action has also closed the swipe.
  await expect(row).toBeInViewport({ ratio: 1 });

  // A tap on the chat closes the actions instead of opening it.
  await swipe();
  const unmute = page.getByText('Unmute', { exact: true });
  // The action must be fully in view before the row is measured, because the row is still moving
  // until then.
  await expect(unmute).toBeInViewport({ ratio: 1 });
  const { x, y, width, height } = (await row.boundingBox())!;
  await page.mouse.click(x + width - 20, y + height / 2);
  await expect(unmute).not.toBeInViewport();
  // The inbox tab is still exposed as selected, so the tap has not opened the chat over it.
  await expect(page.getByRole('tab', { name: 'Inbox', selected: true })).toBeVisible();
});

test('hundreds of messages are rendered as they scroll into view', async ({ openBrowser, backEnd }) => {
  const hanh = await as(backEnd, 'hanh');
  const { id } = await hanh.send('GET', `/channels/by-participants?channel_type=1&user_ids=1,3`);
  // Each message is awaited before the next is sent, which keeps the numbers in order and makes
  // 600 the newest.
  for (let number = 1; number <= 600; number += 1)
    await hanh.send('POST', `/channels/${id}/messages`, {
      type_id: 1,
      content: `Point ${number}`,
      attachments: [],
    });

  const linh = { page: await openBrowser('linh'), word: wordsIn('en') };
  await openChat(linh, 'Hạnh Phạm');
  await expect(said(linh, 'Point 600')).toBeInViewport();
  await linh.page.mouse.move(200, 400);
  // This message belongs to the demo chat and is older than all 600 that were added.
  const oldest = said(linh, 'Chị ơi, tối thứ Năm còn chỗ không?');
  // `isVisible` answers at once, without waiting, so the loop stops as soon as the oldest message
  // is there. The limit of 400 turns keeps a list that is stuck from scrolling forever.
  for (let turn = 0; turn < 400 && !(await oldest.isVisible()); turn += 1)
    await linh.page.mouse.wheel(0, -2000);
  // Rows that are measured on the way move the top.
  await expect(async () => {
    await linh.page.mouse.wheel(0, -20_000);
    await expect(oldest).toBeInViewport({ timeout: 1000 });
  }).toPass();
  // Rows that have left the view must be gone from the document too. At only six elements a
  // message, 600 messages would already make 3,600.
  expect(await linh.page.locator('body *').count()).toBeLessThan(3500);
});

test('new messages leave an older one in place while it is read, also in Safari', async ({
  openBrowser,
  backEnd,
}) => {
  const hanh = await as(backEnd, 'hanh');
  const { id } = await hanh.send('GET', `/channels/by-participants?channel_type=1&user_ids=1,3`);
  const write = (number: number) =>
    hanh.send('POST', `/channels/${id}/messages`, {
      type_id: 1,
      content: `Point ${number}`,
      attachments: [],
    });
  for (let number = 1; number <= 40; number += 1) await write(number);

  const page = await openBrowser('linh');
  // Safari has no scroll anchoring.
  await page.addInitScript(() => {
    // Scripts that ask the browser for a feature are told that it is missing. The style sheet
    // below also turns scroll anchoring off, so the browser cannot hide a jump that the app fails
    // to correct.
    CSS.supports = () => false;
    const sheet = new CSSStyleSheet();
    sheet.replaceSync('* { overflow-anchor: none; }');
    document.adoptedStyleSheets = [sheet];
  });
  // An init script takes effect from the next load on, so the chat is opened by a new navigation.
  await page.goto(`/overlays/chats/${id}`);
  await expect(page.getByText('Point 40', { exact: true })).toBeInViewport();
  const read = page.getByText('Point 20', { exact: true });
  // On a busy machine, the list may not follow the mouse wheel yet.
  await read.scrollIntoViewIfNeeded();
  const before = (await read.boundingBox())!.y;
  for (const number of [41, 42, 43]) {
    await write(number);
    // The new message only has to be in the document. It may well lie outside the view while an
    // older one is being read.
    await expect(page.getByText(`Point ${number}`, { exact: true })).toBeAttached();
  }
  // The limit covers all three messages together, so a small shift at each of them would add up
  // and be noticed.
  expect(Math.abs((await read.boundingBox())!.y - before)).toBeLessThan(5);
});

test('a GIF is searched, previewed, sent and seen by the other person', async ({ openBrowser, backEnd }) => {
  const [linh, hanh] = await meet(openBrowser);
  await openChat(linh, 'Hạnh Phạm');
  await openChat(hanh, 'Linh Trần');
  const { page } = linh;
  // Only the first request for GIFs fails, so the retry below gets an answer.
  await backEnd.dev('PUT', 'faults', [{ path: '/gifs', status: 403, times: 1 }]);
  await press(page, 'Attachments');
  await press(page, 'GIFs');
  await press(page, 'Try again');
  await expect(page.getByRole('button', { name: 'High five' })).toBeVisible();
  await page.getByPlaceholder('Search GIFs').fill('zebra');
  await expect(page.getByText('No GIFs found')).toBeVisible();
  // The search is typed without Vietnamese accents and must still find a result.
  await page.getByPlaceholder('Search GIFs').fill('cau long');
  await press(page, 'Smash');
  await page.getByLabel('Add a caption').fill('Tonight');
  await page.getByLabel('Add a caption').press('Enter');

  await expect(said(hanh, 'Tonight')).toBeVisible();
  const gif = hanh.page.locator('img[src$="/api/gifs/smash.gif"]').first();
  // An image that is broken or not yet loaded has a natural width of 0, although its element may
  // already be visible.
  await expect.poll(() => gif.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);
});

test('a photo that was being sent at a reload stays, and is sent by a retry', async ({ openBrowser }) => {
  const [linh, hanh] = await meet(openBrowser);
  await openChat(linh, 'Hạnh Phạm');
  await openChat(hanh, 'Linh Trần');
  const { page } = linh;
  // A route handler that does nothing leaves the request open, so the upload stays under way until
  // the reload. It has a name because `unroute` needs the same function to remove it.
  const neverAnswer = () => {};
  await page.route('**/media/*/upload_url*', neverAnswer);
  await press(page, 'Attachments');
  await press(page, 'Photos');
  await pickPhoto(page);
  // The reload must wait until the photo itself has been written to the device, since there would
  // be nothing to restore before that.
  await page.waitForFunction(() => localStorage['zumaro:CHANNELS_STATE']?.includes('data:image/png'));
  await page.reload();

  await expect(page.getByText("This photo couldn't be uploaded.")).toBeVisible();
  // Earlier, this would let the first upload through.
  await page.unroute('**/media/*/upload_url*', neverAnswer);
  await page.getByRole('button', { name: 'Try again' }).first().click();
  // The photo is looked for on the other person's page, where buttons have Vietnamese names.
  // Seeing it there proves that the retry really uploaded it.
  const photo = hanh.page.getByRole('button', { name: 'Ảnh', exact: true }).locator('img').first();
  await expect.poll(() => photo.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);
  await expect(page.getByText("This photo couldn't be uploaded.")).toBeHidden();
});

test('a double tap sends the text alone, and pulling the list up reloads it', async ({ openBrowser }) => {
  const linh = { page: await openBrowser('linh'), word: wordsIn('en') };
  const { page } = linh;
  await openChat(linh, 'Hạnh Phạm');
  const sent: string[] = [];
  // Collects the text of each message that leaves the page, so a second request would show even if
  // the chat displayed the text only once.
  page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().endsWith('/messages'))
      sent.push(request.postDataJSON().content);
  });
  await page.getByRole('textbox').fill('Only once');
  await page.getByRole('button', { name: 'Send', exact: true }).dblclick();
  await expect(said(linh, 'Only once')).toBeVisible();

  // The wait starts after the message has been sent, so requests made while the chat was opening
  // do not count.
  const reloaded = page.waitForRequest(
    (request) => request.method() === 'GET' && request.url().includes('/messages'),
  );
  const session = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: y ? [{ x: 195, y }] : [] });
  await touch('touchStart', 600);
  // Seven moves of 30 pixels take the finger up from 600 to 390.
  for (let y = 570; y >= 390; y -= 30) await touch('touchMove', y);
  await expect(page.getByTestId('refresh-indicator')).toBeVisible();
  await touch('touchEnd');
  await reloaded;
  await expect(page.getByTestId('refresh-indicator')).toHaveCount(0);
  await expect(said(linh, 'Only once')).toBeInViewport();
  // Checked last, after the reload, so that a duplicate sent late is also counted.
  expect(sent).toEqual(['Only once']);
});

test('a long press on a message opens its menu, also in Safari', async ({ openBrowser }) => {
  const linh = { page: await openBrowser('linh'), word: wordsIn('en') };
  const { page } = linh;
  await openChat(linh, 'Hạnh Phạm');
  // The focus goes there once the title has loaded, which would end a press too.
  await expect(page.getByRole('heading', { name: 'Hạnh Phạm' })).toBeFocused();
  // Safari selects the text under a resting finger, which ends the press.
  await page.evaluate(() =>
    document.addEventListener('touchstart', ({ target }) =>
      setTimeout(() => {
        const { firstChild: text } = target as Element;
        // Text that the page has marked as not selectable is left alone, so the press can go on.
        // Otherwise the first two letters are selected.
        const isSelectable = getComputedStyle(target as Element).userSelect !== 'none';
        if (isSelectable) getSelection()!.setBaseAndExtent(text!, 0, text!, 2);
      }, 200),
    ),
  );
  const { x, y } = (await page.getByRole('article').getByText('Em rủ thêm một bạn').boundingBox())!;
  const session = await page.context().newCDPSession(page);
  // The press lasts 900 ms, so the selection attempted after 200 ms falls in the middle of it.
  const press = { x: x + 30, y: y + 10, duration: 900, gestureSourceType: 'touch' as const };
  await session.send('Input.synthesizeTapGesture', press);
  await expect(page.getByRole('menuitem', { name: 'Copy' })).toBeVisible({ timeout: 10_000 });
});

test('a failed look-up does not open an empty chat over a history', async ({ openBrowser, backEnd }) => {
  const page = await openBrowser('marcus');
  // So many failures outlast any retries the app makes by itself. The fault holds until the list
  // is emptied below.
  await backEnd.dev('PUT', 'faults', [{ path: '/channels/by-participants*', status: 503, times: 99 }]);
  await page.getByRole('tab', { name: 'Inbox' }).click();
  await press(page, 'New message');
  await page.getByRole('checkbox').first().click();
  await press(page, 'Create');
  // The app must offer a retry here. An empty chat would look as if the two had never written to
  // each other.
  await expect(page.getByRole('button', { name: 'Try again' })).toBeVisible({ timeout: 20_000 });
  await backEnd.dev('PUT', 'faults', []);
  await press(page, 'Try again');
  // The text field appears only now that the look-up has been answered.
  await expect(page.getByRole('textbox')).toBeVisible();
});
