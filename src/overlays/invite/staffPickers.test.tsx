/*
 * Drives the staff picker and the community search through rendered pages. Each test opens a page
 * as a named user, acts on it by role, text or label, and then checks the screen, the store or the
 * caller's callback. Failures are arranged with `dev`, which has to happen before the press or
 * typing that sends the request; `times: 1` lets the retry through.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import stores from '~/stores';
import { as, dev, openPage } from '../../../test/pages';
import { clubNamed, competitionNamed } from '../../../test/sweep/find';

jest.mock('~/components/ui/sheets');

test('club members become staff; the earliest selection is replaced, and a failure keeps the page open', async () => {
  await openPage('/overlays/settings', { user: 'hanh' });
  const { services, states } = stores;
  const hanh = await as('hanh');
  const club = await clubNamed(hanh, 'Đội tuyển Sao Mai');
  const { id } = await competitionNamed(hanh, 'Nội bộ đội A');
  await services.groups.group.loadGroupById(club.id);
  await services.competitions.competition.loadCompetitionById(id);
  // The competition has to be loaded before this lookup. Later checks read the same object, so
  // they rely on its admins being updated in place.
  const competition = states.competitions.getCompetitionById(id)!;
  // Counted before anything is added, so the checks below don't depend on how many admins the data
  // starts with.
  const admins = competition.admins.length;
  const onSuccess = jest.fn();
  const data = { action: 'add_competition_staff', competitionId: id, maxCount: 2, onSuccess };
  await act(() => services.navigation.post(`/overlays/select-club-members/${club.id}`, data));

  const tiles = await screen.findAllByRole('checkbox', { disabled: false });
  // Three presses against a maxCount of 2: the third pushes out the first, which leaves two
  // checked.
  for (const tile of tiles.slice(0, 3)) await fireEvent.press(tile);
  expect(screen.getAllByRole('checkbox', { checked: true })).toHaveLength(2);

  // Two people are about to be added and one request is refused, so the first attempt succeeds
  // only in part.
  await dev('PUT', 'faults', [
    { method: 'PUT', path: `/competitions/${id}/participants/resolve`, status: 403, times: 1 },
  ]);
  await fireEvent.press(screen.getByText('Add'));
  // The person who was added is no longer checked and the refused one still is. The second press
  // of Add therefore brings the total from admins + 1 to admins + 2, and only then is onSuccess
  // called.
  await waitFor(() => expect(screen.getAllByRole('checkbox', { checked: true })).toHaveLength(1));
  expect(competition.admins).toHaveLength(admins + 1);
  expect(onSuccess).not.toHaveBeenCalled();

  await fireEvent.press(await screen.findByText('Add'));
  await waitFor(() => expect(onSuccess).toHaveBeenCalled());
  expect(competition.admins).toHaveLength(admins + 2);
});

test('a community search survives a failure, and hands the chosen player to the caller', async () => {
  const onSelect = jest.fn();
  await openPage('/overlays/add-from-community', {
    user: 'sofia',
    data: { communityId: 1, action: 'swap', onSelect },
  });
  // Only the first search is refused, so 'Try again' finds the player without the text being typed
  // again.
  await dev('PUT', 'faults', [{ path: '/players/keyword', status: 403, times: 1 }]);
  await fireEvent.changeText(await screen.findByPlaceholderText('Search…'), 'linh tran');
  await fireEvent.press(await screen.findByText('Try again'));
  await fireEvent.press(await screen.findByLabelText('Swap Linh Trần'));
  const linh = await as('linh');
  await waitFor(() => expect(onSelect).toHaveBeenCalledWith(linh.id));
});

test('a community search shows people who already take part, but cannot add them', async () => {
  const linh = await as('linh');
  const data = { communityId: 1, excludeUserIds: [linh.id] };
  await openPage('/overlays/add-from-community', { user: 'sofia', data });
  await fireEvent.changeText(await screen.findByPlaceholderText('Search…'), 'linh tran');
  // Waiting for the name comes first because the label is also absent while results load, and the
  // next check would then pass without proving anything.
  await screen.findByText('Linh Trần');
  expect(screen.queryByLabelText('Add Linh Trần')).toBeNull();
});
