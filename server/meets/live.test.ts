/** @jest-environment node */
import { randomUUID } from 'node:crypto';
import { GroupUserStatus, MeetParticipantStatus, MeetPrivacy } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { clubs, setStatus } from '../groups/index.ts';
import { newClub, startServer } from '../testing.ts';
import { meets } from './stored.ts';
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
  await host.put(`/meets/${meet.id}/participants/${id}`, { tags: ['checked_in'] });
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

test('deleting a schedule or a club makes nobody load its past meets', async () => {
  const [host, player] = [server.newPerson('Host'), server.newPerson('Player')];
  const club = await newClub(host, [player]);
  const groups = [{ groupId: club.id, groupTagIds: [] }];
  const schedule = {
    id: randomUUID(),
    context: 'group',
    context_id: club.id,
    frequency_unit: 2,
    start_time: 0,
    duration: 3600,
    num_players: 4,
    participants: [{ reference_type: 1, reference_id: host.id, status: 1, is_host: true, tags: '' }],
  };
  expect((await host.post('/schedules', schedule)).status).toBe(200);
  const past = await newMeet(host, { groups, start_datetime: clock.now() + 60, duration: 60 });
  const coming = await newMeet(host, { groups });
  for (const { id } of [past, coming]) meets.patch(id, { schedule_id: schedule.id });
  clock.set((clock.now() + 3600) * 1000);
  const inbox = await server.heardBy(player);
  const toLoad = async (path: string) => {
    await server.takeHeard(inbox);
    expect((await host.del(path)).status).toBe(204);
    const [heard] = await server.takeHeard(inbox);
    return heard!.flatMap(({ type, payload }) => (type === 'load_meet' ? payload.meet_id : []));
  };
  for (const path of [`/schedules/${schedule.id}`, `/groups/${club.id}`]) {
    const ids = await toLoad(path);
    expect([ids.includes(coming.id), ids.includes(past.id)]).toEqual([true, false]);
  }
  expect(meets.get(past.id)).toMatchObject({ schedule_id: null, groups: [] });
});
