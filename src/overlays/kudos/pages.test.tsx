/*
 * Runs the kudos pages against the demo world of the test API and checks what the user sees or
 * where navigation ends up. Each test prepares its data through API calls as a demo user, opens a
 * page by its uri, and then acts through the rendered text or directly on the `draft` of the top
 * page. Faults set with `dev` make chosen endpoints fail or answer late. A fault has to be in
 * place before the request it should hit, so the order of these calls matters.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import stores from '~/stores';
import { dimensionId, justPlayedMeet, PICKLEBALL } from '../../../test/api/kudos';
import { as, dev, openPage } from '../../../test/pages';
import { timeframeOptions } from './timeframes';

// Jest hoists this call above the imports, so the pages load with the mocked sheets.
jest.mock('~/components/ui/sheets');

const BASE = '/overlays/street-creds';
const TEAMWORK = dimensionId('teamwork');
const FAILED = 'That one went wide';

/** Marcus gets the only kudo for teamwork in the demo world. */
async function omarThanksMarcus() {
  const [omar, marcus] = [await as('omar'), await as('marcus')];
  const meet = await justPlayedMeet(omar);
  const kudos = [{ user_id: marcus.id, kudo_dimension_id: TEAMWORK }];
  // Saved through the API, so a test starts with the kudo in place and without passing through the
  // give page.
  await omar.send('POST', '/kudos', { reference_type: 1, reference_id: meet.id, kudos });
  return { marcus, meet };
}

// The kudos exist before the page opens, so the give page has nothing left to ask and its uri
// gives way to that of the meet.
test('after giving kudos the user lands on the kudos tab of the meet', async () => {
  const { meet } = await omarThanksMarcus();
  await openPage(`${BASE}/give-meet-kudos/${meet.id}`, { user: 'omar' });
  expect(stores.states.navigation.allUris).toEqual([`/overlays/meet-detail/${meet.id}/kudos`]);
});

test('while kudos are being sent, cancel, finish and picks are ignored', async () => {
  const meet = await justPlayedMeet(await as('omar'));
  await openPage(`${BASE}/give-meet-kudos/${meet.id}`, { user: 'omar' });
  const { draft } = stores.states.navigation.top as any;
  const { kudos, app } = stores.services;
  // The `!` holds because a promise runs its executor at once: `respond` is set before `saveKudos`
  // can be called.
  let respond!: (response: any) => void;
  const save = jest.spyOn(kudos, 'saveKudos').mockReturnValue(new Promise((resolve) => (respond = resolve)));
  const prompt = jest.spyOn(app.ui, 'prompt');
  // Before the send, player 2 swaps dimension 1 for 5 and thereby moves behind player 3. Player 4
  // is picked, and the tap after `closePicker` clears that pick again. Two picks remain, and the
  // calls after the first `run` must change nothing.
  await act(() => {
    draft.toggle(2, { id: 1 });
    draft.toggle(3, { id: 1 });
    draft.toggle(2, { id: 5 });
    draft.toggle(4, { id: 1 });
    draft.closePicker();
    draft.toggle(4, { id: 1 });
    // Not awaited, as the save stays pending until `respond` is called below.
    void draft.send.run();
    draft.toggle(3, { id: 1 });
    draft.cancel();
    draft.finish();
    void draft.send.run();
  });
  expect(save.mock.calls).toEqual([
    [
      1,
      meet.id,
      [
        { user_id: 3, kudo_dimension_id: 1 },
        { user_id: 2, kudo_dimension_id: 5 },
      ],
    ],
  ]);
  expect([draft.picks.length, prompt.mock.calls.length]).toEqual([2, 0]);
  // Settles the pending save, so that no send is left running when the test ends.
  await act(() => respond({ isSuccess: false }));
  save.mockRestore();
});

