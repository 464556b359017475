/*
 * Browser tests of the community feed, from writing a post to scrolling through a thousand. The
 * longest one lets two signed-in users act on the same post in turn, so its steps depend on the
 * ones before. Failures are armed on the back end just before the action they should hit, and the
 * same action is then repeated to show that nothing typed was lost. Other tests create posts
 * through the API, or answer the page's requests themselves where the server would not deliver the
 * needed content.
 */
import type { Page } from '@playwright/test';
import { ContentChannelType } from 'contract';
import { join } from 'node:path';
import { as, type BackEnd, expect, press, selectTab, test, wordsIn } from './browser';
import { clubNamed } from './sweep/find';

const word = wordsIn('en');
const ERROR = word('common:error_occurs');
const PHOTOS = ['favicon.png', 'app-icon.png'].map((name) => join(__dirname, '..', 'assets', 'brand', name));
/**
 * Four ways to run code from markup: a handler on a paragraph, a script element, a failing image
 * and a `javascript:` link. Only the words "Hello" and "free balls" may survive.
 */
const HOSTILE =
  '<p onclick="alert(1)">Hello</p><script>alert(2)</script><img src="x" onerror="alert(3)">' +
  '<a href="javascript:alert(4)">free balls</a>';

const openFeed = (page: Page) => page.getByRole('tab', { name: 'Community' }).click();
/**
 * The editor lives in an iframe, which lookups on the page itself do not enter.
 */
const bodyField = (page: Page) => page.frameLocator('iframe').getByRole('textbox');
const cardOf = (page: Page, text: string) => page.getByRole('article').filter({ hasText: text });
/** The delay keeps the next press from being taken for the second tap of a double tap. */
const refuseOnce = (backEnd: BackEnd, method: string, path: string) =>
  backEnd.dev('PUT', 'faults', [{ method, path, status: 400, times: 1, delay: 400 }]);

/**
 * Also works when a draft exists. Waiting for the focus matters because callers go on with
 * `keyboard.type`, which writes to whatever has the focus.
 */
async function openEditor(page: Page): Promise<void> {
  await openFeed(page);
  await press(page, 'Write a post');
  await page.getByRole('button', { name: /^Pickleball Select$/ }).click();
  await expect(bodyField(page)).toBeFocused();
}

/**
 * Waits until `aria-pressed` differs from its value before the click, so that the next typed
 * letters get the new format. The button must have that attribute from the start.
 */
async function toggleFormat(page: Page, name: string): Promise<void> {
  const button = page.getByRole('button', { name });
  const wasOn = await button.getAttribute('aria-pressed');
  await button.click();
  await expect(button).not.toHaveAttribute('aria-pressed', wasOn!);
}

