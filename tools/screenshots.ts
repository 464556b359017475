/** Takes the pictures of the README from the running app: `npm run screenshots`. */
import { mkdirSync } from 'node:fs';
import { chromium, type Page } from '@playwright/test';
import sharp from 'sharp';
import { startProcess } from './backEnd.ts';

const SIZE = { width: 390, height: 844 };

async function take(page: Page, name: string): Promise<void> {
  // Pictures and stickers come a moment after the texts.
  await page.waitForTimeout(2500);
  const picture = await page.screenshot();
  await sharp(picture).resize({ width: 560 }).png({ palette: true, quality: 90 }).toFile(`docs/${name}.png`);
  console.log(`docs/${name}.png`);
}

mkdirSync('docs', { recursive: true });
const backEnd = await startProcess('full');
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM });
const context = await browser.newContext({ viewport: SIZE, deviceScaleFactor: 2, locale: 'en-US' });
const page = await context.newPage();

await page.goto(backEnd.url);
await page.getByRole('link', { name: 'Log in' }).click();
await page.getByLabel('Email').fill('linh@demo.test');
await page.getByLabel('Password').fill('let-us-play');
await page.keyboard.press('Enter');
await page.getByRole('tab', { name: 'Home' }).waitFor();
await take(page, 'home');

// The second row of today: the first one has begun already.
await page
  .getByRole('button', { name: /joining/i })
  .nth(1)
  .click();
await take(page, 'meet');

await page.goto(`${backEnd.url}/screens/inbox`);
await page.getByText('Hạnh Phạm').first().click();
await take(page, 'chat');

await browser.close();
await backEnd.stop();
