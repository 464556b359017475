import { act, fireEvent, screen } from '@testing-library/react-native';
import { MeetParticipantStatus, MeetParticipantType, MeetPrivacy } from 'contract';
import stores from '~/stores';
import { as, openPage } from '../../../test/pages';

async function createMeet(privacy: MeetPrivacy, about: object = {}): Promise<number> {
  const host = await as('hanh');
  const { id } = await host.send('POST', '/meets', {
    name: 'Early doubles',
    sport_id: 1,
    community_id: 1,
    start_datetime: Math.floor(Date.now() / 1000) + 3 * 86400,
    duration: 7200,
    num_players: 4,
    privacy,
    ...about,
  });
  return id;
}

test('the URL selects a tab, and a press selects another', async () => {
  await openPage(`/overlays/meet-detail/${await createMeet(MeetPrivacy.Public)}?tab=participants`);
  await screen.findByRole('tab', { name: 'Participants', selected: true });
  await fireEvent.press(screen.getByRole('tab', { name: 'Details' }));
  expect(screen.getByRole('tab', { name: 'Details' })).toBeSelected();
});

test('a private meet denies access to an outsider', async () => {
  await openPage(`/overlays/meet-detail/${await createMeet(MeetPrivacy.Private)}`, { user: 'omar' });
  expect(await screen.findByText(/meet is private/)).toBeTruthy();
});

test('whoever was taken off the list is not said to have declined', async () => {
  const id = await createMeet(MeetPrivacy.Public);
  const [host, player] = [await as('hanh'), await as('omar')];
  for (const [by, status] of [
    [player, MeetParticipantStatus.Requested],
    [host, MeetParticipantStatus.Declined],
  ] as const) {
    const entry = { ref_type: MeetParticipantType.User, ref_id: player.id, status };
    await by.send('POST', `/meets/${id}/participants`, entry);
  }
  await openPage(`/overlays/meet-detail/${id}`, { user: 'omar' });
  expect(await screen.findByText("You're not going")).toBeTruthy();
});

test.each([
  ['confirmed', MeetParticipantStatus.Approved, 'You tee off at 8:10 AM', 0],
  ['on hold', MeetParticipantStatus.Hold, 'First tee at 8:00 AM', 2],
])('a golfer who is %s sees when they play, or can choose', async (_, status, time, choices) => {
  const slots = [8 * 3600, 8 * 3600 + 600];
  const id = await createMeet(MeetPrivacy.Public, { sport_id: 43, slots });
  const [host, player] = [await as('hanh'), await as('omar')];
  const entry = { ref_type: MeetParticipantType.User, ref_id: player.id, slot: slots[1] };
  await player.send('POST', `/meets/${id}/participants`, {
    ...entry,
    status: MeetParticipantStatus.Requested,
  });
  await host.send('POST', `/meets/${id}/participants`, { ...entry, status });
  await openPage(`/overlays/meet-detail/${id}?popup=tee-time`, { user: 'omar' });
  expect(await screen.findByText(time)).toBeTruthy();
  expect(screen.queryAllByRole('radio')).toHaveLength(choices);
});

test.each([
  ['a player', {}, 'So, are you in?'],
  ['a host', { is_host: true }, "You're hosting"],
])('three hours before the start, %s who may come is asked only as a player', async (_, role, text) => {
  const start_datetime = Math.floor(Date.now() / 1000) + 3 * 3600;
  const id = await createMeet(MeetPrivacy.Public, { start_datetime });
  const [host, player] = [await as('hanh'), await as('omar')];
  const answer = { ref_type: MeetParticipantType.User, ref_id: player.id };
  const path = `/meets/${id}/participants`;
  const entry = await player.send('POST', path, { ...answer, status: MeetParticipantStatus.Maybe });
  await host.send('PUT', `${path}/${entry.id}`, role);
  await openPage(`/overlays/meet-detail/${id}?tab=details`, { user: 'omar' });
  await screen.findByText(text);
  expect(screen.queryAllByText(/^So, are you in/)).toHaveLength('is_host' in role ? 0 : 1);
});

test('a missing meet shows as unavailable, not as a load failure', async () => {
  await openPage('/overlays/meet-detail/999999');
  expect(await screen.findByText(/This isn't here anymore/)).toBeTruthy();
});

test('a question that was asked over a meet closes when the meet is deleted', async () => {
  const id = await createMeet(MeetPrivacy.Public);
  await openPage(`/overlays/meet-detail/${id}`);
  const { app, meets } = stores.services;
  await act(() => app.ui.confirm({ title: 'Leave this meet?', onConfirm() {} }));
  expect(screen.getByText('Leave this meet?')).toBeTruthy();
  await act(() => meets.unloadMeet(id));
  expect(screen.queryByText('Leave this meet?')).toBeNull();
});
