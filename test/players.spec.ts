/*
 * Follows one player through a meet's participant list: favourite, block, a failed unblock and a
 * successful one. The steps build on each other, since the block must first return to the meet
 * before the host's avatar is pressed again.
 */
import { expect, openSignedIn, test } from './browser';

const MEET = 'Đánh đôi cùng Hạnh';
const HOST = 'Hạnh Phạm';

test('an avatar in a meet opens the player, who can be favourited, blocked and unblocked', async ({
  page,
  backEnd,
}) => {
  // Several elements can match one name, so the last in document order is used.
  const button = (name: string) => page.getByRole('button', { name, exact: true }).last();
  const press = (name: string) => button(name).click();
  const sees = (text: string) => expect(page.getByText(text, { exact: true }).last()).toBeVisible();

  await openSignedIn(page, 'linh@demo.test', '/screens/inbox');
  await page.getByRole('button', { name: MEET }).click();
  await page.getByRole('tab', { name: 'Participants' }).last().click();
  await page.getByRole('button', { name: `${HOST} Host` }).click();
  await sees('@hanh.pham');

  await press('Favorite');
  await expect(button('Favorited')).toBeVisible();
  await press('More');
  await press('Block player');
  await press('Block');
  await expect(page.getByRole('heading', { name: MEET }).last()).toBeVisible();

  await press(HOST);
  await sees('You blocked this player');
  // The second Unblock succeeds without the faults being cleared, so the test relies on this one
  // being spent after a single request.
  await backEnd.dev('PUT', 'faults', [{ method: 'DELETE', path: '/users/*/relations', status: 500 }]);
  await press('Unblock');
  await expect(page.getByText('Something went wrong.')).toBeVisible();
  await sees('You blocked this player');
  await press('OK');
  await press('Unblock');
  await sees('@hanh.pham');
  // Blocking removes the favourite.
  await expect(button('Favorite')).toBeVisible();
  await press('Back');
  await expect(page.getByRole('heading', { name: MEET }).last()).toBeVisible();
});
