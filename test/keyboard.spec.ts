/*
 * Checks that the app can be used without a mouse: where the focus goes when pages, dialogs and
 * prompts open, fail or close, and what Enter, Escape and Tab do there. Data is prepared through
 * the back end with `as`, and most of the steps then use the keyboard or set the focus directly.
 * `tabTo` proves that a control can be reached by Tab, whereas `focus()` and a locator's `press`
 * put the focus there themselves and test only what follows.
 */
import type { Locator, Page } from '@playwright/test';
import { MeetParticipantStatus } from '../contract';
import { axeFindings } from './axe';
import { as, button, expect, failOnce, openSignedIn, PASSWORD, test } from './browser';
import { chatNamed } from './sweep/find';

/**
 * The limit makes a control that Tab can't reach fail the test instead of looping without end.
 */
const MOST_TABS = 120;

/** Presses Tab until the control has the focus. */
async function tabTo(page: Page, control: Locator): Promise<void> {
  // The loop below doesn't wait for anything, so the control has to be on the page before the
  // first Tab.
  await expect(control).toBeVisible();
  for (let step = 0; step < MOST_TABS; step += 1) {
    // The focus is checked before the key is pressed, so a control that already has it gets no Tab
    // and isn't skipped.
    if (await control.evaluate((element) => element === document.activeElement)) return;
    await page.keyboard.press('Tab');
  }
  // Reached after 120 Tabs. It passes if the last one landed on the control, and otherwise fails
  // with a message that names it.
  await expect(control).toBeFocused();
}

test('log in, open a meet, join, answer a prompt, chat and go back by keyboard alone', async ({
  page,
  backEnd,
}) => {
  const host = await as(backEnd, 'marcus');
  const omar = await as(backEnd, 'omar');
  const { id } = await host.send('POST', '/meets', {
    name: 'Lunchtime rally',
    community_id: 4,
    sport_id: 36,
    start_datetime: Math.floor(Date.now() / 1000) + 3600,
    duration: 3600,
    num_players: 4,
    auto_approval: true,
    cancellation_threshold: 0,
    host_status: MeetParticipantStatus.Approved,
  });
  // Omar is invited beforehand, so the pattern for his button further down allows for Accept as
  // well as Join.
  const invitation = { ref_type: 1, ref_id: omar.id, status: MeetParticipantStatus.Invited };
  await host.send('POST', `/meets/${id}/participants`, invitation);
  const { keyboard } = page;
  // Hides the imported `button` within this test. This one takes a string that must match the
  // whole name, and the last match on the page.
  const button = (name: string) => page.getByRole('button', { name, exact: true }).last();
  const activate = async (control: Locator) => {
    await tabTo(page, control);
    await keyboard.press('Enter');
  };

  await page.goto('/');
  await activate(page.getByRole('link', { name: 'Log in' }));
  await tabTo(page, page.getByLabel('Email'));
  await keyboard.type('omar@demo.test');
  await tabTo(page, page.getByLabel('Password'));
  await keyboard.type(PASSWORD);
  // Enter in the password field submits the form, so no button has to be reached.
  await keyboard.press('Enter');

  const card = page.getByRole('button', { name: 'Lunchtime rally' }).first();
  await activate(card);
  await activate(page.getByRole('button', { name: /^(Join|Accept)/ }).last());
  await expect(page.getByText("You're playing")).toBeVisible();

  // Enter, Escape and the browser's Back all give the safe answer, and the focus returns.
  const prompt = page.getByRole('dialog', { name: 'Leave this meet?' });
  // The answers are functions, so that each key is pressed in its own round, when the prompt is
  // open.
  for (const answer of [() => keyboard.press('Enter'), () => keyboard.press('Escape'), () => page.goBack()]) {
    // A control ignores a second press within a second.
    await expect(async () => {
      // The whole block is repeated until the prompt shows. The button is pressed only while there
      // is no prompt, because an open one would keep Tab away from it. The short timeout leaves
      // time for another try.
      if (!(await prompt.count())) await activate(button("Can't go"));
      await expect(prompt).toBeVisible({ timeout: 500 });
    }).toPass();
    // Enter is safe because the focus starts on the button that declines.
    await expect(button('No, go back')).toBeFocused();
    await answer();
    await expect(prompt).toHaveCount(0);
    await expect(button("Can't go")).toBeFocused();
  }
  // After three refusals he must still be in the meet.
  await expect(page.getByText("You're playing")).toBeVisible();

  await activate(page.getByRole('tab', { name: /^Chat/ }));
  await tabTo(page, page.getByRole('textbox'));
  await keyboard.type('On my way');
  await activate(button('Send'));
  // An emptied field shows that the message was taken, before the test looks for it in the chat.
  await expect(page.getByRole('textbox')).toHaveValue('');
  await expect(page.getByText('On my way')).toBeVisible();

  await activate(button('Back'));
  await expect(page.getByRole('main', { name: 'Home' })).toBeVisible();
});