test('a post is written, discussed, edited and deleted, and failed requests lose nothing', async ({
  openBrowser,
  backEnd,
}) => {
  // Triples the time limit, as two users go through the whole life of a post.
  test.slow();
  const [marcus, linh] = await Promise.all([openBrowser('marcus'), openBrowser('linh')]);

  await test.step('Marcus writes it', async () => {
    await openEditor(marcus);
    await marcus.keyboard.type('Ordering ');
    // What was written waits for its author.
    await marcus.goBack();
    // The editor must be closed before it is opened again, or the text found below could be that
    // of the old one and prove nothing about the draft.
    await expect(bodyField(marcus)).toBeHidden();
    await openEditor(marcus);
    await expect(bodyField(marcus)).toHaveText('Ordering ');
    // Moves the cursor behind the restored text, so that "a box" is added after "Ordering ".
    await marcus.keyboard.press('End');
    // Escape closes no form in which something was typed.
    await marcus.keyboard.press('Tab');
    await marcus.keyboard.press('Escape');
    // Tab has moved the focus out of the text, and no click brings it back. The typing that
    // follows reaches the body only if the format button returns the focus there.
    await toggleFormat(marcus, 'Bold');
    await marcus.keyboard.type('a box');
    // Bold goes off before italic goes on, so the two words end up with one format apiece. Linh's
    // feed is checked for exactly that.
    await toggleFormat(marcus, 'Bold');
    await toggleFormat(marcus, 'Italic');
    await marcus.keyboard.type(' today');
    await marcus.getByLabel('Title').fill('New balls');
    await press(marcus, word('common:attachment'));
    await press(marcus, word('common:image'));
    // Listens before the press, because the file chooser may open immediately.
    const chooser = marcus.waitForEvent('filechooser');
    await press(marcus, 'Choose from library');
    await (await chooser).setFiles(PHOTOS);
    await expect(marcus.getByRole('button', { name: /^Remove: .* 2$/ })).toBeVisible();
    await press(marcus, 'Activity');
    await expect(marcus.getByRole('heading', { name: word('common:share_activity') })).toBeVisible();
    await marcus
      .getByRole('button', { name: /\d:\d\d [AP]M/ })
      .first()
      .click();
    await press(marcus, 'Poll');
    // The line break is typed as Enter, which has to open a field for the second option and move
    // into it. Otherwise both options would end up in one.
    await marcus
      .getByRole('textbox', { name: word('common:write_your_option') })
      .pressSequentially('One tube\nTwo tubes');
    const allowsMultiple = marcus.getByRole('checkbox', {
      name: word('CreatePollOverlay:multiple_selection_allowance'),
    });
    // The box starts checked. The first click clears it and the second restores it, so the poll is
    // saved with several choices allowed.
    await allowsMultiple.click();
    await expect(allowsMultiple).not.toBeChecked();
    await allowsMultiple.click();
    await press(marcus, 'Save');
    // Only the next attempt is refused. The editor must stay open with its text, so that the
    // second press of Post sends the same content.
    await refuseOnce(backEnd, 'POST', '/content');
    await press(marcus, 'Post');
    await expect(marcus.getByText(word('ContentEditorOverlay:post_error'))).toBeVisible();
    await expect(bodyField(marcus)).toHaveText('Ordering a box today');
    await press(marcus, 'Post');
    // The tab with the number of comments belongs to the new post's own page, so its appearance
    // shows that the post was created and opened.
    await expect(marcus.getByRole('tab', { name: '0 comments' })).toBeVisible();
    await marcus.keyboard.press('Escape');
  });

  // A locator is looked up again at every use, so it can be made before Linh's feed is open and
  // can later prove that the card has gone.
  const card = cardOf(linh, 'New balls');
  await test.step('Linh reacts, votes, adds an option and comments', async () => {
    await openFeed(linh);
    // The formats are recognised by the name of the font, so a fallback to the regular font would
    // fail here.
    await expect(card.getByText('a box', { exact: true })).toHaveCSS('font-family', /bold/i);
    await expect(card.getByText('today', { exact: true })).toHaveCSS('font-family', /italic/i);
    await expect(card.getByRole('button', { name: new RegExp(`^${word('common:image')} \\d$`) })).toHaveCount(
      2,
    );
    await expect(card.getByText(/\d:\d\d [AP]M/)).toBeVisible();

    await refuseOnce(backEnd, 'PUT', '/content/*/reactions');
    await card.getByRole('button', { name: 'React', exact: true }).click();
    await expect(linh.getByText(ERROR)).toBeVisible();
    // The button still being called "React" shows that the refused reaction was taken back. Arrow
    // up opens the choice of reactions.
    await card.getByRole('button', { name: 'React', exact: true }).press('ArrowUp');
    await press(linh, word('common:reaction.heart'));
    await expect(card.getByRole('button', { name: word('common:reaction.heart') })).toBeVisible();

    const option = card.getByRole('checkbox', { name: 'Two tubes' });
    await refuseOnce(backEnd, 'PUT', '/content/*/poll');
    // The response is awaited together with the click, so that it cannot slip by. Only after the
    // refusal does an unchecked box mean that the vote was undone, and not merely that it was not
    // yet drawn.
    await Promise.all([linh.waitForResponse(/\/poll$/), option.click()]);
    await expect(option).not.toBeChecked();
    await Promise.all([linh.waitForResponse(/\/poll$/), option.click()]);
    await expect(option).toBeChecked();

    await card.getByRole('button', { name: 'Add', exact: true }).click();
    const entry = card.getByRole('textbox');
    // The spaces around the word tell the two states apart: the refused entry must keep them, as
    // it is still the user's own text, while the saved option reads just "None".
    await entry.fill(' None ');
    await refuseOnce(backEnd, 'PUT', '/content/*');
    await Promise.all([linh.waitForResponse((response) => response.status() === 400), entry.press('Enter')]);
    await expect(entry).toHaveValue(' None ');
    await expect(card.getByRole('checkbox')).toHaveCount(2);
    // Leaving the field submits it as well as Enter does, and serves as the second attempt.
    await entry.blur();
    await expect(card.getByRole('checkbox', { name: 'Added by you None' })).toBeVisible();

    await card.getByRole('button', { name: 'Comment', exact: true }).click();
    const reply = linh.getByRole('textbox', { name: 'Write a reply…' });
    await reply.fill('Count me in');
    // Going back without sending must keep the reply, just as the editor keeps a draft.
    await linh.goBack();
    await expect(reply).toBeHidden();
    await card.getByRole('button', { name: 'Comment', exact: true }).click();
    await expect(reply).toHaveValue('Count me in');
    await refuseOnce(backEnd, 'POST', '/content');
    await Promise.all([linh.waitForResponse((response) => response.status() === 400), press(linh, 'Send')]);
    await expect(reply).toHaveValue('Count me in');
    await press(linh, 'Send');
    await expect(linh.getByRole('tab', { name: '1 comment' })).toBeVisible();
    // The field empties only now. After the refusal it still had to hold the reply.
    await expect(reply).toHaveValue('');
  });

  await test.step('Marcus opens the notification, edits the post and deletes it', async () => {
    await marcus.goto('/overlays/notifications');
    await marcus.getByText('Linh Trần commented').first().click();
    // The option that Linh added must be visible to the author too.
    await expect(marcus.getByRole('checkbox', { name: 'None' })).toBeVisible();
    await selectTab(marcus, 'About this post');
    await press(marcus, 'Edit post');
    // The bold part must survive being saved, loaded and put into the editor again.
    await expect(bodyField(marcus).locator('b')).toHaveText('a box');
    await marcus.getByLabel('Title').fill('Balls on Friday');
    await refuseOnce(backEnd, 'PUT', '/content/*');
    await press(marcus, 'Save');
    await expect(marcus.getByText(word('ContentEditorOverlay:post_error'))).toBeVisible();
    await press(marcus, 'Save');
    // Two options from Marcus and one from Linh. Saving a new title must not drop the poll or what
    // others added to it.
    await expect(cardOf(marcus, 'Balls on Friday').getByRole('checkbox')).toHaveCount(3);

    // Nothing is clicked to dismiss the message: it has to leave by itself after the successful
    // save. The same holds for the error after the refused deletion below.
    await expect(marcus.getByText(word('ContentEditorOverlay:post_error'))).toBeHidden();
    await refuseOnce(backEnd, 'DELETE', '/content/*');
    await press(marcus, 'Delete post');
    await press(marcus, 'Delete');
    await expect(marcus.getByText(ERROR)).toBeVisible();
    await expect(marcus.getByText(ERROR)).toBeHidden();
    await press(marcus, 'Delete post');
    await press(marcus, 'Delete');
    await expect(marcus.getByRole('tab', { name: 'About this post' })).toBeHidden();
    // Closes the post on Linh's side. Her feed must then lack the card, although she never
    // reloaded the page.
    await linh.keyboard.press('Escape');
    await expect(card).toHaveCount(0);
  });
});

