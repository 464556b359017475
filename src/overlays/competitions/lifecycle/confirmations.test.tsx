import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { CompetitionParticipantType, CompetitionStatus, CompetitionTeamStatus } from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { createCompetition, loadCompetition } from '../../../../test/api/competitions';
import { as, dev, openPage } from '../../../../test/pages';

const press = async (name: string | RegExp) => fireEvent.press(await screen.findByRole('button', { name }));
const openPages = () => stores.states.navigation.overlays.length;

test.each([
  ['Publish competition', 'publishable', 'confirm-publish-competition/:id', 'PUT', 'status'],
  ['Close registration', 'open', 'confirm-lock-registration/:id', 'PUT', 'lock_registration'],
  ['Start competition', 'open', 'confirm-start-competition/:id', 'PUT', 'status'],
  ['Reset competition', 'started', 'confirm-reset-competition/:id', 'PUT', 'restart'],
  ['Recalculate standings', 'started', ':id/request-support', 'POST', 'resolve'],
] as const)(
  'a failed "%s" stays open and announces nothing',
  async (button, state, route, method, endpoint) => {
    const { id, path } = await createCompetition(await as('marcus'), { state, teams: 2 });
    await openPage(`/overlays/competitions/${route.replace(':id', id)}`, { user: 'marcus' });
    const name = new RegExp(`^${button}`);
    await screen.findByRole('button', { name });
    for (const box of screen.queryAllByRole('checkbox')) await fireEvent.press(box);
    const indicate = jest.spyOn(stores.services.app.ui, 'indicate');
    indicate.mockClear();

    await dev('PUT', 'faults', [{ method, path: `${path}/${endpoint}`, status: 500, times: 1 }]);
    await press(name);
    await screen.findByText(i18n.s('common:error_occurs'));
    await waitFor(() => expect(screen.getByRole('button', { name })).not.toBeBusy());

    expect(
      indicate.mock.calls.map(([text]) => text).filter((text) => text !== i18n.s('common:error_occurs')),
    ).toEqual([]);
    expect(screen.queryByText('See matches')).toBeNull();
    expect(openPages()).toBe(1);
  },
);

test('a refused start says why', async () => {
  const { id } = await createCompetition(await as('marcus'), { teams: 1 });
  await openPage(`/overlays/competitions/confirm-start-competition/${id}`, { user: 'marcus' });
  await press('Start competition');
  await screen.findByText('You need at least 2 confirmed entries to start.');
});

test('the start names who would be left out, and teams that lack players', async () => {
  const [marcus, ida, omar, linh] = [await as('marcus'), await as('ida'), await as('omar'), await as('linh')];
  const players = [[ida, omar], [linh]];
  const { id, path } = await createCompetition(marcus, { players, fields: { participant_min_size: 2 } });
  await (await as('sofia')).send('POST', `${path}/teams`, { name: 'Late Arrivals', members: [] });
  await openPage(`/overlays/competitions/confirm-start-competition/${id}`, { user: 'marcus' });
  await screen.findByText('Not confirmed, so not playing • 1');
  await screen.findByText('Short of players • 1');
  expect(screen.getAllByText(/^(Team \d|Late Arrivals)$/).map(({ props }) => props.children)).toEqual([
    'Late Arrivals',
    'Team 2',
  ]);
});

test('the start of singles lists nobody as short of players', async () => {
  const [marcus, ida, omar] = [await as('marcus'), await as('ida'), await as('omar')];
  // The smallest team of a competition that was for teams first.
  const fields = { participant_type: CompetitionParticipantType.SinglePlayer, participant_min_size: 2 };
  const { id } = await createCompetition(marcus, { teams: 2, players: [[ida], [omar]], fields });
  await openPage(`/overlays/competitions/confirm-start-competition/${id}`, { user: 'marcus' });
  await screen.findByText(/^Ready to go/);
  expect(screen.queryByText(/^Short of players/)).toBeNull();
});

test('a single player who would be left out can be confirmed on the start page', async () => {
  const [marcus, ida, omar, linh] = [await as('marcus'), await as('ida'), await as('omar'), await as('linh')];
  const fields = { participant_type: CompetitionParticipantType.SinglePlayer };
  const { id, path, teams } = await createCompetition(marcus, { players: [[ida], [omar], [linh]], fields });
  await marcus.send('PUT', `${path}/teams/${teams[2]!.id}`, { status: CompetitionTeamStatus.Pending });
  await openPage(`/overlays/competitions/confirm-start-competition/${id}`, { user: 'marcus' });
  await press(/Linh/);
  await press('Confirm');
  await waitFor(() => expect(screen.queryByText(/^Not confirmed/)).toBeNull());
});

test('locking leaves registration locked when another organiser was faster', async () => {
  const marcus = await as('marcus');
  const { id, path } = await createCompetition(marcus, { teams: 0 });
  await openPage(`/overlays/competitions/confirm-lock-registration/${id}`, { user: 'marcus' });
  await marcus.send('PUT', `${path}/lock_registration`, { lock_registration: true });
  await act(() => stores.services.competitions.competition.loadCompetitionById(id));

  await press('Close registration');
  await waitFor(() => expect(openPages()).toBe(0));
  expect(await loadCompetition(marcus, id)).toMatchObject({
    status: CompetitionStatus.Open,
    lock_registration: true,
  });
});