test('a prompt keeps the focus on its buttons and has no accessibility faults', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await openSignedIn(page, 'linh@demo.test', '/overlays/settings/notifications');
  await page.getByRole('switch', { name: /^Essentials/ }).click();
  // The prompt has two buttons. The third name is the first one again, which shows that Tab wraps
  // round instead of leaving the prompt. Each round checks the focus before it presses Tab, so the
  // first also covers where the focus starts.
  for (const name of ['Close', 'Turn off', 'Close']) {
    await expect(page.getByRole('dialog').getByRole('button', { name })).toBeFocused();
    await page.keyboard.press('Tab');
  }
  await expect.poll(() => axeFindings(page)).toEqual([]);
});

test('a field that is to be filled in has the focus when its dialog opens', async ({ page }) => {
  await openSignedIn(page, 'marcus@demo.test');
  await button(page, /^Create/).click();
  await button(page, /^Create a meet/).click();
  await page.getByRole('group', { name: 'Ladder Committee' }).getByRole('button', { name: 'Select' }).click();
  await button(page, 'Is there a fee?').click();
  await button(page, 'Per player').click();
  // The test doesn't click the field. The 5 typed next goes to whatever has the focus, so it
  // reaches the fee only if the dialog put the focus there.
  await expect(page.getByRole('dialog').getByRole('textbox')).toBeFocused();
  await page.keyboard.type('5');
  await page.keyboard.press('Enter');
  await expect(button(page, 'Is there a fee?')).toContainText('$5');
});

test("an error in a dialog's form leads to its field, and the focus returns to what opened it", async ({
  page,
}) => {
  await openSignedIn(page, 'marcus@demo.test');
  await button(page, /^Create/).click();
  await button(page, /^Create a competition/).click();
  await button(page, 'Continue').click();
  // A locator's `press` focuses the element first. Entry fee therefore has the focus when its
  // dialog opens, and is where the focus must return.
  await button(page, 'Entry fee').press('Enter');
  const amount = page.getByLabel('Regular fee').first();
  // A word is no valid amount, so Confirm has to refuse it and lead back to this field.
  await amount.fill('many');
  await button(page, 'Confirm').press('Enter');
  await expect(amount).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(button(page, 'Entry fee')).toBeFocused();
});

test('Tab goes down a list of recycled rows, and down a chat', async ({ page, backEnd }) => {
  /** How far the focus moves down with each Tab, as long as it stays in the list. */
  async function steps(count: number): Promise<number[]> {
    const moves = [];
    for (let step = 0; step < count; step += 1) {
      // A handle keeps hold of the element itself, so it can still be measured after the focus has
      // moved on.
      const before = await page.evaluateHandle(() => document.activeElement!);
      await page.keyboard.press('Tab');
      // Both edges are measured after the Tab, so scrolling in between doesn't distort the result.
      // From a row whose top is at 300 to one whose bottom is at 440, the move is 140; back to a
      // row that ends at 290, it is -10.
      const distance = (from: Element) =>
        document.activeElement!.getBoundingClientRect().bottom - from.getBoundingClientRect().top;
      moves.push(await before.evaluate(distance));
    }
    return moves;
  }
  await openSignedIn(page, 'linh@demo.test', '/overlays/notifications');
  await page
    .getByRole('button', { name: /endorsed you/i })
    .first()
    .focus();
  // The smallest of 24 moves is above zero, so no single Tab jumped back up the list.
  expect(Math.min(...(await steps(24)))).toBeGreaterThan(0);

  const { id } = await chatNamed(await as(backEnd, 'linh'), 'Cầu lông Sao Mai');
  await page.goto(`/overlays/chats/${id}`);
  const newest = page.getByRole('article').filter({ hasText: 'Xong rồi, sáng như ban ngày' }).first();
  await expect(newest).toBeVisible();
  // The step is taken backwards from the control after the messages, so it must land on the newest
  // one.
  await page.getByRole('button', { name: 'Attachments' }).focus();
  await page.keyboard.press('Shift+Tab');
  await expect(newest).toBeFocused();
});

