/** @jest-environment node */
import { GroupUserStatus, MeetParticipantStatus, MeetPrivacy } from '../../contract/index.ts';
import { clubs, setStatus } from '../groups/index.ts';
import { startServer } from '../testing.ts';
import { answer, newMeet } from './testing.ts';

const [SAIGON, LOS_ANGELES] = [1, 4];
let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer();
});
afterAll(() => server.close());

test("changes are published to the meet's audience, and to nobody else in town", async () => {
  const host = server.newPerson('Host');
  const [neighbour, abroad, player] = [
    server.newPerson('Neighbour'),
    server.newPerson('Abroad', {}, LOS_ANGELES),
    server.newPerson('Player', {}, LOS_ANGELES),
  ];
  const inTown = await server.heardBy(neighbour, SAIGON);
  const [viewing, playing] = [
    await server.heardBy(abroad, LOS_ANGELES),
    await server.heardBy(player, LOS_ANGELES),
  ];
  const inboxes = [inTown, viewing, playing];
  /** The meet updates that each has received since the last call. */
  const heard = async () => {
    const types = (await server.takeHeard(...inboxes)).map((messages) => messages.map(({ type }) => type));
    return types.map((each) => each.filter((type) => type.endsWith('_meet')).join());
  };

  const meet = await newMeet(host, { num_players: 1 });
  expect(await heard()).toEqual(['', '', '']);
  await abroad.get(`/meets/${meet.id}`);
  const { id } = await answer(player, meet.id, MeetParticipantStatus.Approved);
  expect(await heard()).toEqual(['', 'load_meet', 'load_meet']);
  await host.put(`/meets/${meet.id}/participants/${id}`, { tags: ['paid'] });
  expect(await heard()).toEqual(['', 'load_meet', 'load_meet']);
  await host.del(`/meets/${meet.id}`);
  expect(await heard()).toEqual(['', 'delete_meet', 'delete_meet']);

  const { id: groupId } = (
    await host.post('/groups', { name: 'Tuesdays', type: 1, community_id: SAIGON, sport_id: 2 })
  ).body;
  setStatus(clubs.get(groupId)!, player.id, GroupUserStatus.Member, null);
  const groups = [{ groupId, groupTagIds: [] }];
  const closed = await newMeet(host, { privacy: MeetPrivacy.Private, groups });
  expect(await heard()).toEqual(['', '', 'load_meet']);
  await host.put(`/meets/${closed.id}`, { groups: [] });
  expect(await heard()).toEqual(['', '', 'load_meet']);
});