test('a question can be typed as soon as its page opens', async ({ openBrowser, backEnd }) => {
  const { id } = await clubNamed(await as(backEnd, 'linh'), 'Cầu lông Sao Mai');
  const page = await openBrowser('linh', `/overlays/clubs/${id}`);
  await press(page, 'Discussion');
  await press(page, 'Write a post');
  await press(page, 'Ask a question');
  // Nothing clicks into the body, so the typing works only if the page puts the focus there by
  // itself.
  await expect(bodyField(page)).toBeFocused();
  await page.keyboard.type('Who brings the balls?');
  await expect(bodyField(page)).toHaveText('Who brings the balls?');
});

test('in a long post the cursor stays in view', async ({ openBrowser }) => {
  const page = await openBrowser('ida');
  await openEditor(page);
  for (let line = 0; line < 40; line += 1) await page.keyboard.press('Enter');
  await page.keyboard.type('The end');
  // A ratio of 1 demands the whole line. A cursor half hidden below the edge would fail.
  await expect(bodyField(page).getByText('The end')).toBeInViewport({ ratio: 1 });
});

test('a post opened at its comments stays where its reader then scrolls', async ({
  openBrowser,
  backEnd,
}) => {
  const api = await as(backEnd, 'linh');
  const { id: group_id } = await clubNamed(api, 'Cầu lông Sao Mai');
  const source_channel = { type: ContentChannelType.Group, group_id };
  // Sixty paragraphs make the post taller than the window, so its title and its comments cannot be
  // in view together.
  const post = { source_channel, title: 'A long season', body: '<p>One more evening</p>'.repeat(60) };
  const { content_id } = await api.send('POST', '/content', post);
  const page = await openBrowser('linh', `/overlays/content-detail/${content_id}`);
  const title = page.getByRole('heading', { name: 'A long season' });
  await expect(title).toBeInViewport();
  await expect(page).toHaveTitle('A long season · Zumaro');

  await page.goto(`/overlays/content-detail/${content_id}/comments`);
  await expect(page.getByText('No comments yet')).toBeInViewport();
  await expect(title).not.toBeInViewport();
  await page.getByText('No comments yet').hover();
  // Far more than the height of the post, so the scrolling ends at the very top.
  await page.mouse.wheel(0, -10_000);
  await expect(title).toBeInViewport();
  // As when a picture loads.
  await page.getByRole('article').evaluate(async (article) => {
    article.style.paddingBottom = '200px';
    // Ten frames give the page time to react to the new height. If it still held on to the
    // comments, it would jump back to them and push the title out of view.
    for (let frame = 0; frame < 10; frame += 1) await new Promise(requestAnimationFrame);
  });
  await expect(title).toBeInViewport();
});