test('the focus moves into a page, stays within it, and returns when it closes', async ({ page }) => {
  await openSignedIn(page, 'linh@demo.test');
  // Chains the promises so that the keys go out one after another, each once the previous press is
  // done.
  const press = (...keys: string[]) =>
    keys.reduce((done, key) => done.then(() => page.keyboard.press(key)), Promise.resolve());
  // Looked up again at each use, so it stands for whatever has the focus at that moment.
  const focused = page.locator(':focus');
  const account = page.getByRole('button', { name: 'Linh Trần' });

  await expect(page.getByRole('main', { name: 'Home' })).toBeFocused();
  // The focus is set on the button before Enter, so that the page it opens has a place to give the
  // focus back to.
  await account.focus();
  await press('Enter');
  // Screen readers announce the title of the opened page.
  await expect(focused).toHaveText('Linh Trần');
  await expect(focused).toHaveRole('heading');
  await page.getByRole('button', { name: 'Settings' }).focus();
  await press('Enter');
  await expect(page.getByRole('heading', { name: 'Settings' })).toBeFocused();

  // Covered pages are inert: a full Tab cycle stays within the page.
  for (let step = 0; step < 15; step += 1) {
    await press('Tab');
    // `closest` starts at the element itself, so a hidden element counts as well as one inside a
    // hidden page. `evaluateAll` also copes with a Tab that leaves nothing focused: the list is
    // then empty and the answer false, where `evaluate` would wait for a match.
    expect(
      await focused.evaluateAll((elements) =>
        elements.some((element) => element.closest('[aria-hidden=true]')),
      ),
    ).toBe(false);
  }

  // Each Escape closes one page, and the focus goes back to the button that opened it: first
  // Settings, then the account.
  await press('Escape');
  await expect(page.getByRole('button', { name: 'Settings' })).toBeFocused();
  await press('Escape');
  await expect(account).toBeFocused();
  // No opened page is left to close, and Home must stay as it is.
  await press('Escape');
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('a chat is archived by keyboard', async ({ page }) => {
  await openSignedIn(page, 'linh@demo.test');
  await page.getByRole('tab', { name: 'Inbox' }).click();
  await page.getByRole('button', { name: /^Hạnh Phạm/ }).click({ button: 'right' });
  const menu = page.getByRole('dialog', { name: 'Hạnh Phạm' });
  // The menu is a dialog named after the chat, which keeps this search for Archive within it.
  await menu.getByRole('button', { name: 'Archive' }).press('Enter');
  await expect(page.getByRole('button', { name: /^Hạnh Phạm/ })).toHaveCount(0);
});

test('a host who confirms requests one by one keeps their place', async ({ page, backEnd }) => {
  const host = await as(backEnd, 'marcus');
  const { id } = await host.send('POST', '/meets', {
    name: 'Three requests',
    community_id: 4,
    sport_id: 36,
    start_datetime: Math.floor(Date.now() / 1000) + 86_400,
    duration: 3600,
    num_players: 8,
    auto_approval: false,
  });
  const { Approved } = MeetParticipantStatus;
  for (const name of ['ida', 'omar', 'linh'] as const) {
    const player = await as(backEnd, name);
    // The players send the status Approved, but the meet has `auto_approval` off, so the host
    // finds them as three requests to confirm.
    await player.send('POST', `/meets/${id}/participants`, {
      ref_type: 1,
      ref_id: player.id,
      status: Approved,
    });
  }
  await openSignedIn(page, 'marcus@demo.test', `/overlays/meet-detail/${id}`);
  const requests = page.getByRole('button', { name: /^Confirm / });
  await tabTo(page, requests.first());
  // Enter is pressed three times without a Tab in between. The confirmed button disappears, so the
  // focus must move to the next request for the following press to work.
  for (const left of [2, 1, 0]) {
    await page.keyboard.press('Enter');
    await expect(requests).toHaveCount(left);
    if (left) await expect(requests.first()).toBeFocused();
  }
  // With no request left, the focus has to be on some other button and not lost with the last one.
  await expect(page.locator(':focus')).toHaveRole('button');
});

test('Escape closes no form in which something was chosen', async ({ page }) => {
  await openSignedIn(page, 'marcus@demo.test');
  await page.getByRole('button', { name: /^Create/ }).click();
  await page.getByRole('button', { name: /^Create a meet/ }).click();
  await page.getByRole('group', { name: 'Ladder Committee' }).getByRole('button', { name: 'Select' }).click();
  await page.getByRole('button', { name: 'Pick a date and time' }).click();
  // Confirming the date is the choice that makes the form worth keeping.
  await page.getByRole('button', { name: 'Confirm', exact: true }).click();
  const name = page.getByLabel('Name', { exact: true });
  await expect(name).toBeVisible();
  await page.keyboard.press('Escape');
  // If Escape had closed the form, there would be no field to fill in.
  await name.fill('Ladder night');
  await expect(name).toHaveValue('Ladder night');
});

test('after a failed save the focus is where the work goes on, and Escape keeps the form', async ({
  page,
  backEnd,
}) => {
  await openSignedIn(page, 'linh@demo.test', '/overlays/account/update-profile');
  const name = page.getByLabel('Name', { exact: true });
  const save = page.getByRole('button', { name: 'Save', exact: true });
  // A function, because the alert appears twice. `press` puts the focus on OK itself, so what is
  // checked afterwards is where closing the alert sends it.
  const closeAlert = () => page.getByRole('dialog').getByRole('button', { name: 'OK' }).press('Enter');

  // An empty name is a mistake in the form, so the focus goes to the field to correct.
  await name.fill('');
  await save.press('Enter');
  await closeAlert();
  await expect(name).toBeFocused();
  await expect(name).toHaveAttribute('aria-invalid', 'true');

  await name.fill('Linh T.');
  // This time the input is fine and the request fails. There is nothing to correct, so the focus
  // belongs on Save, ready for another try.
  await failOnce(backEnd, 'PUT', '/users/*/profile');
  await save.press('Enter');
  await closeAlert();
  await expect(save).toBeFocused();
  // Two presses, because the form must hold out against a repeated Escape as well. The unsaved
  // name is the proof.
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');
  await expect(name).toHaveValue('Linh T.');
});
