import { act, screen } from '@testing-library/react-native';
import { MeetParticipantStatus, MeetParticipantType } from 'contract';
import stores from '~/stores';
import { MeetGroup, MeetParticipant } from '~/stores/meets';
import { createMatchMeet } from '../../../../test/api/meets';
import { as, openPage } from '../../../../test/pages';
import type UpsertMeetOverlay from './UpsertMeetOverlay';

const { Declined, Invited, Spectator } = MeetParticipantStatus;

test('a meet that is saved after its form was left closes no other form', async () => {
  const { meets, navigation } = stores.services;
  await openPage('/overlays/create-meet', { user: 'marcus' });
  await screen.findByText('Is this a club meet?');
  const page = stores.states.navigation.top as unknown as UpsertMeetOverlay;
  const { saveMeet } = meets.meet;
  const left = Promise.withResolvers<void>();
  jest.spyOn(meets.meet, 'saveMeet').mockImplementation(async (...given) => {
    await left.promise;
    return saveMeet.apply(meets.meet, given);
  });
  await act(async () => {
    page.editor!.proposeStart();
    page.editor!.setPlace(null);
    const saving = page.save.run();
    await page.close();
    await navigation.post('/overlays/create-meet');
    left.resolve();
    await saving;
  });
  expect(stores.states.navigation.activeUri).toBe('/overlays/create-meet');
});

test("who copies a club's meet without the right to create any learns how to go on", async () => {
  const marcus = await as('marcus');
  const club = { name: 'Dawn Dinkers', community_id: 4, sport_id: 36 };
  const { id: groupId } = await marcus.send('POST', '/groups', club);
  const meetId = await createMatchMeet(marcus, {
    guests: 0,
    fields: { groups: [{ groupId, groupTagIds: [] }] },
  });
  await openPage(`/overlays/duplicate-meet/${meetId}`, { user: 'ida' });
  await screen.findByText('Dawn Dinkers');
  const page = stores.states.navigation.top as unknown as UpsertMeetOverlay;
  await act(() => {
    page.editor!.proposeStart();
    page.editor!.setPlace(null);
    return page.save.run();
  });
  await screen.findByText(/^You can't create meets for this club/);
});

test('a copy names whom it leaves out, until they are invited', async () => {
  const [marcus, ida, omar] = [await as('marcus'), await as('ida'), await as('omar')];
  const meetId = await createMatchMeet(marcus, { guests: 0, players: [ida] });
  const referee = {
    ref_type: MeetParticipantType.User,
    ref_id: omar.id,
    is_referee: true,
    status: Spectator,
  };
  for (const person of [marcus, omar]) await person.send('POST', `/meets/${meetId}/participants`, referee);
  const answer = { ref_type: MeetParticipantType.User, ref_id: ida.id, status: Declined };
  await ida.send('POST', `/meets/${meetId}/participants`, answer);
  await openPage(`/overlays/duplicate-meet/${meetId}`, { user: 'marcus' });
  await screen.findByText(/^Not invited again: Ida Larsen, Omar Haddad/);
  const { editor } = stores.states.navigation.top as unknown as UpsertMeetOverlay;
  const { meet } = editor!;
  const isNamed = () => screen.queryByText(/^Not invited again/) !== null;
  // The members of a club are told of its meets.
  await act(() => editor!.setClub(new MeetGroup(stores.states, { groupId: 1 })));
  expect(isNamed()).toBe(false);
  await act(() => editor!.setClub(null));
  expect(isNamed()).toBe(true);
  const invitations = [ida, omar].map(
    ({ id }) => new MeetParticipant(stores.states, { reference_id: id, status: Invited }),
  );
  await act(() => {
    meet.participants = [...meet.participants, ...invitations];
  });
  expect(isNamed()).toBe(false);
});
