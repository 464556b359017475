import {
  ChannelType,
  ChannelUserRole,
  CompetitionDrawFormatType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus as Status,
  CompetitionStatus,
  CompetitionTeamIsPaid,
  CompetitionTeamStatus,
  GroupUserStatus,
  MeetFeeType,
  MeetParticipantStatus,
  MeetStatus,
  ScheduleStatus,
  UserPermissions,
  UserRelationsType,
  UserStatus,
} from '../contract/index.ts';
import { load, newCompetition, type Whole } from './competitions/testing.ts';
import { openSession } from './core/auth/sessions.ts';
import { clock } from './core/clock.ts';
import { notices } from './core/live/notify.ts';
import { answer, newMeet } from './meets/testing.ts';
import { newClub, startServer, type Client } from './testing.ts';

const { Approved, Declined, Spectator, Waitlist } = MeetParticipantStatus;
const roundRobin = { draw_format: CompetitionDrawFormatType.SingleRoundRobin };

let server: Awaited<ReturnType<typeof startServer>>;
let staff: Client;
let ana: Client;
let bo: Client;
let cy: Client;
beforeAll(async () => {
  server = await startServer();
  staff = server.newPerson('Sofia', { permissions: [UserPermissions.ManageUsers] });
});
beforeEach(() => {
  [ana, bo, cy] = [server.newPerson('Ana'), server.newPerson('Bo'), server.newPerson('Cy')];
});
afterAll(() => server.close());

const setStatus = (who: Client, status: UserStatus) => staff.put(`/users/${who.id}/status`, { status });
const ways: [string, (who: Client) => Promise<unknown>][] = [
  ['deletes their account', (who) => who.del(`/users/${who.id}`)],
  ['is banned', (who) => setStatus(who, UserStatus.Blocked)],
];
const entryOf = ({ participants }: Whole, who: Client) =>
  participants.find(({ reference_id }) => reference_id === who.id)!;
const titlesFor = ({ id }: Client) => notices.where({ user_id: id }).map(({ title }) => title);

const weekly = (context_id: number, host: Client) => ({
  id: crypto.randomUUID(),
  context: 'group',
  context_id,
  frequency_unit: 2,
  start_time: 18 * 3600,
  publish_lead_time: 14 * 86400,
  duration: 7200,
  participants: [{ reference_type: 1, reference_id: host.id, status: Approved, is_host: true, tags: '' }],
});

