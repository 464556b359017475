import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetParticipantTeam,
  MeetParticipantType,
  MeetPrivacy,
} from 'contract';
import stores from '~/stores';
import type { ApiUser } from '../../../../test/api/user';
import { as, dev, openPage } from '../../../../test/pages';

// Every render of a card renders its tags, so this counts the renders of cards.
const mockTagPills = jest.fn((_tags: unknown) => null);
jest.mock('./list/TagPills', () => ({ TagPills: ({ tags }: { tags: unknown }) => mockTagPills(tags) }));

const press = async (name: string | RegExp, role: 'button' | 'checkbox' = 'button') =>
  fireEvent.press((await screen.findAllByRole(role, { name })).at(-1)!);

/** Opens a meet of Hạnh's in which every place but one is reserved. */
async function openMeet(spots: number) {
  const host = await as('hanh');
  const { id } = await host.send('POST', '/meets', {
    name: 'Open day',
    sport_id: 1,
    community_id: 1,
    start_datetime: Math.floor(Date.now() / 1000) + 3 * 86400,
    duration: 7200,
    num_players: spots + 1,
    auto_approval: true,
  });
  const ids: number[] = [];
  for (let spot = 1; spot <= spots; spot++) {
    const added = await host.send('POST', `/meets/${id}/participants`, {
      ref_type: MeetParticipantType.Reserved,
      status: MeetParticipantStatus.Approved,
      external_ref: JSON.stringify({ name: `Player ${spot}` }),
    });
    ids.push(added.id);
  }
  await openPage(`/overlays/meet-detail/${id}`, { user: 'hanh' });
  await screen.findByText('Player 1');
  return { id, ids, host };
}

/** She accepts the host's invitation. */
async function addLinh(id: number, host: ApiUser): Promise<number> {
  const linh = await as('linh');
  const invitation = {
    ref_type: MeetParticipantType.User,
    ref_id: linh.id,
    status: MeetParticipantStatus.Invited,
  };
  const { id: entry } = await host.send('POST', `/meets/${id}/participants`, invitation);
  await linh.send('PUT', `/meets/${id}/participants/${entry}`, { status: MeetParticipantStatus.Approved });
  return entry;
}

test('of 200 participants few cards are mounted, and a changed tag re-renders one', async () => {
  const { id, ids, host } = await openMeet(200);
  expect(screen.getAllByTestId('participant-card').length).toBeLessThan(80);
  const reload = () => act(() => stores.services.meets.loadMeetById(id, true));
  await press(/^(Show: |What to show)/);
  await press('Player tags');
  await press('Done');
  await reload();

  await host.send('PUT', `/meets/${id}/participants/${ids[2]}`, { tags: [MeetParticipantTag.Paid] });
  mockTagPills.mockClear();
  await reload();
  expect(mockTagPills.mock.calls).toEqual([[[MeetParticipantTag.Paid]]]);
});

test('the tab opens by teams that were made while another tab was open', async () => {
  const { id, ids, host } = await openMeet(1);
  const page = stores.states.navigation.top!;
  const select = (tab: string) => act(async () => void (page.selectedTab = tab));
  await select('detail');
  await host.send('PUT', `/meets/${id}/teams`, {
    teams: [{ id: ids[0], tid: MeetParticipantTeam.WhiteTeam, pid: null }],
  });
  await act(() => stores.services.meets.loadMeetById(id, true));
  expect(screen.queryByText(/^White •/, { includeHiddenElements: true })).toBeNull();
  await select('participants');
  await screen.findByText(/^White •/);
});

test('a rejected reservation keeps the form and reports no success', async () => {
  await openMeet(1);
  await press('Open spot');
  await press('Reserve a spot');
  await fireEvent.changeText(await screen.findByLabelText('Name'), 'Kim');
  await dev('PUT', 'faults', [{ method: 'POST', path: '/meets/*/participants', status: 500, times: 1 }]);
  await press('Reserve');
  await screen.findAllByText(/went wrong|try again/i);
  expect(await screen.findByDisplayValue('Kim')).toBeTruthy();
  expect(screen.queryByText('Kim added')).toBeNull();

  await press('OK');
  await press('Reserve');
  expect(await screen.findByText('Kim added')).toBeTruthy();
});

test('hosts are asked before they give up their own role, which the open sheet would hide', async () => {
  const { id, host } = await openMeet(1);
  const entry = await addLinh(id, host);
  await host.send('PUT', `/meets/${id}/participants/${entry}`, { is_host: true });
  const meet = (await act(() => stores.services.meets.loadMeetById(id, true))).model!;
  const participant = meet.userParticipant!;
  await act(async () =>
    stores.states.app.bus.emit(`meets/${id}/participants`, { action: 'participant_actions', participant }),
  );
  await press('Host', 'checkbox');
  await press('Give up role');
  await waitFor(() => expect(participant.isHost).toBe(false));
});

