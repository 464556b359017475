/*
 * Checks that a meet page tab whose request fails says so instead of looking empty, and recovers
 * on retry. Each test creates a meet, makes the tab's GET path answer 500, opens the page on that
 * tab and waits for the failure title. Retrying clears the faults first and then presses the
 * button.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { as, dev, openPage } from '../../../test/pages';

/** A tennis meet of the signed-in user that is about to end, so that it has both tabs. */
async function createMeet(): Promise<number> {
  const host = await as('linh');
  const { id } = await host.send('POST', '/meets', {
    name: 'Quick hit',
    sport_id: 2,
    community_id: 1,
    start_datetime: Math.floor(Date.now() / 1000) + 120,
    duration: 600,
    num_players: 4,
  });
  return id;
}

async function openFailingTab(tab: string, pathOf: (meetId: number) => string): Promise<void> {
  const id = await createMeet();
  // The fault must be in place before the page opens, or the first load would succeed.
  await dev('PUT', 'faults', [{ method: 'GET', path: pathOf(id), status: 500, times: 99 }]);
  await openPage(`/overlays/meet-detail/${id}?tab=${tab}`);
  await screen.findByText(i18n.s('kit:failed.title'));
}

async function retry(): Promise<void> {
  // Faults go before the press, because the repeated request would otherwise get the 500 again.
  await dev('PUT', 'faults', []);
  await fireEvent.press(screen.getByRole('button', { name: i18n.s('common:retry') }));
}

test('matches that fail to load are not shown as none, and load on retry', async () => {
  await openFailingTab('matches', (id) => `/meets/${id}/matches`);
  // The new meet has no matches, so this title is wrong after a failure but right after a
  // successful retry.
  const none = i18n.s('MeetMatches:title');
  expect(screen.queryByText(none)).toBeNull();
  await retry();
  expect(await screen.findByText(none)).toBeTruthy();
});

test('kudos that fail to load say so, and load on retry', async () => {
  await openFailingTab('kudos', () => '/kudos/by-reference');
  // The spy starts after the failed load, so its first result is the request made by the retry.
  const load = jest.spyOn(stores.services.kudos, 'loadKudosByReference');
  await retry();
  await act(() => load.mock.results[0]!.value);
  expect(screen.queryByText(i18n.s('kit:failed.title'))).toBeNull();
});
