/*
 * Checks that screens load their data again when the user comes back from a page opened above
 * them. The spies let the calls through to the real services and only count them. Most cases share
 * `expectLoadOnReturn`, which expects one load, covers the screen, uncovers it and expects a
 * second.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { createCompetition } from '../../test/api/competitions';
import { as, openPage } from '../../test/pages';
import stores from '~/stores';

const { competitions, content, kudos, navigation, notifications, statistics, user } = stores.services;

/**
 * Gives undefined until the groups have loaded, despite the `!`, so callers must wait for it
 * first.
 */
const findClub = () => stores.states.groups.groups.find((group) => group.isUserInGroup && group.enableForum)!;

/** Opens another page above, and closes it again. */
async function expectLoadOnReturn(load: jest.SpyInstance): Promise<void> {
  await waitFor(() => expect(load).toHaveBeenCalledTimes(1));
  // Lets the first load finish, so that the return does not meet one still in progress.
  await act(() => load.mock.results[0]!.value);
  await act(() => navigation.post('/overlays/help/terms-of-service'));
  await act(() => navigation.pop());
  await waitFor(() => expect(load).toHaveBeenCalledTimes(2));
}

// The addresses are functions because the table is built before any test runs, when no club is
// known yet.
test.each([
  ['stats', () => '/screens/stats', jest.spyOn(statistics, 'getActivityHistory')],
  [
    'the list of notifications',
    () => '/overlays/notifications',
    jest.spyOn(notifications, 'getNotifications'),
  ],
  ['the community', () => '/screens/community', jest.spyOn(content, 'getContentByUser')],
  [
    'the home of a club',
    () => `/overlays/clubs/${findClub().id}`,
    jest.spyOn(content, 'getContentByChannel'),
  ],
])('%s loads on each return', async (_, uri, load) => {
  await openPage('/screens/home');
  await waitFor(() => expect(findClub()).toBeDefined());
  await act(() => navigation.post(uri()));
  await expectLoadOnReturn(load);
});

test.each([
  ['Stats', jest.spyOn(competitions.stat, 'loadStatsSummary')],
  ['Kudos', jest.spyOn(kudos, 'loadKudosByReference')],
])('%s of a competition load on each return', async (pane, load) => {
  const { uri } = await createCompetition(await as('marcus'), { state: 'ended', teams: 2 });
  await openPage(`${uri}/results`, { user: 'marcus' });
  await fireEvent.press(await screen.findByRole('tab', { name: pane }));
  await expectLoadOnReturn(load);
});

test('past activities load on each return', async () => {
  await openPage('/screens/home');
  // Spied on only after the home page has opened, so calls made before this are not counted.
  const ask = jest.spyOn(user, 'getUserActivities');
  // Skips queries with exactly one scope. Those with two scopes, or with none given, count.
  const asked = () => ask.mock.calls.filter(([query]) => query.scopes?.length !== 1).length;
  await fireEvent.press(await screen.findByRole('tab', { name: 'Past' }));
  await waitFor(() => expect(asked()).toBe(1));
  await act(() => navigation.post('/overlays/help/terms-of-service'));
  await act(() => navigation.pop());
  await waitFor(() => expect(asked()).toBe(2));
});
