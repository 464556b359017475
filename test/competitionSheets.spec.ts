import { as, expect, press, test } from './browser';
import { createRoster, signInCast } from './api/roster';

test('a captain names a second one by keyboard, and open sheets close when their person or team is removed', async ({
  backEnd,
  openBrowser,
}) => {
  const cast = await signInCast((who) => as(backEnd, who));
  const { uri, path, teamId, spotId } = await createRoster(cast);
  const page = await openBrowser('ida', `${uri}/participants`);
  const sheet = page.getByRole('dialog');
  const card = (name: RegExp) => page.getByRole('button', { name });

  await card(/^Omar/).press('Enter');
  const captain = sheet.getByRole('switch');
  await expect(captain).toHaveAccessibleName('Captain');
  await captain.press('Space');
  await expect(sheet).toBeHidden();
  await card(/^Omar/).press('Enter');
  await expect(captain).toBeChecked();
  await page.keyboard.press('Escape');
  await expect(sheet).toBeHidden();

  await card(/^Guest/).click();
  await press(page, 'Manage reserved spot');
  await expect(sheet.getByText('Remove reserved spot')).toBeVisible();
  await cast.omar.send('DELETE', `${path}/participants/${spotId}`);
  await expect(sheet).toBeHidden();

  await press(page, 'Team options');
  await expect(sheet.getByText('Withdraw team')).toBeVisible();
  await cast.marcus.send('DELETE', `${path}/teams/${teamId}`);
  await expect(sheet).toBeHidden();
});
