/*
 * Walks through a meet's match generator and its kudos sheet, each helper ending on a check that
 * the flow is done.
 */
import type { Page } from '@playwright/test';
import { button, expect, press } from '../browser';

/** Generates matches from a meet's matches tab. */
export async function generate(page: Page, format: RegExp, prepare?: () => Promise<void>) {
  await press(page, 'Create matches');
  await page.getByRole('radio', { name: format }).click();
  // Runs between choosing the format and the preview, so a caller can still change settings that
  // shape the matches.
  await prepare?.();
  await press(page, 'Preview');
  await expect(page.getByRole('heading', { name: 'Round 1' })).toBeVisible();
  await press(page, 'Create matches');
  await expect(page.getByRole('button', { name: 'Standings', exact: true })).toBeVisible();
}

export async function pickKudos(page: Page, player: string, dimension: string) {
  await button(page, player).click();
  await page.getByRole('radio', { name: dimension }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
}