test('hostile HTML does nothing, whether it is stored or pasted', async ({ openBrowser, backEnd }) => {
  const api = await as(backEnd, 'marcus');
  const [sample] = await api.send('GET', `/content?user_id=${api.id}&limit=1`);
  // A real post supplies the fields that the page expects, and only those that matter are
  // replaced. Marcus must be the author, since he edits it below.
  const post = { ...sample, created_by: api.id, title: 'Prize', body: HOSTILE, poll: null, attachments: [] };
  const page = await openBrowser('marcus');
  // Our server sanitises too, so it is bypassed here.
  await page.route(/\/api\/content\?/, (route) => route.fulfill({ json: [post] }));
  // The list and the single post are separate requests, so both have to deliver the same content.
  await page.route(`**/api/content/${post.content_id}`, (route) => route.fulfill({ json: post }));

  await openFeed(page);
  const card = cardOf(page, 'Prize');
  await expect(card.getByText('free balls')).toBeVisible();
  await expect(card.getByRole('link')).toHaveCount(0);
  await card.getByRole('button', { name: /About this post/ }).click();
  await press(page, 'Edit post');
  const body = bodyField(page);
  await expect(body).toBeFocused();
  // The exact markup is compared: the handler, the script with its text and the image are gone,
  // and of the link only its words are left.
  expect(await body.innerHTML()).toBe('<p>Hello</p>free balls');

  await body.evaluate((element, html) => {
    const clipboardData = new DataTransfer();
    clipboardData.setData('text/html', html);
    clipboardData.setData('text/plain', '<img src=x onerror=alert(5)>');
    // A scripted paste event inserts nothing by itself, so what appears comes from the editor's
    // own handling. That has to use the plain version and show its tag as literal text.
    element.dispatchEvent(new ClipboardEvent('paste', { clipboardData, cancelable: true }));
  }, HOSTILE);
  await expect(body).toContainText('<img src=x onerror=alert(5)>');
  await expect(body.locator('img, script, a')).toHaveCount(0);
});

test('a feed of 1,000 posts keeps few cards mounted', async ({ openBrowser, backEnd }) => {
  const api = await as(backEnd, 'linh');
  const [sample] = await api.send('GET', `/content?user_id=${api.id}&limit=1`);
  // Copies of one post with their own ids and titles, as a list needs distinct ids to tell its
  // cards apart.
  const json = Array.from({ length: 1000 }, (_, index) => ({
    ...sample,
    content_id: `p${index}`,
    title: `Post ${index}`,
  }));
  const page = await openBrowser('linh');
  await page.route(/\/api\/content\?/, (route) => route.fulfill({ json }));
  await openFeed(page);
  await page.getByText('Post 0', { exact: true }).hover();
  // One turn of the wheel may stop short while further cards are still being laid out, so it is
  // repeated until the last post shows.
  await expect(async () => {
    await page.mouse.wheel(0, 100_000);
    await expect(page.getByText('Post 999')).toBeVisible({ timeout: 500 });
  }).toPass();
  expect(await page.getByRole('article').count()).toBeLessThan(25);
});
