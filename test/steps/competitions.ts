/*
 * Drives a competition's pages in the browser for tests that create, schedule and publish one. The
 * small helpers make a single choice, and `saveFormat` and `fillRequired` chain them, with
 * `confirm` closing each sheet they open. Where an overlay could still be in the way of the next
 * step, a helper waits for it to go before it returns.
 */
import type { Page } from '@playwright/test';
import { button, expect, press } from '../browser';

export const pick = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).click();
/**
 * The group's first button counts down and its second counts up, so `more` clicks index 1 and
 * `less` index 0.
 */
export const step = (page: Page, label: string, direction: 'more' | 'less') =>
  page
    .getByRole('group', { name: label, exact: true })
    .getByRole('button')
    .nth(direction === 'more' ? 1 : 0)
    .click();

export async function confirm(page: Page) {
  await press(page, 'Confirm');
  // Without this wait, the next `confirm` of a longer flow could press the button of the sheet
  // that is just closing.
  await expect(page.getByRole('button', { name: 'Confirm', exact: true })).toBeHidden();
}

export async function choose(page: Page, option: string) {
  await press(page, 'Competition menu');
  const entry = page.getByRole('dialog').getByText(option, { exact: true });
  // A click can miss an entry while the menu still slides in.
  let last: number | undefined = -1;
  // The left `last` is read before the assignment on the right, so each poll compares the previous
  // position with the new one. Readings of 700, 500 and 500 give false, false and true.
  const isStill = async () => last === (last = (await entry.boundingBox())?.y);
  await expect.poll(isStill, { intervals: [150] }).toBe(true);
  await entry.click();
  // Looks for another entry of the menu and not for the dialog, since the chosen option may open a
  // dialog of its own.
  await expect(page.getByRole('dialog').getByText('Share competition')).toBeHidden();
}

export async function saveFormat(page: Page) {
  await press(page, 'Review');
  await confirm(page);
  await expect(page.getByRole('button', { name: 'Review', exact: true })).toBeHidden();
}

export async function fillRequired(page: Page) {
  await button(page, 'When does it start?').click();
  await confirm(page);
  await button(page, 'Where?').click();
  await page.getByRole('searchbox').fill('larkspur');
  await button(page, /^Larkspur Pickleball Park/).click();
  await button(page, 'How long does it last?').click();
  await page.getByRole('slider').first().press('ArrowDown');
  await confirm(page);
}

export async function publish(page: Page) {
  await press(page, 'Publish competition');
  await page.getByRole('checkbox', { name: 'I agree' }).click();
  await page.getByRole('checkbox', { name: 'Checked' }).click();
  // The first press leads to the two checkboxes; this second one, under the same label, publishes.
  await press(page, 'Publish competition');
}

/** In the set editor. Taps beside the number, which would open the keyboard. */
export const addPoints = (page: Page, team: string, clickCount: number) =>
  page
    .getByRole('button', { name: `Increase: ${team}`, exact: true })
    .last()
    .click({ clickCount, position: { x: 20, y: 20 } });
