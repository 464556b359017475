import type { Page } from '@playwright/test';
import { expect } from '../browser';

export const radio = (page: Page, name: string | RegExp) => page.getByRole('radio', { name }).last();
export const heading = (page: Page, name: string) => page.getByRole('heading', { name });

/** Moves on to the step of the club setup that has this title. */
export async function next(page: Page, title: string) {
  await page.getByRole('main').last().getByRole('button', { name: 'Next' }).click();
  await expect(heading(page, title)).toBeVisible();
}
