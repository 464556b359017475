import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Browser, Page } from '@playwright/test';
import { expect, PASSWORD, test } from './browser';

interface Speaker {
  page: Page;
  /** What the app calls something in this person's language. */
  word(key: string): string;
}

function wordIn(language: 'en' | 'vi', key: string): string {
  const [file, name] = key.split(':') as [string, string];
  const texts = readFileSync(join(__dirname, '..', 'src', 'texts', `${file}.json`), 'utf8');
  return JSON.parse(texts)[name][language];
}

async function enter(browser: Browser, url: string, who: string, locale: string): Promise<Speaker> {
  const context = await browser.newContext({ ...test.info().project.use, locale, baseURL: url });
  const page = await context.newPage();
  const word = (key: string) => wordIn(locale.startsWith('vi') ? 'vi' : 'en', key);
  await page.goto('/');
  await page.getByRole('link', { name: word('AuthOverlays:login') }).click();
  await page.getByLabel(word('AuthOverlays:email')).fill(`${who}@demo.test`);
  await page.getByLabel(word('AuthOverlays:password')).fill(PASSWORD);
  await page.getByRole('button', { name: word('AuthOverlays:login') }).click();
  return { page, word };
}

/** Through the inbox, as people do. */
async function openChat({ page, word }: Speaker, withWhom: string): Promise<void> {
  await page.getByRole('tab', { name: word('navigation:inbox') }).click();
  await page.getByText(withWhom, { exact: true }).first().click();
  await expect(page.getByRole('heading', { name: withWhom })).toBeVisible();
}

async function say({ page, word }: Speaker, text: string): Promise<void> {
  await page.getByRole('textbox').fill(text);
  await page.getByRole('button', { name: word('common:send'), exact: true }).click();
}

/** Words within the conversation. The inbox beneath it holds them, too, behind the speaker's name. */
const said = ({ page }: Speaker, text: string) => page.getByText(text, { exact: true });

/** Two people, one in English and one in Vietnamese. */
async function meet(browser: Browser, url: string): Promise<[linh: Speaker, hanh: Speaker]> {
  const linh = await enter(browser, url, 'linh', 'en-US');
  const hanh = await enter(browser, url, 'hanh', 'vi-VN');
  return [linh, hanh];
}

test('two people talk, react and answer, also through a tunnel', async ({ browser, backEnd }) => {
  const [linh, hanh] = await meet(browser, backEnd.url);
  await openChat(linh, 'Hạnh Phạm');
  await openChat(hanh, 'Linh Trần');

  await say(linh, 'Tennis at six?');
  const question = said(hanh, 'Tennis at six?').first();
  await expect(question).toBeVisible();

  // The menu of a message offers an answer without words, and one with them.
  await question.click({ button: 'right' });
  await hanh.page.getByRole('radio', { name: hanh.word('common:reaction.heart') }).click();
  await expect(linh.page.getByRole('button', { name: 'Love it: 1' })).toHaveCount(2);
  await question.click({ button: 'right' });
  await hanh.page.getByRole('menuitem', { name: hanh.word('common:reply') }).click();
  await say(hanh, 'Make it seven');
  await expect(said(linh, 'Make it seven')).toBeVisible();
  await expect(said(linh, 'Tennis at six?')).toHaveCount(2);

  // One of them drives into a tunnel, and both go on writing.
  await hanh.page.context().setOffline(true);
  await say(hanh, 'Leaving now');
  await say(linh, 'Bring water');
  const failure = hanh.page.getByText(hanh.word('Chat:failed_to_send'));
  await expect(failure).toBeVisible({ timeout: 20_000 });
  await hanh.page.context().setOffline(false);
  await expect(said(hanh, 'Bring water')).toBeVisible({ timeout: 20_000 });
  await hanh.page.getByRole('button', { name: hanh.word('Chat:retry') }).click();
  await expect(said(linh, 'Leaving now')).toBeVisible();
  await expect(failure).toHaveCount(0);
  for (const speaker of [linh, hanh])
    for (const text of ['Leaving now', 'Bring water', 'Make it seven'])
      await expect(said(speaker, text)).toHaveCount(1);
});

test('the inbox tells what is new, until it is read', async ({ browser, backEnd }) => {
  const [linh, hanh] = await meet(browser, backEnd.url);
  await openChat(hanh, 'Linh Trần');
  await linh.page.getByRole('tab', { name: 'Inbox' }).click();
  await linh.page.getByRole('button', { name: /Unread/ }).click();
  await linh.page.getByRole('button', { name: 'Mark all as read' }).click();
  await expect(linh.page.getByRole('button', { name: /Unread/ })).toHaveCount(0);

  await say(hanh, 'Court 4 is free');
  const row = linh.page.getByRole('button', { name: /Hạnh Phạm: Court 4 is free/ });
  await expect(row).toBeInViewport();
  await expect(row.getByRole('img', { name: 'Unread' })).toBeVisible();
  await expect(linh.page.getByRole('button', { name: '1 Unread' })).toBeVisible();
  await row.click();
  await expect(said(linh, 'Court 4 is free')).toBeVisible();
  await linh.page.getByRole('button', { name: 'Back' }).click();
  await expect(linh.page.getByRole('button', { name: /Unread/ })).toHaveCount(0);

  // Put away, a chat is found again among the archived ones.
  await row.click({ delay: 800 });
  await linh.page.getByRole('dialog').getByRole('button', { name: 'Archive' }).click();
  await expect(row).toHaveCount(0);
  await linh.page.getByRole('button', { name: 'Show in inbox' }).click();
  await linh.page.getByRole('button', { name: 'Archived' }).click();
  await expect(row).toBeVisible();
});

test('hundreds of messages are drawn as they come into view', async ({ browser, backEnd: { url, dev } }) => {
  const { auth_token } = await dev('POST', 'sign-in', { email: 'hanh@demo.test' });
  const ask = async (path: string, body?: object) => {
    const headers = { 'Content-Type': 'application/json', Authorization: `Bearer ${auth_token}` };
    const method = body ? 'POST' : 'GET';
    const reply = await fetch(`${url}/api${path}`, { method, headers, body: JSON.stringify(body) });
    expect(reply.ok, path).toBe(true);
    return reply.json();
  };
  const { id } = await ask(`/channels/by-participants?channel_type=1&user_ids=1,3`);
  for (let number = 1; number <= 600; number += 1)
    await ask(`/channels/${id}/messages`, { type_id: 1, content: `Point ${number}`, attachments: [] });

  const linh = await enter(browser, url, 'linh', 'en-US');
  await openChat(linh, 'Hạnh Phạm');
  await expect(said(linh, 'Point 600')).toBeInViewport();
  await linh.page.mouse.move(200, 400);
  const oldest = said(linh, 'Chị ơi, tối thứ Năm còn chỗ không?');
  for (let turn = 0; turn < 400 && !(await oldest.isVisible()); turn += 1)
    await linh.page.mouse.wheel(0, -2000);
  await linh.page.mouse.wheel(0, -20_000);
  await expect(oldest).toBeInViewport();
  expect(await linh.page.locator('body *').count()).toBeLessThan(3500);
});
