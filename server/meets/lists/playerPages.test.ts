import { MeetParticipantStatus, UserActivityScopes } from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { jobs } from '../../core/jobs.ts';
import { startServer, type Client } from '../../testing.ts';
import { answer, newMeet } from '../testing.ts';

const DAY = 86400;
let server: Awaited<ReturnType<typeof startServer>>;
let host: Client;
let player: Client;
beforeAll(async () => {
  server = await startServer();
  [host, player] = [server.newPerson('Hanh'), server.newPerson('Linh')];
});
afterAll(async () => {
  clock.reset();
  await server.close();
});

test("played meets appear in a player's lists and counts", async () => {
  const played = [];
  for (const days of [1, 2, 3]) {
    const meet = await newMeet(host, { start_datetime: clock.now() + days * DAY, name: `Day ${days}` });
    await answer(player, meet.id, MeetParticipantStatus.Approved);
    played.push(meet);
  }
  const [first, second, third] = played as [(typeof played)[0], (typeof played)[0], (typeof played)[0]];
  const entry = (await host.get(`/meets/${first.id}`)).body.participants[1];
  jobs.runDue(second.end_datetime + 60);
  clock.set((second.end_datetime + 60) * 1000);
  await host.put(`/meets/${first.id}/participants/${entry.id}`, { tags: ['checked_in', 'no_show'] });

  const { USER_PARTICIPANT, TOTAL_COUNT } = UserActivityScopes;
  const query = `types[]=MEETS&max_end_datetime=${clock.now()}&limit=1&fields=id,name&scopes=${USER_PARTICIPANT},${TOTAL_COUNT}`;
  expect((await player.get(`/users/${player.id}/activities?${query}`)).body).toEqual({
    activities: [
      {
        context: 'meet',
        id: second.id,
        name: 'Day 2',
        status: 1,
        type: 1,
        privacy: 1,
        user_participant: expect.objectContaining({ reference_id: player.id }),
      },
    ],
    total_meets: 2,
    total_competitions: 0,
  });
  expect((await host.get(`/users/${player.id}/activities`)).status).toBe(403);
  expect((await player.get(`/players/recent-activity?exclude_ids=${second.id}`)).body).toMatchObject([
    { id: first.id, players: [{ user_id: host.id, name: 'Hanh' }] },
  ]);
  expect((await host.get(`/players/${player.id}/no-show-history`)).body).toMatchObject([
    { meet_id: first.id },
  ]);
  expect((await server.newPerson('Curious').get(`/players/${player.id}/no-show-history`)).status).toBe(403);
  const { counts } = (await host.get(`/players/userIds?user_ids=${player.id}&scopes=COUNTS`)).body.players[0];
  expect(counts).toEqual({ no_shows: 1, hosted: 0, joined: 1 });
  expect((await player.get(`/users/${player.id}`)).body.stats.recent_sport_ids).toEqual([third.sport_id]);
});

test('a no-show counts only for whoever had accepted', async () => {
  const unasked = server.newPerson('Unasked');
  const missing = { reference_id: unasked.id, status: MeetParticipantStatus.Approved, tags: ['no_show'] };
  const meet = await newMeet(host, { participants: [missing] });
  const path = `/players/${unasked.id}/no-show-history`;
  expect((await host.get(path)).status).toBe(403);
  clock.set((meet.end_datetime + 60) * 1000);
  const counts = async () =>
    (await host.get(`/players/userIds?user_ids=${unasked.id}&scopes=COUNTS`)).body.players[0].counts;
  expect(await counts()).toMatchObject({ no_shows: 0 });
  clock.set((meet.start_datetime - 60) * 1000);
  await answer(unasked, meet.id, MeetParticipantStatus.Approved);
  clock.set((meet.end_datetime + 60) * 1000);
  expect([await counts(), (await host.get(path)).status]).toMatchObject([{ no_shows: 1 }, 200]);
});