describe.each(ways)('when somebody %s', (_, close) => {
  test('their spots in coming meets go to the waitlist, and past meets keep them', async () => {
    const { id } = await newMeet(bo, { num_players: 1 });
    const soon = await newMeet(bo, { start_datetime: clock.now() + 60, duration: 60 });
    await answer(ana, soon.id, Approved);
    await answer(ana, id, Approved);
    expect((await answer(cy, id, Approved)).status).toBe(Waitlist);
    await server.anybody.put('/dev/clock', { by: 3600 });
    await close(ana);
    const statusIn = async (meetId: number, who: Client) =>
      (await bo.get(`/meets/${meetId}`)).body.participants.find(
        (entry: { reference_id: number }) => entry.reference_id === who.id,
      ).status;
    expect([await statusIn(id, ana), await statusIn(id, cy)]).toEqual([Declined, Approved]);
    expect(await statusIn(soon.id, ana)).toBe(Approved);
    expect(titlesFor(cy)).toContain("You're in!");
    expect(titlesFor(bo)).toContain("Ana can't make it");
  });

  test('their coming meets go on with another host, or are canceled', async () => {
    const [alone, shared] = [await newMeet(ana, { fee_type: MeetFeeType.PerPax }), await newMeet(ana)];
    await answer(bo, alone.id, Approved);
    const { id } = await answer(bo, shared.id, Approved);
    await ana.put(`/meets/${shared.id}/participants/${id}`, { is_host: true });
    const bankDetails = `/payments/methods?reference_type=1&reference_id=${ana.id}`;
    expect((await bo.get(bankDetails)).status).toBe(200);
    await close(ana);
    const statusOf = async (meet: { id: number }) => (await bo.get(`/meets/${meet.id}`)).body.status;
    expect([await statusOf(alone), await statusOf(shared)]).toEqual([
      MeetStatus.Cancelled,
      MeetStatus.Active,
    ]);
    expect(titlesFor(bo)).toContain(`${alone.name} was canceled`);
    expect((await bo.get(bankDetails)).status).toBe(403);
  });

  test('nobody is offered them, nor can add them to a competition', async () => {
    const { id } = await newClub(bo, [ana]);
    const played = await newMeet(bo, { start_datetime: clock.now() + 60, duration: 60 });
    await answer(ana, played.id, Approved);
    await bo.post(`/users/${bo.id}/relations`, {
      type: UserRelationsType.Favorite,
      target_user_id: ana.id,
    });
    const references = [{ reference_id: id, sub_reference: '' }];
    const cup = await newCompetition(bo, roundRobin, { references });
    await server.anybody.put('/dev/clock', { by: 3600 });
    const offered = async () => [
      (await bo.get(`/users/${bo.id}/relations`)).body.length,
      (await bo.get('/players/recent-activity')).body[0].players.length,
    ];
    expect(await offered()).toEqual([1, 1]);
    await close(ana);
    expect(await offered()).toEqual([0, 0]);
    const entry = { user_id: ana.id, team_member_status: Status.Approved };
    expect((await bo.put(`/competitions/${cup.id}/participants/resolve`, entry)).status).toBe(400);
    expect((await load(bo, cup.id)).participants.map(({ reference_id }) => reference_id)).toEqual([bo.id]);
  });

  test('whoever planned to come to several of their meets gets one notification', async () => {
    for (let day = 1; day <= 3; day++) {
      const { id } = await newMeet(ana, { name: `Day ${day}`, start_datetime: clock.now() + day * 86400 });
      await answer(bo, id, Approved);
    }
    await close(ana);
    expect(titlesFor(bo)).toEqual(['Day 1 and 2 more meets were canceled']);
  });

  test('their club and its weekly meets go to the next member who is not muted, and they stay a member', async () => {
    const di = server.newPerson('Di');
    const club = await newClub(ana, [bo, di]);
    await server.anybody.put('/dev/clock', { by: 60 });
    await cy.put(`/groups/${club.id}/users/${cy.id}`, { status: GroupUserStatus.Member });
    await setStatus(bo, UserStatus.Blocked);
    await ana.put(`/groups/${club.id}/users/${di.id}`, { is_mute: true });
    const schedule = { ...weekly(club.id, ana), auto_approval: true };
    const { id, meet_ids } = (await ana.post('/schedules', schedule)).body;
    await answer(cy, meet_ids[1], Approved);
    await close(ana);
    const members = (await cy.get(`/groups/${club.id}/users`)).body.group_users;
    expect(members).toEqual(
      expect.arrayContaining([
        expect.objectContaining({ user_id: cy.id, status: GroupUserStatus.Admin }),
        expect.objectContaining({ user_id: ana.id, status: GroupUserStatus.Member }),
      ]),
    );
    const { schedules } = (await cy.post('/schedules/post_workaround', { ids: [id] })).body;
    expect(schedules[0].participants).toMatchObject([{ reference_id: cy.id, is_host: true }]);
    const meet = (await cy.get(`/meets/${meet_ids[0]}`)).body;
    expect(meet.status).toBe(MeetStatus.Active);
    expect(meet.participants).toMatchObject([
      { reference_id: ana.id, status: Declined, is_host: false },
      { reference_id: cy.id, status: Spectator, is_host: true },
    ]);
    expect((await cy.get(`/meets/${meet_ids[1]}`)).body.participants).toMatchObject([
      { reference_id: ana.id, is_host: false },
      { reference_id: cy.id, status: Approved, is_host: true },
    ]);
  });

  test('their competitions and teams go to whoever is next, and a team of one forfeits', async () => {
    const cup = await newCompetition(ana, roundRobin, { participant_max_size: 2 });
    const path = `/competitions/${cup.id}`;
    const di = server.newPerson('Di');
    const newTeam = async (captain: Client) => {
      const team = { name: `${captain.id}`, members: [] };
      const { id } = (await captain.post(`${path}/teams`, team)).body;
      await ana.put(`${path}/teams/${id}`, { status: CompetitionTeamStatus.Confirmed });
      return id as string;
    };
    // Signed up first, but won't come.
    const eli = server.newPerson('Eli');
    await eli.post(`${path}/participants`, { role: CompetitionParticipantRole.Player });
    const { id: elisEntry } = entryOf(await load(ana, cup.id), eli);
    await eli.put(`${path}/participants/${elisEntry}`, { status: Status.Declined });
    const [pair, single] = [await newTeam(bo), await newTeam(di)];
    await cy.post(`${path}/teams/${pair}/members`, { members: [{ player_id: cy.id, status: Approved }] });
    const asking = entryOf(await load(ana, cup.id), cy).id;
    await bo.put(`${path}/teams/${pair}/members/${asking}`, { status: Approved });
    expect((await ana.put(`${path}/status`, { status: CompetitionStatus.Started })).status).toBe(204);
    await close(ana);
    let now = await load(bo, cup.id);
    expect(entryOf(now, bo).is_admin).toBe(true);
    expect(entryOf(now, ana)).toMatchObject({ status: Status.Declined, is_admin: false });
    expect(titlesFor(bo)).toContain(`You now run ${cup.name}`);

    await close(di);
    await close(bo);
    now = await load(cy, cup.id);
    expect(now.team_members).toMatchObject([
      { team_id: single, competition_participant_id: entryOf(now, di).id },
      { team_id: pair, competition_participant_id: entryOf(now, cy).id, is_captain: true },
    ]);
    expect(now.teams.find(({ id }) => id === single)!.status).toBe(CompetitionTeamStatus.Forfeit);
    expect(entryOf(now, cy).is_admin).toBe(true);
  });

  test('a competition goes on with its other admin, without their team, and keeps its results if it is over', async () => {
    const cups = [await newCompetition(ana, roundRobin), await newCompetition(ana, roundRobin)] as const;
    for (const { id } of cups) {
      const path = `/competitions/${id}`;
      for (const who of [ana, cy]) {
        const members = [{ player_id: who.id, status: Approved }];
        const team = (await who.post(`${path}/teams`, { name: `${who.id}`, members })).body;
        await ana.put(`${path}/teams/${team.id}`, { status: CompetitionTeamStatus.Confirmed });
      }
      await bo.post(`${path}/participants`, { role: CompetitionParticipantRole.Spectator });
      const entry = entryOf(await load(ana, id), bo);
      await ana.put(`${path}/participants/${entry.id}`, { status: Approved, is_admin: true });
    }
    const [open, over] = cups;
    for (const status of [CompetitionStatus.Started, CompetitionStatus.Ended])
      await ana.put(`/competitions/${over.id}/status`, { status });
    await close(ana);
    const teamsIn = async ({ id }: Whole) => (await load(cy, id)).teams.map(({ status }) => status);
    expect([await teamsIn(open), await teamsIn(over)]).toEqual([
      [CompetitionTeamStatus.Confirmed],
      [CompetitionTeamStatus.Confirmed, CompetitionTeamStatus.Confirmed],
    ]);
    const isRunByCy = async () => entryOf(await load(cy, open.id), cy).is_admin;
    expect(await isRunByCy()).toBe(false);
    await close(bo);
    expect(await isRunByCy()).toBe(true);
  });

  test('organizers see whom to pay back', async () => {
    const cup = await newCompetition(ana, roundRobin);
    const team = (await bo.post(`/competitions/${cup.id}/teams`, { name: 'Bo', members: [] })).body;
    await ana.put(`/competitions/${cup.id}/teams/${team.id}`, { is_paid: CompetitionTeamIsPaid.Paid });
    await close(bo);
    const now = await load(ana, cup.id);
    expect([now.teams, entryOf(now, bo)]).toMatchObject([[], { is_paid: true }]);
  });

  test('whoever has blocked them takes over without reading their name', async () => {
    const club = await newClub(ana, [bo]);
    await ana.post('/schedules', { ...weekly(club.id, ana), name: 'Club night' });
    const cup = await newCompetition(ana, roundRobin);
    await bo.post(`/competitions/${cup.id}/teams`, { name: 'Pair', members: [] });
    await bo.post(`/users/${bo.id}/relations`, { type: UserRelationsType.Block, target_user_id: ana.id });
    for (const { id } of notices.where({ user_id: bo.id })) notices.remove(id);
    await close(ana);
    expect(titlesFor(bo)).toEqual(
      expect.arrayContaining([
        `You now run ${club.name}`,
        `You now run ${cup.name}`,
        "You're hosting Club night",
      ]),
    );
    for (const { title, body } of notices.where({ user_id: bo.id }))
      expect(title + body).not.toContain('Ana');
  });

  test('what nobody else can run is canceled or pauses', async () => {
    const [cup, club] = [await newCompetition(ana, roundRobin), await newClub(ana)];
    const { id } = (await ana.post('/schedules', weekly(club.id, ana))).body;
    await close(ana);
    expect((await load(bo, cup.id)).status).toBe(CompetitionStatus.Cancelled);
    await setStatus(ana, UserStatus.Active);
    const again = server.clientWith({ ...ana, token: openSession(ana.id, 'test') });
    const { schedules } = (await again.post('/schedules/post_workaround', { ids: [id] })).body;
    expect(schedules).toMatchObject([
      { status: ScheduleStatus.Suspended, participants: [{ is_host: true }] },
    ]);
  });

  test('their group chat goes to the next member', async () => {
    const users = [bo, cy].map(({ id }) => ({ user_id: id }));
    const { id } = (await ana.post('/channels', { id: crypto.randomUUID(), type: ChannelType.None, users }))
      .body;
    await close(ana);
    expect((await cy.get(`/channels/${id}/users`)).body.users).toMatchObject([
      { user_id: ana.id, role: ChannelUserRole.Regular },
      { user_id: bo.id, role: ChannelUserRole.Admin },
      { user_id: cy.id, role: ChannelUserRole.Regular },
    ]);
  });
});