test('a double tap picks a kudo, and a later tap clears it', async () => {
  const marcus = await as('marcus');
  const { id } = await justPlayedMeet(await as('omar'));
  await openPage(`${BASE}/give-meet-kudos/${id}`, { user: 'omar' });
  const { draft } = stores.states.navigation.top as any;
  const dimension = { id: TEAMWORK, key: 'teamwork' };
  /** All at once, since the sheet closes a moment after the first press. */
  const press = async (times: number) => {
    await act(() => {
      draft.openPicker({ userId: marcus.id, dimensions: [dimension] });
      for (let time = 0; time < times; time++) draft.toggle(marcus.id, dimension);
    });
    return draft.picks.length;
  };
  // Both taps fall within one opening of the picker, so the second does not undo the first. The
  // next call opens the picker anew, and there the same tap clears the pick.
  expect(await press(2)).toBe(1);
  expect(await press(1)).toBe(0);
});

test('a summary falls back to this month, and a failed timeframe shows no figures of the previous one', async () => {
  const { marcus } = await omarThanksMarcus();
  // A month from 2001 is not among the timeframes on offer, which forces the fallback.
  await openPage(`${BASE}/user-kudos-summary/${marcus.id}/kudo-dimension/${TEAMWORK}/2001-01`, {
    user: 'omar',
  });
  await screen.findByText(/kudos from 1 player|has no kudos/);
  await dev('PUT', 'faults', [{ method: 'GET', path: '/kudos/by-user', status: 500, times: 99 }]);
  // The label of the first option is on screen only if the page did fall back to it.
  await fireEvent.press(screen.getByText(timeframeOptions()[0]!.label));
  await fireEvent.press(await screen.findByText('YTD'));
  await screen.findByText(FAILED);
  expect(screen.queryByText(/crd|has no kudos/)).toBeNull();
});

// Pairs each page with the endpoint behind its figures. If a page moves to another endpoint, its
// row must follow, or the fault no longer hits the load.
test.each([
  ['/overlays/stats/street-cred/leaderboard', '/leaderboards/summary'],
  ['/overlays/stats/street-cred/by-category', '/kudos/by-user'],
  ['/overlays/stats/street-cred/by-activity', '/users/*/activities'],
  [`${BASE}/kudo-cred-leaderboard-ranking/${PICKLEBALL}/${TEAMWORK}/2001`, '/leaderboards/street-cred'],
])('%s offers a retry after a failed load', async (uri, path) => {
  await dev('PUT', 'faults', [{ method: 'GET', path, status: 500, times: 99 }]);
  await openPage(uri, { user: 'marcus' });
  await act(() => void (stores.states.filters.activeSportId = PICKLEBALL));
  await screen.findByText(FAILED);
  await dev('PUT', 'faults', []);
  await fireEvent.press(screen.getByText('Try again'));
  await waitFor(() => {
    // Both checks are needed: the error also disappears while the retry is still loading.
    expect(screen.queryByText(FAILED)).toBeNull();
    expect(screen.queryByLabelText(/^Loading/)).toBeNull();
  });
});

test("a change of sport drops the other sport's activities at once, also without a bus event", async () => {
  await omarThanksMarcus();
  await openPage('/overlays/stats/street-cred/by-activity', { user: 'marcus' });
  await act(() => void (stores.states.filters.activeSportId = PICKLEBALL));
  await screen.findByText('Rated morning');
  // The delay keeps the new sport's answer away, so the check below sees the list before any new
  // rows could replace the old ones.
  await dev('PUT', 'faults', [{ method: 'GET', path: '/users/*/activities', delay: 3000, times: 1 }]);
  await act(() => void (stores.states.filters.activeSportId = 1));
  expect(screen.queryByText('Rated morning')).toBeNull();
});

test('the recipients of a competition that is gone keep their way back', async () => {
  await openPage(`${BASE}/kudo-detail/2/gone/serve`);
  await fireEvent.press(await screen.findByLabelText('Back'));
  await waitFor(() => expect(stores.states.navigation.allUris).toEqual([]));
});
