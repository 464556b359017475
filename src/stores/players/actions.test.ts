/*
 * Drives the player and kudos services of an app opened by openApp and checks what the user ends
 * up with: opened pages, shown messages and closed overlays. Each test sets the server's replies
 * through app.answers before it calls the service. Two of them change navigation.overlays from
 * inside that answer, which stands for a page opening while the request is still under way.
 */
import { KudoReferenceType, UserPermissions } from 'contract';
import type { ActionSheetOptions } from '~/stores/app/widgets';
import { type App, ME, openApp } from '../../../test/openApp';

const FAILED = 'Something went wrong. Please try again.';

let app: App;
beforeEach(() => {
  app = openApp();
});

test('a chat opens directly, but staff who manage feedback choose which one', async () => {
  const { ui } = app.services.players;
  // Stays undefined unless an action sheet is shown, so the first check also proves that no choice
  // was offered.
  let sheet: ActionSheetOptions | undefined;
  app.services.app.ui.setActionSheetRef({ show: (options) => (sheet = options) });
  await ui.onChat(5);
  expect([app.pages.map(({ uri }) => uri), sheet]).toEqual([
    [`/overlays/chats/by-participants/${ME},5`],
    undefined,
  ]);
  app.states.user.permissions = [UserPermissions.ManageProductFeedback];
  await ui.onChat(5);
  // The one page is still that of the first call: with the permission, onChat only shows a sheet
  // with two options and opens nothing itself.
  expect([app.pages.length, sheet!.options.length]).toEqual([1, 2]);
});

test('a profile refresh is confirmed only if it succeeded', async () => {
  const { ui } = app.services.players;
  app.answers(() => [500]);
  await ui.onBuildProfile(5);
  app.answers(() => [200, { user_id: 5, name: 'Ana' }]);
  await ui.onBuildProfile(5);
  expect(app.shownMessages).toEqual([FAILED, 'Your profile is up to date']);
  expect(app.states.players.getByUserId(5)!.name).toBe('Ana');
});

test("a player's page closes once they are blocked, and stays if that failed", async () => {
  const { navigation } = app.states;
  // The mock closes nothing, so the overlay is still in place for the second attempt.
  const pop = jest.spyOn(app.services.navigation, 'pop').mockResolvedValue();
  navigation.overlays = [{ componentId: 1, route: { uri: '/overlays/players/5' } } as never];
  app.answers(() => [500]);
  await app.services.players.ui.onConfirmBlockPlayer(5);
  expect([app.shownMessages, pop.mock.calls]).toEqual([[FAILED], []]);
  // Runs while the block request is being answered, so it checks that the page is not closed
  // before the server has replied.
  app.answers(() => {
    expect(pop).not.toHaveBeenCalled();
    return [200, {}];
  });
  await app.services.players.ui.onConfirmBlockPlayer(5);
  expect(pop.mock.calls).toEqual([[1]]);
});

test('a late answer to a block leaves open the chat that was opened meanwhile', async () => {
  const { navigation } = app.states;
  const page = (componentId: number, uri: string) =>
    ({ componentId, route: { uri }, transitionOut: { duration: 0 }, onActive() {} }) as never;
  navigation.screens = [page(9, '/screens/home')];
  // No mock replaces pop in this test, so the overlays really change. Chat 77 lands on top before
  // the answer arrives: closing whatever is on top would remove it, whereas both pages of player 5
  // have to go.
  navigation.overlays = [page(3, '/overlays/chats/5'), page(1, '/overlays/players/5')];
  app.answers(() => {
    navigation.overlays = [...navigation.overlays, page(2, '/overlays/chats/77')];
    return [200, { type: 1 }];
  });
  await app.services.players.ui.onConfirmBlockPlayer(5);
  expect(navigation.overlays.map((each) => each.route.uri)).toEqual(['/overlays/chats/77']);
});

test('saving kudos closes the page that chose them, even if another is on top by then', async () => {
  const { navigation } = app.states;
  const page = (componentId: number) =>
    ({ componentId, route: { uri: `/overlays/${componentId}` } }) as never;
  const pop = jest.spyOn(app.services.navigation, 'pop').mockResolvedValue();
  navigation.overlays = [page(1), page(2)];
  app.answers(() => {
    // Page 2 was on top when saveKudos was called, and page 3 covers it before the reply. The id
    // to close must therefore be 2, not that of the top page at the end.
    navigation.overlays = [page(1), page(2), page(3)];
    return [200, []];
  });
  await app.services.kudos.saveKudos(KudoReferenceType.Meet, 5, [{ user_id: 5, kudo_dimension_id: 2301 }]);
  expect(pop).toHaveBeenCalledWith(2);
});
