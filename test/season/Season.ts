import type { Page } from '@playwright/test';
import { type BackEnd, expect } from '../browser';
import { clockShift } from '../clock';

export const [ANA, BEN, CLEO] = ['Ana Ruiz', 'Ben Okafor', 'Cleo Park'] as const;
export const CLUB = 'Palms Paddlers';
export const MEET = 'Weekly singles';
export const CUP = 'Palms cup';

export const ZONE = 'America/Los_Angeles';
export const [HOUR, DAY] = [3600, 86_400];
export const DAYS_TO_MEET = 3;

/** A browser for each of the three. Ana organises, and all of them play. */
export interface Season {
  ana: Page;
  ben: Page;
  cleo: Page;
  everyone: Page[];
  backEnd: BackEnd;
}

/** Everybody closes the app, the server's and the browsers' clocks move on together, and they open it again. */
export async function passTime({ everyone, backEnd }: Season, seconds: number): Promise<void> {
  for (const page of everyone) await page.goto('about:blank');
  await backEnd.dev('PUT', 'clock', { by: seconds });
  for (const page of everyone) {
    await page.addInitScript(clockShift(seconds * 1000));
    await page.goto('/');
    await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  }
}

/** Leaves the topmost page, and waits until it is gone, so that the next tap reaches the page beneath. */
export async function goBack(page: Page): Promise<void> {
  const top = await page.getByRole('main').last().elementHandle();
  await page.getByRole('main').last().getByRole('button', { name: 'Back', exact: true }).click();
  await top!.waitForElementState('hidden');
}
