/** Takes the pictures of the README from the running app: `npm run screenshots`. */
import { chromium } from '@playwright/test';
import sharp from 'sharp';
// The tests' fixed time, a Saturday morning in Los Angeles, makes every run show the same week.
import clock from '../test/clock.js';
import { startProcess } from './backEnd.ts';

const backEnd = await startProcess('full');
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM });
const page = await browser.newPage({
  baseURL: backEnd.url,
  viewport: { width: 390, height: 844 },
  deviceScaleFactor: 2,
  locale: 'en-US',
  timezoneId: 'America/Los_Angeles',
});
await page.addInitScript(clock.browserClock);

async function take(name: string): Promise<void> {
  await page.mouse.move(0, 0);
  // Pictures and stickers load a moment after the texts.
  await page.waitForTimeout(3000);
  const picture = await page.screenshot();
  await sharp(picture).resize({ width: 560 }).png({ palette: true, quality: 90 }).toFile(`docs/${name}.png`);
  console.log(`docs/${name}.png`);
}

const selectTab = (name: string) => page.getByRole('tab', { name }).last().click();
const open = (name: string) => page.getByText(name).filter({ visible: true }).first().click();

try {
  await page.goto('/');
  await page.getByRole('link', { name: 'Log in' }).click();
  await page.getByLabel('Email').fill('ida@demo.test');
  await page.getByLabel('Password').fill('let-us-play');
  await page.keyboard.press('Enter');
  await page.getByRole('tab', { name: 'Home' }).waitFor();
  await take('home');

  await selectTab('Discover');
  await take('discover');

  await open('Doubles under the lights');
  await take('meet');

  await selectTab('Chat');
  await take('chat');

  await page.goto('/screens/home');
  await selectTab('Stats');
  await take('stats');

  await page.goto('/screens/home');
  await open('Thursday beach league');
  await selectTab('Matches');
  await open('Standings');
  await take('competition');
} finally {
  await browser.close();
  await backEnd.stop();
}
