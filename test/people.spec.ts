import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { expect, fillIn, openSignedIn, signUp, test, wordsIn } from './browser';

const PICKLEBALL = 36;
const HO_CHI_MINH_CITY = 1;
const NEAR_IT = { latitude: 10.78, longitude: 106.7 };

test.use({ permissions: ['geolocation'], geolocation: NEAR_IT });

let people = 0;
const newEmail = () => `newcomer.${process.pid}.${(people += 1)}@example.com`;

/** Scopes queries to the top page, since covered pages contain buttons too. */
const onPage = (page: Page) => ({
  press: (name: string) => page.getByRole('button', { name, exact: true }).click(),
  closeAlert: () => page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click(),
  heading: (name: string) => expect(page.getByRole('heading', { name, exact: true })).toBeVisible(),
});

/** Two presses of one button within a second count as one. */
async function pressAgain(page: Page, name: string): Promise<void> {
  await page.waitForTimeout(1000);
  await page.getByRole('button', { name, exact: true }).last().click();
}

interface NewClub {
  name: string;
  enable_auto_approval: boolean;
}

/** Creates another user's club, and returns its code. */
async function foundClub(url: string, club: NewClub): Promise<string> {
  const ask = async (path: string, body: object, token = '') => {
    const headers = { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` };
    const reply = await fetch(`${url}/api${path}`, { method: 'POST', headers, body: JSON.stringify(body) });
    expect(reply.ok, path).toBe(true);
    return reply.json();
  };
  const { auth_token } = await ask('/dev/sign-in', { email: 'hanh@demo.test' });
  const place = { type: 1, community_id: HO_CHI_MINH_CITY, sport_id: PICKLEBALL, visibility: 1 };
  return (await ask('/groups', { ...place, ...club }, auth_token)).ref_code;
}

for (const [language, locale] of [
  ['en', 'en-US'],
  ['vi', 'vi-VN'],
] as const)
  test.describe(`in ${locale}`, () => {
    test.use({ locale });

    test('a new user completes onboarding, and resumes at the step where they left', async ({
      page,
      backEnd,
    }) => {
      const say = wordsIn(language);
      const { press, heading } = onPage(page);
      const club = `Kitchen Crew ${language}`;
      const code = await foundClub(backEnd.url, { name: club, enable_auto_approval: true });

      await page.goto('/');
      await press(say('common:signup'));
      await page.getByLabel(say('AuthOverlays:name')).fill('Mai Nguyễn');
      await page.getByLabel(say('AuthOverlays:email')).fill(newEmail());
      await page.getByLabel(say('AuthOverlays:password')).fill('secret7');
      await page
        .getByRole('button', { name: say('AuthOverlays:signup') })
        .last()
        .click();

      await heading(say('AcceptTermsOverlay:header'));
      await page.reload();
      await press(say('AcceptTermsOverlay:i_agree'));
      await heading(say('OnboardWelcomeOverlay:header'));
      await page.reload();
      await press(say('common:get_started'));

      await heading(say('community:recommended'));
      await page.getByRole('radio', { name: /(Ho Chi Minh City|TP\. Hồ Chí Minh).* km/ }).click();
      await press(say('kit:next'));

      await heading(say('ManageSports:select_sports'));
      // Searches in English whatever the language, and with a typo.
      await page.getByRole('searchbox').last().fill('voleyball');
      await press(say('sports:volleyball'));
      await page
        .getByRole('radio', { name: say('sports:volleyball.levels.intermediate') })
        .first()
        .click();
      await page.getByRole('checkbox', { name: say('sports:volleyball.positions.libero') }).click();
      await press(say('common:save'));
      const held = page.getByRole('button', { name: say('sports:volleyball.levels.intermediate') });
      await expect(held).toBeVisible();
      await press(say('kit:next'));

      await heading(say('OnboardJoinClubOverlay:header'));
      await page.getByLabel(say('common:input_name_club_code')).fill(code.toLowerCase());
      await expect(page.getByText(club)).toBeVisible();
      await press(`${say('common:join')}: ${club}`);
      // The club plays another sport, so it asks for the level in it.
      await page.getByRole('radio').first().click();
      await press(say('groups:join_club'));
      await expect(page.getByRole('img', { name: say('common:member') })).toBeVisible();
      await press(say('kit:next'));

      await heading(say('OnboardCompletedOverlay:header'));
      const isHere = page.waitForRequest('**/api/pings');
      await press(say('OnboardCompletedOverlay:get_started'));
      await expect(page.getByRole('tab', { name: say('common:home') })).toBeVisible();
      await isHere;
      await page.reload();
      await expect(page.getByRole('tab', { name: say('common:home') })).toBeVisible();
    });
  });

test('a rejected sign-up says why, and keeps what was typed', async ({ page }) => {
  const { closeAlert } = onPage(page);
  await page.goto('/');
  await signUp(page, '  ', 'linh@demo.test');
  await expect(page.getByText('Tell us your name.')).toBeVisible();
  await closeAlert();
  await page.getByLabel('Your name').fill('Linh');
  await page.getByLabel('Password').fill('five5');
  await pressAgain(page, 'Sign up');
  await expect(page.getByText('Use at least 6 characters')).toBeVisible();
  await closeAlert();
  await page.getByLabel('Password').fill('secret7');
  await pressAgain(page, 'Sign up');
  await expect(page.getByText('This email already has an account.')).toBeVisible();
  await closeAlert();
  await expect(page.getByLabel('Email')).toHaveValue('linh@demo.test');
});

test('a club is found by its code, which completes onboarding', async ({ page, backEnd }) => {
  const { closeAlert, press, heading } = onPage(page);
  const code = await foundClub(backEnd.url, { name: 'Morning Dinkers', enable_auto_approval: false });
  await page.goto('/');
  await signUp(page, 'Mai Nguyễn', newEmail());
  await press('I agree');
  await press('I have a club code');

  const field = page.getByLabel('Enter a club code');
  await field.fill('..%2F');
  await expect(page.getByText('No club has this code.')).toBeVisible();
  await closeAlert();
  await field.fill(`Join us on Zumaro! Use the club code ${code.toLowerCase()}.`);
  await page.getByRole('radio', { name: 'Beginner' }).click();
  await press('Ask to join');

  await heading('Request sent to Morning Dinkers');
  await press("Let's go");
  await expect(page).toHaveURL(/\/overlays\/clubs\/\d+$/);
  await expect(page.getByText('Request sent to Morning Dinkers')).toBeHidden();
  await expect(page.getByRole('button', { name: 'Request sent' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('a third-party sign-in asks for the details that the provider lacks', async ({ page }) => {
  const { closeAlert, press, heading } = onPage(page);
  page.on('dialog', (dialog) => void dialog.accept(`fb+${process.pid}@facebook.example`));
  await page.goto('/');
  await press('Facebook');
  await press('I agree');

  await heading('Introduce yourself');
  await expect(page.getByRole('button', { name: 'Continue' })).toBeDisabled();
  await page.getByLabel('Name').fill('Kim');
  await page.getByLabel('Email').fill('linh@demo.test');
  await press('Continue');
  await expect(page.getByText('already')).toBeVisible();
  await closeAlert();
  await page.getByLabel('Email').fill(newEmail());
  await press('Continue');
  await heading('Welcome to Zumaro!');
});

test('a user edits their picture, names, address, password and places', async ({ page }) => {
  const { closeAlert, press, heading } = onPage(page);
  const email = newEmail();
  await openSignedIn(page, 'ida@demo.test', '/screens/account');

  // The server gives each picture its own URL.
  const address = async () => {
    const source = await page
      .getByRole('button', { name: 'Choose a photo' })
      .locator('img')
      .first()
      .getAttribute('src');
    return source?.split('?')[0];
  };
  const before = await address();
  await press('Choose a photo');
  await press('Choose a new photo');
  const chooser = page.waitForEvent('filechooser');
  await press('Choose from library');
  await (await chooser).setFiles(join(__dirname, '..', 'assets', 'brand', 'app-icon.png'));

  await page.getByText('@ida').click();
  await page.getByLabel('Username').fill('linh.tran');
  await expect(page.getByText('Already taken.')).toBeVisible();
  await page.getByLabel('Username').fill(`ida${process.pid}`);
  await expect(page.getByText('Available', { exact: true })).toBeVisible();
  await page.getByLabel('About you').fill('Early games');
  await press('Save');
  await expect(page.getByText('Profile updated')).toBeVisible();
  await expect(page.getByLabel('About you')).toBeHidden();
  await expect(page.getByText(`@ida${process.pid}`)).toBeVisible();
  await expect(page.getByText('Early games')).toBeVisible();

  await press('Settings');
  await press('Account');
  await heading('Your account');
  await page.getByLabel('Email').fill('linh@demo.test');
  await press('Save');
  await expect(page.getByText('already')).toBeVisible();
  await closeAlert();
  await page.getByLabel('Email').fill(email);
  await page.getByLabel('New password').fill('another7');
  await press('Save');
  await expect(page.getByText('Account updated')).toBeVisible();

  await press('Log out');
  await page.getByRole('link', { name: 'Log in' }).click();
  await fillIn(page, email, 'another7');
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await page.goto('/screens/account');
  expect(await address()).toMatch(/^http/);
  expect(await address()).not.toBe(before);
});

test('an account is deleted only once the server confirms, and can be restored on request', async ({
  page,
  backEnd,
}) => {
  const { closeAlert, press, heading } = onPage(page);
  await openSignedIn(page, 'omar@demo.test', '/screens/account');
  await press('Settings');
  await press('Account');
  await press('More');
  await press('Delete account');
  await heading('Delete account');
  await press('Delete account');
  const phrase = page.getByLabel('To confirm, type DELETE ACCOUNT in capital letters.');
  await phrase.fill('delete account');
  await press('Delete my account');
  await phrase.fill('DELETE ACCOUNT');
  await backEnd.dev('PUT', 'faults', [{ method: 'DELETE', path: '/users/*', status: 500 }]);
  await press('Delete my account');
  await expect(page.getByText('Something went wrong.')).toBeVisible();
  await closeAlert();
  await press('Delete my account');
  await expect(page.getByText("We've received your request")).toBeVisible();
  await press('Close');

  await page.getByRole('link', { name: 'Log in' }).click();
  await fillIn(page, 'omar@demo.test');
  await heading('This account is being deleted');
  await press('Restore my account');
  await expect(page.getByText('Request sent.')).toBeVisible();
  const asked = await fetch(`${backEnd.url}/api/dev/outbox?kind=feedback`).then((reply) => reply.json());
  expect(JSON.stringify(asked)).toContain('account_reactivation');
});
