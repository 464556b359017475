import { randomUUID } from 'node:crypto';
import {
  CompetitionMatchStatus,
  CompetitionTeamContextType,
  MeetParticipantStatus,
  MeetParticipantType,
  UserPermissions,
  UserRelationsType,
  type MeetParticipantRecord,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { notices } from '../../core/live/notify.ts';
import { outbox } from '../../core/live/outbox.ts';
import { people } from '../../permissionTable.ts';
import { startServer, type Client } from '../../testing.ts';
import { answer, newMeet } from '../testing.ts';

const { Approved, Declined, Hold, Invited, Maybe, Requested, Spectator, Waitlist } = MeetParticipantStatus;
const HOUR = 3600;
let server: Awaited<ReturnType<typeof startServer>>;
let host: Client;
beforeAll(async () => {
  server = await startServer();
  host = server.newPerson('Hanh');
});
afterAll(() => server.close());

async function statusesOf(meetId: number, ...players: Client[]) {
  const { body } = await host.get(`/meets/${meetId}`);
  const entries: MeetParticipantRecord[] = body.participants;
  return players.map(
    ({ id }) =>
      entries.find(
        (entry) => entry.reference_id === id && entry.reference_type !== MeetParticipantType.PlusOne,
      )?.status ?? null,
  );
}

test('of twenty concurrent requests for one spot, one gets it and the others are waitlisted', async () => {
  const meet = await newMeet(host, { num_players: 1 });
  const players = Array.from({ length: 20 }, (_, n) => server.newPerson(`Player ${n}`));
  const answers = await Promise.all(players.map((player) => answer(player, meet.id, Approved)));
  const got = answers.map(({ status }) => status);
  expect(got.filter((status) => status === Approved)).toHaveLength(1);
  expect(got.filter((status) => status === Waitlist)).toHaveLength(19);
});

test('a freed spot goes to the longest waiting, and a guest follows the player who brings them', async () => {
  const meet = await newMeet(host);
  const [a, b, c] = ['A', 'B', 'C'].map((name) => server.newPerson(name)) as [Client, Client, Client];
  await answer(a, meet.id, Approved);
  const guest = {
    ref_type: MeetParticipantType.PlusOne,
    ref_id: a.id,
    external_ref: '{"name":"Guest of A"}',
  };
  expect((await a.post(`/meets/${meet.id}/participants`, { ...guest, status: Approved })).body).toMatchObject(
    {
      status: Approved,
      external_reference: { name: 'Guest of A' },
    },
  );
  await answer(b, meet.id, Approved);
  expect((await answer(c, meet.id, Approved)).status).toBe(Waitlist);

  const { body } = await a.get(`/meets/${meet.id}`);
  const own = body.participants.find((entry: MeetParticipantRecord) => entry.reference_id === a.id);
  await a.put(`/meets/${meet.id}/participants/${own.id}`, { status: Declined });
  expect(await statusesOf(meet.id, a, b, c)).toEqual([Declined, Approved, Approved]);
  const after = (await host.get(`/meets/${meet.id}`)).body.participants;
  expect(
    after.some((entry: MeetParticipantRecord) => entry.reference_type === MeetParticipantType.PlusOne),
  ).toBe(false);
  // Joining the waitlist while a spot is free confirms the player at once.
  const d = server.newPerson('D');
  expect((await answer(d, meet.id, Waitlist)).status).toBe(Approved);
});

test('a guest waits with the player whom a host has put on the waitlist', async () => {
  const ana = server.newPerson('Ana');
  const { id } = await newMeet(host, { num_players: 5 });
  const own = `/meets/${id}/participants/${(await answer(ana, id, Approved)).id}`;
  await host.put(own, { status: Waitlist });
  const guest = await answer(ana, id, Approved, { ref_type: MeetParticipantType.PlusOne });
  expect(guest.status).toBe(Waitlist);
  await host.put(own, { status: Approved });
  const { participants } = (await host.get(`/meets/${id}`)).body;
  expect(participants.find((entry: MeetParticipantRecord) => entry.id === guest.id).status).toBe(Approved);
});

test('notifications about a guest name the guest', async () => {
  const [host, ana] = [server.newPerson('Host'), server.newPerson('Ana')];
  const meet = await newMeet(host, { num_players: 5 });
  const entries = `/meets/${meet.id}/participants`;
  await answer(ana, meet.id, Approved);
  const bring = async (name: string, status: MeetParticipantStatus) => {
    const guest = { ref_type: MeetParticipantType.PlusOne, ref_id: ana.id, external_ref: { name }, status };
    return `${entries}/${(await ana.post(entries, guest)).body.id}`;
  };
  const [ben, unnamed] = [await bring('Ben', Requested), await bring('', Approved)];
  await host.put(ben, { status: Approved });
  await host.put(ben, { status: Waitlist });
  await host.del(unnamed);
  const titles = (who: Client) => new Set(notices.where({ user_id: who.id }).map(({ title }) => title));
  expect(titles(host)).toEqual(
    new Set(['Ana is playing', "Ben (Ana's +1) wants to join", "Ana's +1 is playing"]),
  );
  expect(titles(ana)).toEqual(
    new Set(['Ben is in!', 'Ben is on the waitlist', 'No spot for your guest this time']),
  );
});

test.each([
  ['tennis', {}, 'Pete is on the waitlist'],
  ['golf', { sport_id: 43, slots: [8 * HOUR] }, 'Pete is on hold'],
])(
  'in %s, whoever moves up without their guest reads that the guest still waits',
  async (_, sport, waits) => {
    const [ana, ...players] = people(server, 'Ana', 'Bo', 'Cy', 'Dan', 'Eve');
    const { id } = await newMeet(host, { num_players: 4, start_datetime: clock.now() + 48 * HOUR, ...sport });
    const about = { slot: 'slots' in sport ? sport.slots[0] : null };
    const entries = [];
    for (const player of players) entries.push(await answer(player, id, Approved, about));
    await answer(ana, id, Approved, about);
    const guest = { ref_type: MeetParticipantType.PlusOne, external_ref: { name: 'Pete' } };
    await answer(ana, id, Approved, { ...about, ...guest });
    await players[0]!.put(`/meets/${id}/participants/${entries[0]!.id}`, { status: Declined });
    const titles = notices.where({ user_id: ana.id }).map(({ title }) => title);
    expect(titles).toEqual(expect.arrayContaining(["You're in!", waits]));
  },
);

test('a push about a missing coach or only player also reaches whoever has turned off invitations or blocked them', async () => {
  const [host, coach, ana, bo] = people(server, 'Host', 'Coach', 'Ana', 'Bo');
  const { id } = await newMeet(host);
  const { id: entry } = await answer(coach, id, Spectator);
  await host.put(`/meets/${id}/participants/${entry}`, { is_coach: true });
  for (const player of [ana, bo]) await answer(player, id, Approved);
  for (const who of [host, coach]) {
    const device = { device_id: `${who.id}`, notification_token: `token${who.id}` };
    await who.put(`/users/${who.id}/devices`, device);
    await who.del(`/users/${who.id}/notifications/activities`);
    for (const { id: target_user_id } of [bo, coach])
      await who.post(`/users/${who.id}/relations`, { type: UserRelationsType.Block, target_user_id });
  }
  const before = outbox.count({ kind: 'push' });
  for (const person of [ana, bo, coach]) await answer(person, id, Declined);
  expect(outbox.where({ kind: 'push' }, { offset: before }).map(({ to, title }) => [to, title])).toEqual([
    [host.id, "Bo can't make it"],
    [coach.id, "Bo can't make it"],
    [host.id, "Coach can't make it"],
  ]);
});

test('a host who coaches, and has turned off invitations, is pushed whether the only player comes', async () => {
  const [coach, ana] = people(server, 'Coach', 'Ana');
  const { id, participants } = await newMeet(coach);
  await coach.put(`/meets/${id}/participants/${participants[0]!.id}`, { is_coach: true });
  await coach.put(`/users/${coach.id}/devices`, { device_id: 'phone', notification_token: 'coach' });
  await coach.del(`/users/${coach.id}/notifications/activities`);
  const before = outbox.count({ kind: 'push' });
  for (const status of [Approved, Declined, Approved]) await answer(ana, id, status);
  const pushed = outbox.where({ kind: 'push' }, { offset: before }).map(({ title }) => title);
  expect(pushed).toEqual(['Ana is playing', "Ana can't make it", 'Ana is playing']);
});

test.each([false, true])(
  'hosts read whether somebody waits for the spot of a player who leaves, or has it already (%s)',
  async (auto_approval) => {
    const [host, ana, bo] = people(server, 'Host', 'Ana', 'Bo');
    const { id } = await newMeet(host, { auto_approval, num_players: 1 });
    for (const player of [ana, bo]) {
      await host.post(`/meets/${id}/participants`, { ref_id: player.id, status: Invited });
      await answer(player, id, Approved);
    }
    expect(await statusesOf(id, ana, bo)).toEqual([Approved, Waitlist]);
    await answer(ana, id, Declined);
    const left = notices.where({ user_id: host.id }).find(({ title }) => title === "Ana can't make it");
    expect(left!.body).toContain(auto_approval ? "It's still full." : 'Someone is waiting for a spot.');
  },
);

test.each([
  [Waitlist, true, "You're on the waitlist", "We'll tell you when a spot opens up."],
  [Waitlist, false, "You're on the waitlist", 'The host will let you know.'],
  [Hold, true, "You're on hold", 'The host will let you know.'],
])(
  'whoever is made to wait (%i) hears who gives them a spot (auto approval: %s)',
  async (status, auto, title, text) => {
    const player = server.newPerson('Ana');
    const meet = await newMeet(host, { auto_approval: auto });
    const entry = await answer(player, meet.id, Approved);
    await host.put(`/meets/${meet.id}/participants/${entry.id}`, { status });
    expect(notices.where({ user_id: player.id })).toMatchObject([
      { title, body: expect.stringContaining(text) },
    ]);
  },
);

test('staff put a player into a reserved spot of any meet, and a coach assigns the teams', async () => {
  const meet = await newMeet(host);
  const entries = `/meets/${meet.id}/participants`;
  const staff = server.newPerson('Staff', { permissions: [UserPermissions.AddFromCommunity] });
  const [coach, player] = [server.newPerson('Coach'), server.newPerson('Player')];
  const spot = { ref_type: MeetParticipantType.Reserved, status: Approved };
  const { id } = (await host.post(entries, spot)).body;
  expect((await staff.put(`${entries}/${id}/swap`, { user_id: player.id })).body).toMatchObject({
    reference_id: player.id,
    status: Approved,
  });
  await host.put(`${entries}/${(await answer(coach, meet.id, Approved)).id}`, { is_coach: true });
  await answer(server.newPerson('Undecided'), meet.id, Maybe);
  const teams = async (wish: object) =>
    (await coach.post(`${entries}/assignments`, wish)).body.participants
      .flatMap(({ team_id }: MeetParticipantRecord) => team_id ?? [])
      .toSorted();
  expect(await teams({ type: 'RANDOM', num_teams: 2 })).toEqual(['blue_team', 'red_team']);
  expect(await teams({ type: 'CLEAR' })).toEqual([]);
});

test('a repeated request creates one entry, and does not lose the spot', async () => {
  const meet = await newMeet(host, { num_players: 1 });
  const player = server.newPerson('Twice');
  const id = randomUUID();
  const [first, again] = [
    await answer(player, meet.id, Approved, { id }),
    await answer(player, meet.id, Approved, { id }),
  ];
  expect(again).toEqual(first);
  expect((await answer(player, meet.id, Waitlist)).status).toBe(Approved);
});

test('an invitation that arrives after the player has answered takes away neither a spot nor a request', async () => {
  for (const auto_approval of [true, false]) {
    const meet = await newMeet(host, { num_players: 1, auto_approval });
    const players = [server.newPerson('Ana'), server.newPerson('Bo')];
    for (const player of players) await answer(player, meet.id, Approved);
    const answered = await statusesOf(meet.id, ...players);
    for (const { id: ref_id } of players)
      await host.post(`/meets/${meet.id}/participants`, { ref_id, status: Invited });
    expect(await statusesOf(meet.id, ...players)).toEqual(answered);
  }
});

test('without auto-approval, joining is a request unless the player was invited', async () => {
  const meet = await newMeet(host, { auto_approval: false });
  const [asking, invited] = [server.newPerson('Asking'), server.newPerson('Invited')];
  expect((await answer(asking, meet.id, Approved)).status).toBe(Requested);
  await host.post(`/meets/${meet.id}/participants`, { ref_type: 1, ref_id: invited.id, status: Invited });
  expect((await answer(invited, meet.id, Approved)).status).toBe(Approved);
  expect(notices.where({ user_id: invited.id }).map(({ title }) => title)).toEqual([
    'Hanh invited you to play',
  ]);

  const womens = await newMeet(host, { gender: 'F' });
  const [man, woman] = [server.newPerson('Man', { gender: 'M' }), server.newPerson('Woman', { gender: 'F' })];
  expect((await answer(man, womens.id, Approved)).status).toBe(Requested);
  expect((await answer(woman, womens.id, Approved)).status).toBe(Approved);

  const seniors = await newMeet(host, { age_group: 'S' });
  await answer(man, seniors.id, Approved);
  const guest = { ref_type: MeetParticipantType.PlusOne, ref_id: man.id, external_ref: { age: 'A' } };
  const { body } = await man.post(`/meets/${seniors.id}/participants`, { ...guest, status: Approved });
  expect(body.status).toBe(Requested);
});

test('whoever no longer coaches or hosts joins without asking', async () => {
  const person = server.newPerson('Ana');
  const { id } = await newMeet(host);
  const own = `/meets/${id}/participants/${(await answer(person, id, Spectator)).id}`;
  for (const role of ['is_coach', 'is_host']) {
    for (const value of [true, false]) expect((await host.put(own, { [role]: value })).status).toBe(200);
    expect((await answer(person, id, Approved)).status).toBe(Approved);
    await answer(person, id, Spectator);
  }
});

test('open requests are answered once a meet lets people in, except of those removed or blocked', async () => {
  const [first, second, removed, blocked] = people(server, 'First', 'Second', 'Removed', 'Blocked');
  const { id } = await newMeet(host, { num_players: 1, auto_approval: false });
  const entry = await answer(removed, id, Approved);
  await host.put(`/meets/${id}/participants/${entry.id}`, { status: Approved });
  await host.put(`/meets/${id}/participants/${entry.id}`, { status: Spectator });
  for (const person of [removed, blocked, first, second]) {
    await answer(person, id, Approved);
    clock.set(clock.nowMs() + 1000);
  }
  const block = { type: UserRelationsType.Block, target_user_id: blocked.id };
  await host.post(`/users/${host.id}/relations`, block);
  await host.put(`/meets/${id}`, { auto_approval: true });
  const found = await statusesOf(id, first, second, removed, blocked);
  expect(found).toEqual([Approved, Waitlist, Requested, Requested]);
  await host.del(`/users/${host.id}/relations`, block);
});

test('once a meet lets people in, its free spots go to the waitlist before the open requests', async () => {
  const [waits, asks] = people(server, 'Waits', 'Asks');
  const { id } = await newMeet(host, { num_players: 1, auto_approval: false });
  const entry = await answer(waits, id, Approved);
  await host.put(`/meets/${id}/participants/${entry.id}`, { status: Waitlist });
  await answer(asks, id, Approved);
  await host.put(`/meets/${id}`, { auto_approval: true });
  expect(await statusesOf(id, waits, asks)).toEqual([Approved, Waitlist]);
});

test('a strict level gate refuses a player, even after a maybe', async () => {
  const meet = await newMeet(host, {
    min_sport_level_value: 5,
    sport_level_basis: 1,
    sport_level_gate_type: 3,
  });
  const player = server.newPerson('Level three');
  expect((await answer(player, meet.id, Maybe)).status).toBe(Maybe);
  expect(await answer(player, meet.id, Approved)).toMatchObject({ error_code: 'not_authorized' });
  expect(await statusesOf(meet.id, player)).toEqual([Maybe]);
});

test('players change only their own RSVP and take no roles; a host changes anyone, even over capacity', async () => {
  const meet = await newMeet(host, { num_players: 1, cancellation_threshold: 48 * HOUR });
  const [a, b] = [server.newPerson('A'), server.newPerson('B')];
  const own = await answer(a, meet.id, Approved, { is_host: true, tags: ['paid'] });
  expect(own).toMatchObject({ is_host: false, tags: [] });
  const path = `/meets/${meet.id}/participants/${own.id}`;
  expect((await b.put(path, { status: Declined })).status).toBe(403);
  expect((await b.post(`/meets/${meet.id}/participants`, { ref_type: 1, ref_id: a.id })).status).toBe(403);
  // Too close to the start to leave without the host.
  expect((await a.put(path, { status: Declined })).status).toBe(409);
  expect((await a.del(path)).status).toBe(409);

  const second = await answer(b, meet.id, Approved);
  await host.put(`/meets/${meet.id}/participants/${second.id}`, {
    status: Approved,
    is_payment_collector: true,
  });
  expect(await statusesOf(meet.id, a, b)).toEqual([Approved, Approved]);
  expect((await b.put(path, { status: Declined, tags: ['paid', 'unpaid'] })).body).toMatchObject({
    status: Approved,
    tags: ['unpaid'],
  });
  // A player whom a host waitlists is not promoted straight back.
  await host.put(path, { status: Waitlist });
  await host.del(`/meets/${meet.id}/participants/${second.id}`);
  expect(await statusesOf(meet.id, a, b)).toEqual([Approved, null]);
});

test("a host can neither change an entry's user nor add a blocked user", async () => {
  const meet = await newMeet(host);
  const [player, apart] = [server.newPerson('In'), server.newPerson('Apart')];
  const { id } = await answer(player, meet.id, Approved);
  await apart.post(`/users/${apart.id}/relations`, { type: -1, target_user_id: host.id });
  const path = `/meets/${meet.id}`;
  expect((await host.put(`${path}/participants/${id}`, { ref_id: apart.id, status: Approved })).body).toEqual(
    expect.objectContaining({ reference_id: player.id }),
  );
  const people = [
    { reference_id: apart.id, status: Approved },
    { id, reference_id: apart.id },
  ];
  await host.put(path, { participants: people });
  expect(await statusesOf(meet.id, player, apart)).toEqual([Approved, null]);
  expect((await host.put(path, { participants: [{ reference_id: 999_999 }] })).status).toBe(400);
  // Not even as a spectator.
  for (const status of [Approved, Maybe, Spectator])
    expect(await answer(apart, meet.id, status)).toMatchObject({ error_code: 'not_authorized' });
});

test.each(['is_host', 'is_coach', 'is_referee'])(
  'whoever declines gives up the rights of %s',
  async (role) => {
    const meet = await newMeet(host);
    const helper = server.newPerson('Helper');
    const path = `/meets/${meet.id}/participants/${(await answer(helper, meet.id, Approved)).id}`;
    const saveMatches = async () =>
      (await helper.put(`/meets/${meet.id}/matches/generate`, { matches: [{ scores: [{}] }] })).status;
    await host.put(path, { [role]: true });
    expect(await saveMatches()).toBe(200);
    expect((await helper.put(path, { jersey: '7' })).body).toMatchObject({ jersey: '7', [role]: true });
    expect((await helper.put(path, { status: Declined })).body).toMatchObject({ [role]: false });
    expect(await saveMatches()).toBe(403);
  },
);

test('nobody erases a no-show or a lost match by leaving after the meet', async () => {
  const [loser, winner] = [server.newPerson('Loser'), server.newPerson('Winner')];
  const meet = await newMeet(host);
  const entries = [await answer(loser, meet.id, Approved), await answer(winner, meet.id, Approved)];
  const [team_1, team_2] = entries.map(({ id }) => ({
    context_type: CompetitionTeamContextType.MeetCustom,
    members: [{ meet_participant_id: id }],
  }));
  const scores = [{ team1_score: 1, team2_score: 6 }];
  const match = { team_1, team_2, scores, status: CompetitionMatchStatus.Completed };
  await host.put(`/meets/${meet.id}/matches/generate`, { matches: [match] });
  const before = clock.nowMs();
  clock.set((meet.end_datetime + 1) * 1000);
  const path = `/meets/${meet.id}/participants/${entries[0]!.id}`;
  const attempts = [await loser.put(path, { status: Declined }), await loser.del(path)];
  clock.set(before);
  expect(attempts.map(({ body }) => body.error_code)).toEqual(['meet_over', 'meet_over']);
  expect((await winner.get(`/statistics/match-history?user_id=${loser.id}`)).body).toHaveLength(1);
});

test('a meet keeps at least one host', async () => {
  const meet = await newMeet(host);
  const path = `/meets/${meet.id}/participants/${meet.participants[0]!.id}`;
  expect((await host.put(path, { status: Spectator, is_host: false })).status).toBe(409);
  expect((await host.del(path)).status).toBe(409);
});

test('a tee time takes four, and only golfers waiting for it are promoted', async () => {
  const slots = [8 * HOUR, 8.25 * HOUR];
  const golf = { sport_id: 43, slots, start_datetime: clock.now() + 48 * HOUR, num_players: 1 };
  const meet = await newMeet(host, golf);
  expect([meet.num_players, meet.end_datetime]).toEqual([8, meet.start_datetime + 4.75 * HOUR]);
  const golfers = Array.from({ length: 6 }, (_, n) => server.newPerson(`Golfer ${n}`));
  const [first, , , , held] = golfers as [Client, Client, Client, Client, Client];
  for (const golfer of golfers)
    await answer(golfer, meet.id, Approved, { slot: golfer === golfers[5] ? slots[1] : slots[0] });
  expect(await statusesOf(meet.id, ...golfers)).toEqual([1, 1, 1, 1, MeetParticipantStatus.Hold, 1]);
  const own = (await host.get(`/meets/${meet.id}`)).body.participants;
  const entryOf = (golfer: Client) =>
    own.find((entry: MeetParticipantRecord) => entry.reference_id === golfer.id);
  await golfers[5]!.del(`/meets/${meet.id}/participants/${entryOf(golfers[5]!).id}`);
  expect(await statusesOf(meet.id, held)).toEqual([MeetParticipantStatus.Hold]);
  const gone = await first.put(`/meets/${meet.id}/participants/${entryOf(first).id}`, { status: Declined });
  expect(gone.body.slot).toBeNull();
  expect(await statusesOf(meet.id, held)).toEqual([Approved]);
});

test('nobody is told that they are in once the meet is over', async () => {
  const meet = await newMeet(host, {});
  const before = clock.nowMs();
  const told: string[][] = [];
  for (const time of [before, (meet.end_datetime + HOUR) * 1000]) {
    const player = server.newPerson('Drop-in');
    const { id } = await answer(player, meet.id, Requested);
    clock.set(time);
    const reply = await host.put(`/meets/${meet.id}/participants/${id}`, { status: Approved });
    expect(reply.body.status).toBe(Approved);
    told.push(notices.where({ user_id: player.id }).map(({ title }) => title));
    clock.set(before);
  }
  expect(told).toEqual([["You're in!"], []]);
});