test('a second role is given while the server is still giving the first', async () => {
  const { id, host } = await openMeet(1);
  const entry = await addLinh(id, host);
  const meet = (await act(() => stores.services.meets.loadMeetById(id, true))).model!;
  const participant = meet.participants.find((each) => each.id === entry)!;
  await act(async () =>
    stores.states.app.bus.emit(`meets/${id}/participants`, { action: 'participant_actions', participant }),
  );
  await dev('PUT', 'faults', [{ method: 'PUT', path: '/meets/*/participants/*', delay: 1000, times: 1 }]);
  await press('Coach', 'checkbox');
  await press('Referee', 'checkbox');
  await waitFor(() => expect([participant.isCoach, participant.isReferee]).toEqual([true, true]));
});

test.each([
  ['confirmed and then made coach', [/^Confirm/, 'Coach']],
  ['made coach and then confirmed', ['Coach', /^Confirm/]],
])('whoever asks to join can be %s while the server is slow', async (_, buttons) => {
  const { id, host } = await openMeet(1);
  await host.send('PUT', `/meets/${id}`, { auto_approval: false });
  const linh = await as('linh');
  const request = {
    ref_type: MeetParticipantType.User,
    ref_id: linh.id,
    status: MeetParticipantStatus.Requested,
  };
  const { id: entry } = await linh.send('POST', `/meets/${id}/participants`, request);
  const meet = (await act(() => stores.services.meets.loadMeetById(id, true))).model!;
  const participant = meet.participants.find((each) => each.id === entry)!;
  await act(async () =>
    stores.states.app.bus.emit(`meets/${id}/participants`, { action: 'participant_actions', participant }),
  );
  await dev('PUT', 'faults', [{ method: 'PUT', path: '/meets/*/participants/*', delay: 1000, times: 1 }]);
  for (const button of buttons) await press(button, button === 'Coach' ? 'checkbox' : 'button');
  await waitFor(() => expect([participant.isConfirm, participant.isCoach]).toEqual([true, true]));
});

async function remove(): Promise<void> {
  await press('Remove');
  await screen.findByText(/^Remove .* from this meet\?$/);
  await press('Remove');
}

test.each([
  ['loses that role can still open it', () => press('Coach', 'checkbox'), true],
  ["is removed can't open it any more", remove, false],
])('whoever only coaches in a private meet and %s', async (_, change, opens) => {
  const { id, host } = await openMeet(1);
  await host.send('PUT', `/meets/${id}`, { privacy: MeetPrivacy.Private });
  const entry = await addLinh(id, host);
  const coaches = { status: MeetParticipantStatus.Spectator, is_coach: true };
  await host.send('PUT', `/meets/${id}/participants/${entry}`, coaches);
  const meet = (await act(() => stores.services.meets.loadMeetById(id, true))).model!;
  const participant = meet.participants.find((each) => each.id === entry)!;
  await act(async () =>
    stores.states.app.bus.emit(`meets/${id}/participants`, { action: 'participant_actions', participant }),
  );
  await change();
  await waitFor(() => expect(participant.isCoach).toBe(false));
  const opening = (await as('linh')).send('GET', `/meets/${id}`);
  expect(await opening.then(Boolean, () => false)).toBe(opens);
});

test('a spot is edited from its own values, and removed after confirmation', async () => {
  const { id, host } = await openMeet(1);
  await press(/Player 1/);
  await press('Edit');
  await fireEvent.changeText(await screen.findByDisplayValue('Player 1'), 'Kim');
  await press('Save');
  await screen.findByText('Kim');
  const participant = stores.states.meets.getByMeetId(id)!.approvedParticipants.at(-1);
  await act(async () =>
    stores.states.app.bus.emit(`meets/${id}/participants`, { action: 'participant_actions', participant }),
  );
  await remove();
  await screen.findByText('Kim removed');
  expect(JSON.stringify(await host.send('GET', `/meets/${id}`))).not.toContain('Kim');
});

test('a host is asked before somebody on the waitlist gets the spot of a player', async () => {
  const { id, ids, host } = await openMeet(1);
  const statusOf = async () => {
    const { participants } = await host.send('GET', `/meets/${id}`);
    return participants.find((entry: { id: number }) => entry.id === ids[0]).status;
  };
  for (const status of [MeetParticipantStatus.Approved, MeetParticipantStatus.Waitlist])
    await host.send('POST', `/meets/${id}/participants`, {
      ref_type: MeetParticipantType.Reserved,
      status,
      external_ref: JSON.stringify({ name: `Added ${status}` }),
    });
  await act(() => stores.services.meets.loadMeetById(id, true));
  await press(/Player 1/);
  await press('Move to waitlist');
  await screen.findByText("Take back Player 1's spot? The next on the waitlist gets it at once.");
  expect(await statusOf()).toBe(MeetParticipantStatus.Approved);
  await press('Remove');
  await waitFor(async () => expect(await statusOf()).toBe(MeetParticipantStatus.Waitlist));
});
