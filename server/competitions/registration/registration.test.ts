import { randomUUID } from 'node:crypto';
import {
  AwardRecipientType,
  CompetitionDrawFormatType,
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
  CompetitionParticipantType,
  CompetitionPrivacy,
  CompetitionStatus,
  CompetitionTeamIsPaid,
  CompetitionTeamStatus as TeamStatus,
  UserPermissions,
  type CompetitionParticipantRecord,
  type SavedCompetitionTeamRecord,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { jobs } from '../../core/jobs.ts';
import { notices } from '../../core/live/notify.ts';
import { playedOf } from '../../players/index.ts';
import { startServer, type Client } from '../../testing.ts';
import { peopleIn } from '../people.ts';
import { competitions, participants, type Competition, type Participant } from '../stored.ts';
import { load, newCompetition, type Whole } from '../testing.ts';

const { Approved, Declined, Invited, Requested } = Status;
const roundRobin = { draw_format: CompetitionDrawFormatType.SingleRoundRobin };
const USER = 1;
const RESERVED = 2;

let server: Awaited<ReturnType<typeof startServer>>;
let admin: Client;
let people: Client[];
beforeAll(async () => {
  server = await startServer();
  admin = server.newPerson('Marcus');
  people = Array.from({ length: 8 }, (_, n) => server.newPerson(`Player ${n}`));
});
afterAll(() => server.close());

const enter = async (who: Client, { id }: Whole, wish: object): Promise<CompetitionParticipantRecord> =>
  (
    await who.post(`/competitions/${id}/participants`, {
      reference_type: USER,
      reference_id: who.id,
      status: Approved,
      role: Role.Player,
      ...wish,
    })
  ).body;

const team = async (who: Client, { id }: Whole, name: string): Promise<SavedCompetitionTeamRecord> =>
  (await who.post(`/competitions/${id}/teams`, { name, members: [] })).body;

const entryOf = (competition: Whole, who: Client) =>
  competition.participants.find(({ reference_id }) => reference_id === who.id)!;

test('drafts are visible only to their admins, and need a format before they open', async () => {
  const { body: draft } = await admin.post('/competitions', {
    name: 'Quiet cup',
    community_id: 1,
    sport_id: 2,
    start_datetime: clock.now() + 90_000,
    status: 3,
    lock_registration: true,
  });
  expect(draft).toMatchObject({ status: 1, lock_registration: false, draw_format: null, num_groups: 2 });
  expect(draft.participants).toMatchObject([{ reference_id: admin.id, is_admin: true, status: Approved }]);
  const path = `/competitions/${draft.id}`;
  expect((await people[0]!.get(path)).status).toBe(403);
  expect((await people[0]!.get(`${path}?access_token=${draft.access_token}`)).status).toBe(200);
  const names = async (who: Client) =>
    (await who.get('/competitions?community_id=1')).body.map(({ name }: Whole) => name);
  expect(await names(admin)).toContain('Quiet cup');
  expect(await names(people[0]!)).not.toContain('Quiet cup');
  const open = () => admin.put(`/competitions/${draft.id}/status`, { status: 2 });
  expect((await open()).status).toBe(409);
  await admin.put(`/competitions/${draft.id}/matches/format`, roundRobin);
  expect((await open()).status).toBe(204);
  expect(await names(people[0]!)).toContain('Quiet cup');
  expect((await people[0]!.put(`/competitions/${draft.id}/status`, { status: 3 })).status).toBe(403);
});

test("a team's creator is captain, others are invited or request to join, and a full team refuses them", async () => {
  const competition = await newCompetition(admin, roundRobin, { participant_max_size: 3 });
  const [captain, friend, stranger, late] = people as [Client, Client, Client, Client];
  const reds = await team(captain, competition, 'Reds');
  expect(reds).toMatchObject({ status: TeamStatus.Pending, team_members: [{ is_captain: true }] });
  const members = `/competitions/${competition.id}/teams/${reds.id}/members`;
  const add = (by: Client, who: Client, status: Status) =>
    by.post(members, { members: [{ player_id: who.id, status }] });
  const statusOf = async (who: Client) => {
    const now = await load(admin, competition.id);
    const member = now.team_members.find((each) => each.competition_participant_id === entryOf(now, who)?.id);
    return [entryOf(now, who)?.status, member?.status];
  };

  await add(captain, friend, Approved);
  expect(await statusOf(friend)).toEqual([Invited, Invited]);
  await friend.put(`${members}/${entryOf(await load(admin, competition.id), friend).id}`, {
    status: Approved,
  });
  expect(await statusOf(friend)).toEqual([Approved, Approved]);

  await add(stranger, stranger, Approved);
  expect(await statusOf(stranger)).toEqual([Requested, Requested]);
  const chat = `/channels/by-competition/${competition.id}/teams/${reds.id}`;
  expect([(await friend.get(chat)).status, (await stranger.get(chat)).status]).toEqual([200, 403]);
  const asking = entryOf(await load(admin, competition.id), stranger);
  expect((await friend.put(`${members}/${asking.id}`, { status: Approved })).status).toBe(403);
  await captain.put(`${members}/${asking.id}`, { status: Approved });
  expect(await statusOf(stranger)).toEqual([Approved, Approved]);

  await add(late, late, Requested);
  const waiting = entryOf(await load(admin, competition.id), late);
  expect((await captain.put(`${members}/${waiting.id}`, { status: Approved })).body.error_code).toBe(
    'team_full',
  );
  expect((await late.del(`${members}/${waiting.id}`)).status).toBe(204);
  expect(await statusOf(late)).toEqual([undefined, undefined]);

  // The captain leaves and becomes a spectator. The member who joined first takes over.
  await captain.del(`${members}/${entryOf(await load(admin, competition.id), captain).id}`);
  const after = await load(admin, competition.id);
  expect(entryOf(after, captain)).toMatchObject({ role: Role.Spectator, status: Approved });
  expect(after.team_members.filter((each) => each.is_captain)).toMatchObject([
    { competition_participant_id: entryOf(after, friend).id },
  ]);
});

test('locking registration refuses everyone except invited users', async () => {
  const competition = await newCompetition(admin, roundRobin);
  const [one, guest] = people as [Client, Client];
  const path = `/competitions/${competition.id}`;
  await admin.post(`${path}/participants`, {
    reference_type: USER,
    reference_id: guest.id,
    status: Approved,
  });
  await admin.put(`${path}/lock_registration`, { lock_registration: true });
  expect(await enter(one, competition, { role: Role.FreeAgent })).toEqual({
    error_code: 'registration_closed',
  });
  expect(await enter(one, competition, { role: Role.Spectator })).toMatchObject({ status: Requested });
  const invited = entryOf(await load(guest, competition.id), guest);
  expect(invited.status).toBe(Invited);
  const answer = await guest.put(`${path}/participants/${invited.id}`, { status: Approved, is_admin: true });
  expect(answer.body).toMatchObject({ status: Approved, role: Role.Player, is_admin: false });
});

test('an invited singles player can enter while registration is locked', async () => {
  const singles = { participant_type: CompetitionParticipantType.SinglePlayer };
  const competition = await newCompetition(admin, roundRobin, singles);
  const [guest] = people as [Client];
  const path = `/competitions/${competition.id}`;
  await admin.post(`${path}/participants`, { reference_type: USER, reference_id: guest.id });
  await admin.put(`${path}/lock_registration`, { lock_registration: true });
  const { id } = await enter(guest, competition, {});
  const members = [{ competitionParticipantId: id, status: Approved }];
  expect(await guest.post(`${path}/teams`, { name: 'Player 0', members })).toMatchObject({
    status: 200,
    body: { team_members: [{ status: Approved }] },
  });
});

test('invitations to a team stay valid after the start, but only organisers send new ones', async () => {
  const competition = await newCompetition(admin, roundRobin, { participant_max_size: 4 });
  const [captain, rival, friend, substitute] = people as [Client, Client, Client, Client];
  const path = `/competitions/${competition.id}`;
  const reds = await team(captain, competition, 'Reds');
  const blues = await team(rival, competition, 'Blues');
  for (const { id } of [reds, blues])
    await admin.put(`${path}/teams/${id}`, { status: TeamStatus.Confirmed });
  const members = `${path}/teams/${reds.id}/members`;
  const invite = (by: Client, who: Client) =>
    by.post(members, { members: [{ player_id: who.id, status: Approved }] });
  await invite(captain, friend);
  await admin.put(`${path}/status`, { status: CompetitionStatus.Started });
  await invite(admin, substitute);

  const accept = async (who: Client) => {
    const { id } = entryOf(await load(admin, competition.id), who);
    return (await who.put(`${members}/${id}`, { status: Approved })).status;
  };
  expect(await accept(friend)).toBe(204);
  await enter(substitute, competition, { role: Role.FreeAgent });
  expect(await accept(substitute)).toBe(204);
  // The invitation is used up.
  await substitute.del(`${members}/${entryOf(await load(admin, competition.id), substitute).id}`);
  expect((await substitute.post(`${path}/teams`, { name: 'Late' })).status).toBe(409);
  expect((await invite(captain, people[4]!)).status).toBe(409);
});

test('after the start of a knockout, only teams in the draw can still be joined', async () => {
  const knockout = { draw_format: CompetitionDrawFormatType.SingleElimination };
  const competition = await newCompetition(admin, knockout, { participant_max_size: 2 });
  const [first, second, third, forFirst, forThird] = people as [Client, Client, Client, Client, Client];
  const path = `/competitions/${competition.id}`;
  const invite = async (captain: Client, guest: Client, status: TeamStatus) => {
    const { id } = await team(captain, competition, 'Reds');
    await admin.put(`${path}/teams/${id}`, { status });
    await admin.post(`${path}/teams/${id}/members`, { members: [{ player_id: guest.id, status: Invited }] });
    const { id: entry } = entryOf(await load(admin, competition.id), guest);
    return () => guest.put(`${path}/teams/${id}/members/${entry}`, { status: Approved });
  };
  const joinsFirst = await invite(first, forFirst, TeamStatus.Confirmed);
  const joinsThird = await invite(third, forThird, TeamStatus.Pending);
  await admin.put(`${path}/teams/${(await team(second, competition, 'Blues')).id}`, {
    status: TeamStatus.Confirmed,
  });
  await admin.put(`${path}/status`, { status: CompetitionStatus.Started });
  expect(await joinsFirst()).toMatchObject({ status: 204 });
  expect(await joinsThird()).toMatchObject({ status: 409, body: { error_code: 'registration_closed' } });
});

test('a player marked as not eligible keeps the mark when they leave and join again', async () => {
  const competition = await newCompetition(admin, roundRobin);
  const [player] = people as [Client];
  const path = `/competitions/${competition.id}`;
  const first = await enter(player, competition, { role: Role.FreeAgent });
  await admin.put(`${path}/participants/${first.id}`, { is_eligible: false });
  const createTeam = async () => (await player.post(`${path}/teams`, { name: 'Own' })).body.error_code;
  expect(await createTeam()).toBe('not_eligible');

  await player.del(`${path}/participants/${first.id}`);
  expect(await createTeam()).toBe('not_eligible');
  const again = await enter(player, competition, { role: Role.FreeAgent });
  expect(again.is_eligible).toBe(false);
  await admin.put(`${path}/participants/${again.id}`, { is_eligible: true });
  expect(await createTeam()).toBeUndefined();
});

test('a free agent who wants to watch needs approval, like any other spectator', async () => {
  const competition = await newCompetition(admin, roundRobin);
  await enter(people[0]!, competition, { role: Role.FreeAgent });
  const watching = await enter(people[0]!, competition, { role: Role.Spectator });
  expect(watching).toMatchObject({ role: Role.Spectator, status: Requested });
});

test('requests and invitations end when somebody is moved, but not when a player becomes a free agent', async () => {
  const competition = await newCompetition(admin, roundRobin);
  const [captain, player] = people as [Client, Client];
  const path = `/competitions/${competition.id}`;
  const reds = await team(captain, competition, 'Reds');
  const ask = () => player.post(`${path}/teams/${reds.id}/members`, { members: [{ player_id: player.id }] });
  const own = async () => entryOf(await load(admin, competition.id), player);
  const isWaiting = async () => {
    const { team_members } = await load(admin, competition.id);
    const { id } = await own();
    return team_members.some((member) => member.competition_participant_id === id);
  };
  const move = async (change: object) =>
    admin.put(`${path}/participants/${(await own()).id}`, { status: Approved, ...change });

  await ask();
  await enter(player, competition, { role: Role.FreeAgent });
  await move({ is_paid: true });
  expect(await isWaiting()).toBe(true);
  await move({ role: Role.Spectator });
  expect(await isWaiting()).toBe(false);
  await ask();
  await move({ role: Role.FreeAgent });
  expect(await isWaiting()).toBe(false);
  await ask();
  await enter(player, competition, { role: Role.Spectator });
  expect(await isWaiting()).toBe(false);
});

test('the deadline locks registration, until an admin unlocks it or extends the deadline', async () => {
  const cup = await newCompetition(admin, roundRobin);
  const path = `/competitions/${cup.id}`;
  const at = async (time: number) => {
    clock.set(time * 1000);
    jobs.runDue();
    return (await load(admin, cup.id)).lock_registration;
  };
  const enters = async (who: Client) => (await enter(who, cup, {})).status;
  const { registration_deadline: deadline } = cup;
  expect(await at(deadline - 1)).toBe(false);
  expect(await at(deadline)).toBe(true);
  expect(await enters(people[0]!)).toBeUndefined();
  await admin.put(`${path}/lock_registration`, { lock_registration: false });
  expect(await enters(people[0]!)).toBe(Approved);

  await admin.put(`${path}/lock_registration`, { lock_registration: true });
  const later = await admin.put(path, { registration_deadline: deadline + 60 });
  expect(later.body.lock_registration).toBe(false);
  expect(await at(deadline + 60)).toBe(true);
  // A later start takes the deadline along, and what was closed stays closed.
  const moved = { start_datetime: cup.start_datetime + 60, registration_deadline: cup.start_datetime + 60 };
  expect((await admin.put(path, moved)).body.lock_registration).toBe(true);
  expect(await at(moved.registration_deadline)).toBe(true);
  // A deadline that the organizer has chosen beside a new start gives people more time.
  const postponed = { start_datetime: cup.start_datetime + 9000, registration_deadline: clock.now() + 60 };
  expect((await admin.put(path, postponed)).body.lock_registration).toBe(false);
  clock.reset();
});

test('registration that opens after its deadline is open until the start', async () => {
  const cup = await newCompetition(admin, roundRobin, { registration_deadline: clock.now() - 60 });
  const path = `/competitions/${cup.id}`;
  const { start_datetime } = cup;
  expect(cup).toMatchObject({ registration_deadline: start_datetime, lock_registration: false });

  for (const name of ['Reds', 'Blues']) {
    const { id } = await team(people[name.length]!, cup, name);
    await admin.put(`${path}/teams/${id}`, { status: TeamStatus.Confirmed });
  }
  await admin.put(path, { registration_deadline: clock.now() - 60 });
  await admin.put(`${path}/status`, { status: CompetitionStatus.Started });
  await admin.put(`${path}/restart`);
  const { Open: status } = CompetitionStatus;
  expect(await load(admin, cup.id)).toMatchObject({ status, registration_deadline: start_datetime });
  clock.set(start_datetime * 1000);
  jobs.runDue();
  expect((await load(admin, cup.id)).lock_registration).toBe(true);
  clock.reset();
});

test('a competition keeps at least one admin', async () => {
  const competition = await newCompetition(admin, roundRobin);
  const own = entryOf(competition, admin);
  const path = `/competitions/${competition.id}/participants`;
  expect((await admin.put(`${path}/${own.id}`, { is_admin: false })).body.error_code).toBe('last_admin');
  expect((await admin.del(`${path}/${own.id}`)).body.error_code).toBe('last_admin');
  await admin.put(`/competitions/${competition.id}/participants/resolve`, { user_id: people[1]!.id });
  const second = await enter(people[1]!, competition, { role: Role.FreeAgent });
  await admin.put(`${path}/${second.id}`, { is_admin: true });
  expect((await admin.del(`${path}/${own.id}`)).status).toBe(204);
});

test('new staff start as spectators, so that a list still shows them without the flag', async () => {
  const competition = await newCompetition(admin, roundRobin);
  const organiser = server.newPerson('Sofia', { permissions: [UserPermissions.AddFromCommunity] });
  const own = await enter(organiser, competition, { role: Role.FreeAgent });
  const path = `/competitions/${competition.id}/participants`;
  await admin.put(`${path}/${own.id}`, { is_admin: true });
  await organiser.put(`${path}/resolve`, { user_id: people[0]!.id, participant_admin: true });
  await organiser.put(`${path}/resolve`, { user_id: organiser.id, participant_admin: true });
  const loaded = await load(admin, competition.id);
  expect(entryOf(loaded, people[0]!)).toMatchObject({ is_admin: true, role: Role.Spectator });
  expect(entryOf(loaded, organiser).role).toBe(Role.FreeAgent);
});

test('singles players are teams of one, and a reserved spot can be swapped for a user', async () => {
  const singles = { participant_type: CompetitionParticipantType.SinglePlayer };
  const competition = await newCompetition(admin, roundRobin, singles);
  const path = `/competitions/${competition.id}`;
  const [player, newcomer] = people as [Client, Client];
  const own = await enter(player, competition, {});
  const members = [{ competitionParticipantId: own.id, status: Approved }];
  const first = (await player.post(`${path}/teams`, { name: 'Player 0', members })).body;
  expect((await player.post(`${path}/teams`, { name: 'Player 0', members })).body.id).toBe(first.id);

  const external_reference = JSON.stringify({ name: 'A friend', gender: 'F' });
  const spot = (
    await admin.post(`${path}/participants`, {
      reference_type: RESERVED,
      status: Approved,
      external_reference,
    })
  ).body;
  expect(spot).toMatchObject({ reference_id: null, external_reference: { name: 'A friend', gender: 'F' } });
  await admin.post(`${path}/teams`, {
    name: 'A friend',
    members: [{ competitionParticipantId: spot.id, status: Approved }],
  });
  const swap = () => admin.put(`${path}/participants/${spot.id}/swap`, { user_id: newcomer.id });
  expect((await swap()).status).toBe(403);
  const staff = server.newPerson('Sofia', { permissions: [UserPermissions.AddFromCommunity] });
  await admin.post(`${path}/participants`, { reference_type: USER, reference_id: staff.id });
  await enter(staff, competition, {});
  await admin.put(`${path}/participants/${entryOf(await load(admin, competition.id), staff).id}`, {
    is_admin: true,
  });
  await staff.put(`${path}/participants/${spot.id}/swap`, { user_id: newcomer.id });
  const after = await load(admin, competition.id);
  expect(entryOf(after, newcomer)).toMatchObject({ id: spot.id, external_reference: null });
  expect(after.teams.map(({ name }) => name)).toEqual(['Player 0', 'Player 1']);
  expect(after.team_members).toMatchObject([{ is_captain: true }, { is_captain: true }]);

  const alone = `${path}/teams/${first.id}/members`;
  await admin.post(alone, { members: [{ player_id: people[2]!.id, status: Approved }] });
  expect((await load(admin, competition.id)).team_members).toHaveLength(2);
  await player.put(`${alone}/${own.id}`, { status: Declined });
  expect(await load(admin, competition.id)).toMatchObject({ teams: [{}], team_members: [{}] });
  expect((await player.del(`${path}/participants/${own.id}`)).status).toBe(204);
  expect((await enter(player, competition, { status: Declined })).status).toBe(Declined);
});

test('one competition cannot use or give awards to the teams and participants of another', async () => {
  const [player, stranger] = people as [Client, Client];
  const singles = { participant_type: CompetitionParticipantType.SinglePlayer };
  const cup = await newCompetition(admin, roundRobin, singles);
  const { id } = await team(player, cup, 'Aces');
  const entry = entryOf(await load(admin, cup.id), player);
  const own = await newCompetition(stranger, roundRobin, singles);

  const members = [{ competitionParticipantId: entry.id }];
  expect((await admin.post(`/competitions/${cup.id}/teams`, { members })).body.id).toBe(id);
  expect((await stranger.post(`/competitions/${own.id}/teams`, { members })).body.id).not.toBe(id);
  for (const recipient of [
    { recipient_type: AwardRecipientType.CompetitionTeam, recipient_id: id },
    { recipient_type: AwardRecipientType.CompetitionParticipant, recipient_id: entry.id },
    { recipient_type: AwardRecipientType.User, recipient_id: 'Aces' },
  ])
    expect((await stranger.post('/awards', { competition_id: own.id, ...recipient })).body).toEqual({
      error_code: 'no_such_recipient',
    });
});

test('a trophy shows on the profile of whoever is approved', async () => {
  const cup = await newCompetition(admin, roundRobin);
  const player = server.newPerson('Bo');
  const path = `/competitions/${cup.id}/participants`;
  const { id } = await enter(player, cup, {});
  const award = { competition_id: cup.id, name: 'Best serve', recipient_type: AwardRecipientType.User };
  expect((await admin.post('/awards', { ...award, recipient_id: id })).status).toBe(200);
  const trophies = async () => (await player.get(`/players/${player.id}/achievements`)).body.length;
  expect(await trophies()).toBe(1);
  await player.put(`${path}/${id}`, { status: Declined });
  expect(await trophies()).toBe(0);
  await admin.post(path, { reference_type: USER, reference_id: player.id, status: Approved });
  expect(await trophies()).toBe(0);
  await enter(player, cup, {});
  expect(await trophies()).toBe(1);

  // Once the competition is private, strangers see the trophy without its name and team.
  const privacy = CompetitionPrivacy.Private;
  await admin.put(`/competitions/${cup.id}`, { privacy });
  const shownTo = async (viewer: Client) => (await viewer.get(`/players/${player.id}/achievements`)).body;
  expect(await shownTo(server.newPerson('Stranger'))).toMatchObject([
    { award_name: 'Best serve', context_name: '', recipient_name: '' },
  ]);
  expect(await shownTo(admin)).toMatchObject([{ context_name: cup.name, recipient_name: 'Bo' }]);
});

test('a declined team invitation can be accepted while it stands, even after registration closes', async () => {
  const cup = await newCompetition(admin, roundRobin, { participant_max_size: 3 });
  const [captain, player] = [server.newPerson('Captain'), server.newPerson('Player')];
  const { id } = await team(captain, cup, 'Reds');
  const path = `/competitions/${cup.id}/teams/${id}/members`;
  const invite = () => captain.post(path, { members: [{ player_id: player.id, status: Invited }] });
  await invite();
  const entry = entryOf(await load(admin, cup.id), player);
  const answer = async (who: Client, status: Status) => {
    await who.put(`${path}/${entry.id}`, { status });
    const { team_members } = await load(admin, cup.id);
    return team_members.find((member) => member.competition_participant_id === entry.id)!.status;
  };
  expect(await answer(player, Declined)).toBe(Declined);
  // The captain withdraws it, and then invites the player again.
  await answer(captain, Declined);
  expect(await answer(player, Approved)).toBe(Requested);
  await answer(captain, Declined);
  await invite();
  await answer(player, Declined);
  await admin.put(`/competitions/${cup.id}/lock_registration`, { lock_registration: true });
  expect(await answer(player, Approved)).toBe(Approved);
});

test('whoever declines the last team that invited them has declined, until they are invited again', async () => {
  const cup = await newCompetition(admin, roundRobin, { participant_max_size: 3 });
  const [captain, rival, player] = ['Captain', 'Rival', 'Player'].map((name) => server.newPerson(name)) as [
    Client,
    Client,
    Client,
  ];
  const [reds, blues] = [await team(captain, cup, 'Reds'), await team(rival, cup, 'Blues')];
  const pathOf = ({ id }: { id: string }) => `/competitions/${cup.id}/teams/${id}/members`;
  const invite = (by: Client, to: { id: string }) =>
    by.post(pathOf(to), { members: [{ player_id: player.id, status: Invited }] });
  const entry = async () => entryOf(await load(admin, cup.id), player);
  const decline = async (from: { id: string }) => {
    await player.put(`${pathOf(from)}/${(await entry()).id}`, { status: Declined });
    return (await entry()).status;
  };
  await invite(captain, reds);
  await invite(rival, blues);
  expect([await decline(reds), await decline(blues)]).toEqual([Invited, Declined]);
  await invite(captain, reds);
  expect((await entry()).status).toBe(Invited);
  // The organizers' own invitation stays open, and nobody else brings back whom they have declined.
  await admin.post(pathOf(blues), { members: [{ player_id: player.id, status: Invited }] });
  expect([await decline(reds), await decline(blues)]).toEqual([Invited, Invited]);
  await admin.put(`/competitions/${cup.id}/participants/${(await entry()).id}`, { status: Declined });
  await invite(captain, reds);
  expect((await entry()).status).toBe(Declined);
});

test.each([
  ['a captain cancels that of a team', 'captain', Invited],
  ['the player takes back a request to a team', 'player', Requested],
  ['they refuse a request to a team', 'admin', Requested],
] as const)('the invitation by the organizers stays when %s', async (_, by, status) => {
  const cup = await newCompetition(admin, roundRobin, { privacy: CompetitionPrivacy.Private });
  const [captain, player] = [server.newPerson('Captain'), server.newPerson('Player')];
  for (const { id: reference_id } of [captain, player])
    await admin.post(`/competitions/${cup.id}/participants`, { reference_id });
  const { id } = await team(captain, cup, 'Reds');
  const path = `/competitions/${cup.id}/teams/${id}/members`;
  const asked = { members: [{ player_id: player.id, status }] };
  await (status === Invited ? captain : player).post(path, asked);
  const entry = entryOf(await load(admin, cup.id), player);
  await { admin, captain, player }[by].del(`${path}/${entry.id}`);
  expect(entryOf(await load(player, cup.id), player)).toMatchObject({ id: entry.id, status: Invited });
});

test.each<[string, (player: Client, cup: string, member: string) => Promise<unknown>]>([
  ['a team', (player, _, member) => player.put(member, { status: Declined })],
  ['a competition', (player, cup) => player.post(`${cup}/participants`, { status: Declined })],
])(
  'whoever declines %s and asks to join another team is told of changes until it refuses',
  async (_, decline) => {
    const cup = await newCompetition(admin, roundRobin, { privacy: CompetitionPrivacy.Private });
    const path = `/competitions/${cup.id}`;
    const [captain, rival, player] = ['Captain', 'Rival', 'Player'].map((name) => server.newPerson(name)) as [
      Client,
      Client,
      Client,
    ];
    for (const { id: reference_id } of [captain, rival])
      await admin.post(`${path}/participants`, { reference_id });
    const [reds, blues] = [await team(captain, cup, 'Reds'), await team(rival, cup, 'Blues')];
    const membersOf = ({ id }: { id: string }) => `${path}/teams/${id}/members`;
    await captain.post(membersOf(reds), { members: [{ player_id: player.id, status: Invited }] });
    const { id } = entryOf(await load(admin, cup.id), player);
    await decline(player, path, `${membersOf(reds)}/${id}`);
    await player.post(membersOf(blues), { members: [{ player_id: player.id, status: Requested }] });
    expect(peopleIn(cup)).toContain(player.id);
    await rival.del(`${membersOf(blues)}/${id}`);
    expect(entryOf(await load(player, cup.id), player).status).toBe(Declined);
  },
);

test("an organizer's invitation that arrives late leaves whoever has joined the team in it", async () => {
  const cup = await newCompetition(admin, roundRobin);
  const captain = server.newPerson('Captain');
  const { id } = await team(captain, cup, 'Reds');
  const members = [{ player_id: captain.id, status: Invited }];
  await admin.post(`/competitions/${cup.id}/teams/${id}/members`, { members });
  expect((await load(admin, cup.id)).team_members).toMatchObject([{ status: Approved, is_captain: true }]);
});

test('nobody waits for a team that is deleted', async () => {
  const cup = await newCompetition(admin, roundRobin, { participant_max_size: 3 });
  const [captain, rival, invited, wanted, asking] = Array.from({ length: 5 }, () =>
    server.newPerson('Player'),
  ) as [Client, Client, Client, Client, Client];
  const [reds, blues] = [await team(captain, cup, 'Reds'), await team(rival, cup, 'Blues')];
  const add = (by: Client, { id }: { id: string }, player: Client, status: Status) =>
    by.post(`/competitions/${cup.id}/teams/${id}/members`, { members: [{ player_id: player.id, status }] });
  await add(captain, reds, invited, Invited);
  await add(captain, reds, wanted, Invited);
  await add(rival, blues, wanted, Invited);
  await add(asking, reds, asking, Requested);
  await captain.del(`/competitions/${cup.id}/teams/${reds.id}`);
  const { participants: left } = await load(admin, cup.id);
  expect(left.map(({ reference_id }) => reference_id)).toEqual([admin.id, rival.id, wanted.id]);
  const told = [invited, asking].map(({ id }) => notices.where({ user_id: id }).map(({ title }) => title));
  expect(told).toEqual([[], ['No spot this time']]);
});

test("a captain manages only the team's reserved spots and those that they reserved", async () => {
  const competition = await newCompetition(admin, roundRobin, { participant_max_size: 3 });
  const path = `/competitions/${competition.id}`;
  const [captain, rival] = people as [Client, Client];
  const [own, others] = [await team(captain, competition, 'Reds'), await team(rival, competition, 'Blues')];
  const reserve = async (who: Client): Promise<string> =>
    (await who.post(`${path}/participants`, { reference_type: RESERVED })).body.id;
  const put = async (who: Client, { id }: SavedCompetitionTeamRecord, spot: string) => {
    const members = [{ competition_participant_id: spot, status: Approved }];
    return (await who.post(`${path}/teams/${id}/members`, { members })).status;
  };
  for (const spot of [await reserve(admin), await reserve(captain)]) {
    const entry = `${path}/participants/${spot}`;
    const attempts = [await rival.put(entry, { external_reference: null }), await rival.del(entry)];
    expect(attempts.map(({ status }) => status)).toEqual([403, 403]);
    expect(await put(rival, others, spot)).toBe(403);
  }
  const spot = await reserve(captain);
  expect([await put(captain, own, spot), await put(rival, others, spot)]).toEqual([200, 403]);
  expect((await captain.del(`${path}/participants/${spot}`)).status).toBe(204);
});

test('replacing the members of a withdrawn team deletes it with its last user', async () => {
  const competition = await newCompetition(admin, roundRobin, { participant_max_size: 3 });
  const path = `/competitions/${competition.id}`;
  const spot = (await admin.post(`${path}/participants`, { reference_type: RESERVED })).body.id;
  const { id } = await team(people[0]!, competition, 'Reds');
  const members = [{ competition_participant_id: spot, status: Approved }];
  await admin.post(`${path}/teams/${id}/members`, { members });
  await people[0]!.put(`${path}/teams/${id}`, { status: TeamStatus.Withdrawn });
  const replacing = { operation: 'REPLACE', members: [] };
  expect(await admin.post(`/competitions/teams/${id}/members`, replacing)).toEqual({ status: 200, body: [] });
  expect((await load(admin, competition.id)).teams).toEqual([]);
});

const LEAVES = (player: Client, path: string, _: string, entry: string) =>
  player.del(`${path}/participants/${entry}`);
const IS_MOVED = (_: Client, path: string, __: string, entry: string) =>
  admin.put(`${path}/participants/${entry}`, { role: Role.Spectator });

test.each<[string, typeof LEAVES, { isStarted?: boolean; hasGuest?: boolean }, TeamStatus[], number]>([
  ['last player leaves', LEAVES, {}, [], 0],
  ['last player leaves a reserved spot behind', LEAVES, { hasGuest: true }, [TeamStatus.Pending], 1],
  ['last player leaves after the start', LEAVES, { isStarted: true }, [TeamStatus.Forfeit], 1],
  ['players are taken out', IS_MOVED, {}, [TeamStatus.Pending], 0],
  ['players are taken out after the start', IS_MOVED, { isStarted: true }, [TeamStatus.Forfeit], 0],
])('nobody waits for a team whose %s', async (_, goes, { isStarted, hasGuest }, status, players) => {
  const cup = await newCompetition(admin, roundRobin, { participant_max_size: 2 });
  const path = `/competitions/${cup.id}`;
  const [ana, bo] = [server.newPerson('Ana'), server.newPerson('Bo')];
  const [reds, blues] = [await team(ana, cup, 'Reds'), await team(bo, cup, 'Blues')];
  for (const { id } of [reds, blues])
    await admin.put(`${path}/teams/${id}`, { status: TeamStatus.Confirmed });
  if (hasGuest) {
    const { id } = (await ana.post(`${path}/participants`, { reference_type: RESERVED })).body;
    const members = [{ competitionParticipantId: id, status: Approved }];
    await ana.post(`${path}/teams/${reds.id}/members`, { members });
  }
  if (isStarted) await admin.put(`${path}/status`, { status: CompetitionStatus.Started });
  await goes(ana, path, reds.id, entryOf(await load(admin, cup.id), ana).id);
  const { teams, team_members } = await load(admin, cup.id);
  expect(teams.filter(({ id }) => id === reds.id).map((each) => each.status)).toEqual(status);
  expect(team_members.filter(({ team_id }) => team_id === reds.id)).toHaveLength(players);
});

test('a team of which only a reserved spot is left is confirmed again with whoever gets it', async () => {
  const staff = server.newPerson('Sofia', { permissions: [UserPermissions.AddFromCommunity] });
  const cup = await newCompetition(staff, roundRobin, { participant_max_size: 2 });
  const path = `/competitions/${cup.id}`;
  const [ana, bo] = [server.newPerson('Ana'), server.newPerson('Bo')];
  const { id } = await team(ana, cup, 'Reds');
  await staff.put(`${path}/teams/${id}`, { status: TeamStatus.Confirmed });
  const spot = (await ana.post(`${path}/participants`, { reference_type: RESERVED })).body.id;
  const members = [{ competitionParticipantId: spot, status: Approved }];
  await ana.post(`${path}/teams/${id}/members`, { members });
  const statusAfter = async (step: Promise<unknown>) => {
    await step;
    return (await load(staff, cup.id)).teams[0]!.status;
  };
  const own = `${path}/participants/${entryOf(await load(staff, cup.id), ana).id}`;
  expect(await statusAfter(ana.del(own))).toBe(TeamStatus.Pending);
  const swap = staff.put(`${path}/participants/${spot}/swap`, { user_id: bo.id });
  expect(await statusAfter(swap)).toBe(TeamStatus.Confirmed);
});

test('only organizers give a team its spot back that they have emptied', async () => {
  const cup = await newCompetition(admin, roundRobin, { participant_max_size: 2 });
  const [ana, cy, dan] = ['Ana', 'Cy', 'Dan'].map((name) => server.newPerson(name)) as [
    Client,
    Client,
    Client,
  ];
  const { id } = await team(ana, cup, 'Reds');
  const path = `/competitions/${cup.id}/teams/${id}`;
  const invite = (by: Client, who: Client) =>
    by.post(`${path}/members`, { members: [{ player_id: who.id, status: Invited }] });
  await admin.put(path, { status: TeamStatus.Confirmed });
  await invite(ana, cy);
  await admin.del(`${path}/members/${entryOf(await load(admin, cup.id), ana).id}`);
  await invite(admin, dan);
  const accept = async (who: Client) => {
    await who.put(`${path}/members/${entryOf(await load(admin, cup.id), who).id}`, { status: Approved });
    return (await load(admin, cup.id)).teams[0]!.status;
  };
  expect([await accept(cy), await accept(dan)]).toEqual([TeamStatus.Pending, TeamStatus.Confirmed]);
});

test('whoever has declined an invitation is only invited again when an organizer picks them', async () => {
  const cup = await newCompetition(admin, roundRobin);
  const [captain, player] = [server.newPerson('Captain'), server.newPerson('Player')];
  const [reds, reserved] = [await team(captain, cup, 'Reds'), await team(admin, cup, 'Reserved')];
  const pathOf = ({ id }: { id: string }) => `/competitions/${cup.id}/teams/${id}/members`;
  await captain.post(pathOf(reds), { members: [{ player_id: player.id }] });
  const { id } = entryOf(await load(admin, cup.id), player);
  await player.put(`${pathOf(reds)}/${id}`, { status: Declined });
  const members = [{ competition_participant_id: id, status: Approved }];
  await admin.post(pathOf(reserved), { members });
  const { team_members } = await load(admin, cup.id);
  expect(team_members.find(({ team_id }) => team_id === reserved.id)).toMatchObject({ status: Invited });
  // Whom organizers have taken out by mistake, they can put back.
  await player.put(`${pathOf(reserved)}/${id}`, { status: Approved });
  await admin.put(`/competitions/${cup.id}/participants/${id}`, { status: Declined });
  await admin.post(pathOf(reserved), { members });
  expect(entryOf(await load(admin, cup.id), player).status).toBe(Approved);
});

test('a pair whose players organizers replace keeps its spot and its matches until the start', async () => {
  const cup = await newCompetition(admin, { draw_format: CompetitionDrawFormatType.SingleElimination });
  const path = `/competitions/${cup.id}`;
  const [ana, bo, cy, dan] = ['Ana', 'Bo', 'Cy', 'Dan'].map((name) => server.newPerson(name));
  const { id } = await team(ana!, cup, 'Reds');
  for (const each of [id, (await team(bo!, cup, 'Blues')).id, (await team(cy!, cup, 'Greens')).id])
    await admin.put(`${path}/teams/${each}`, { status: TeamStatus.Confirmed });
  for (const match of (await load(admin, cup.id)).matches)
    await admin.put(`${path}/matches/${match.id}`, { start_datetime: cup.start_datetime });
  const now = async () => {
    const { teams, matches } = await load(admin, cup.id);
    const { status, seed } = teams.find((each) => each.id === id)!;
    return [status, seed, matches.filter(({ start_datetime }) => start_datetime != null).length];
  };
  const takeOut = async (person: Client) =>
    admin.del(`${path}/teams/${id}/members/${entryOf(await load(admin, cup.id), person).id}`);
  const { Confirmed, Pending } = TeamStatus;
  await takeOut(ana!);
  expect(await now()).toEqual([Pending, 1, 3]);
  await admin.post(`${path}/teams/${id}/members`, { members: [{ player_id: dan!.id, status: Invited }] });
  expect(await now()).toEqual([Pending, 1, 3]);
  await dan!.put(`${path}/teams/${id}/members/${entryOf(await load(admin, cup.id), dan!).id}`, {
    status: Approved,
  });
  expect(await now()).toEqual([Confirmed, 1, 3]);
  await takeOut(dan!);
  await admin.put(`${path}/status`, { status: CompetitionStatus.Started });
  expect(await now()).toEqual([Pending, 0, 1]);
});

type Exit = (player: Client, path: string, team: string, entry: string) => Promise<unknown>;
const WITHDRAWS: Exit = (player, path, own) =>
  player.put(`${path}/teams/${own}`, { status: TeamStatus.Withdrawn });
const becomes =
  (role: Role): Exit =>
  (player, path, _, entry) =>
    player.put(`${path}/participants/${entry}`, { role });

test.each<[string, Exit[], Partial<CompetitionParticipantRecord>]>([
  ['leaves', [LEAVES], { status: Declined }],
  [
    "can't go",
    [(player, path, _, entry) => player.put(`${path}/participants/${entry}`, { status: Declined })],
    { status: Declined },
  ],
  ['deletes the team', [(player, path, own) => player.del(`${path}/teams/${own}`)], { status: Declined }],
  ['withdraws, and then leaves', [WITHDRAWS, LEAVES], { status: Declined }],
  ['becomes a free agent', [becomes(Role.FreeAgent)], { status: Approved, role: Role.FreeAgent }],
  ['becomes a spectator, and then leaves', [becomes(Role.Spectator), LEAVES], { status: Declined }],
])('organizers see whom to pay back if somebody who has paid %s', async (_, steps, entry) => {
  for (const participant_type of [CompetitionParticipantType.SinglePlayer, CompetitionParticipantType.Team]) {
    const cup = await newCompetition(admin, roundRobin, { participant_type, auto_approve_spectators: true });
    const path = `/competitions/${cup.id}`;
    const ana = server.newPerson('Ana');
    const { id } = await team(ana, cup, 'Reds');
    await admin.put(`${path}/teams/${id}`, {
      status: TeamStatus.Confirmed,
      is_paid: CompetitionTeamIsPaid.Paid,
    });
    const own = entryOf(await load(admin, cup.id), ana).id;
    for (const step of steps) await step(ana, path, id, own);
    const now = await load(admin, cup.id);
    expect([now.teams, entryOf(now, ana)]).toMatchObject([[], { ...entry, is_paid: true }]);
    expect(peopleIn(cup).includes(ana.id)).toBe(entry.status === Approved);
  }
});

test('a single player who has paid, left and signed up again has still paid', async () => {
  const cup = await newCompetition(admin, roundRobin, {
    participant_type: CompetitionParticipantType.SinglePlayer,
  });
  const path = `/competitions/${cup.id}/teams`;
  const ana = server.newPerson('Ana');
  const is_paid = CompetitionTeamIsPaid.Paid;
  const { id } = await team(ana, cup, 'Ana');
  await admin.put(`${path}/${id}`, { is_paid });
  await ana.del(`${path}/${id}`);
  await team(ana, cup, 'Ana');
  expect((await load(admin, cup.id)).teams).toMatchObject([{ status: TeamStatus.Pending, is_paid }]);
});

test('whoever has left a private competition, and was paid back, can sign up again', async () => {
  const cup = await newCompetition(admin, roundRobin, { privacy: CompetitionPrivacy.Private });
  const path = `/competitions/${cup.id}`;
  const ana = server.newPerson('Ana');
  const open = async () => (await ana.get(`${path}?access_token=${cup.access_token}`)).status;
  expect(await open()).toBe(200);
  const { id } = await team(ana, cup, 'Aces');
  await admin.put(`${path}/teams/${id}`, { is_paid: CompetitionTeamIsPaid.Paid });
  const own = entryOf(await load(admin, cup.id), ana).id;
  await ana.del(`${path}/participants/${own}`);
  await admin.put(`${path}/participants/${own}`, { is_paid: false });
  expect(await open()).toBe(200);
  // Organizers can't invite anybody who has an entry.
  expect(entryOf(await load(admin, cup.id), ana)).toBeUndefined();
});

test('a team that has withdrawn from a knockout before its start stays out, and its captain reads why', async () => {
  const cup = await newCompetition(admin, { draw_format: CompetitionDrawFormatType.SingleElimination });
  const path = `/competitions/${cup.id}`;
  const captains = ['Ana', 'Bo', 'Cy'].map((name) => server.newPerson(name)) as [Client, Client, Client];
  const teams = await Promise.all(captains.map((captain, index) => team(captain, cup, `Team ${index}`)));
  for (const { id } of teams) await admin.put(`${path}/teams/${id}`, { status: TeamStatus.Confirmed });
  const own = `${path}/teams/${teams[0]!.id}`;
  await captains[0].put(own, { status: TeamStatus.Withdrawn });
  await admin.put(`${path}/status`, { status: CompetitionStatus.Started });
  for (const who of [captains[0], admin])
    expect((await who.put(own, { status: TeamStatus.Pending })).body.error_code).toBe('registration_closed');
});

test('nobody erases their matches by leaving a competition that has ended', async () => {
  const competition = await newCompetition(admin, roundRobin, { participant_max_size: 3 });
  const path = `/competitions/${competition.id}`;
  const [captain, friend, rival] = people as [Client, Client, Client];
  const reds = await team(captain, competition, 'Reds');
  const blues = await team(rival, competition, 'Blues');
  await friend.post(`${path}/teams/${reds.id}/members`, { members: [{ player_id: friend.id }] });
  const { id } = entryOf(await load(admin, competition.id), friend);
  await captain.put(`${path}/teams/${reds.id}/members/${id}`, { status: Approved });
  for (const each of [reds, blues])
    await admin.put(`${path}/teams/${each.id}`, { status: TeamStatus.Confirmed });
  for (const status of [CompetitionStatus.Started, CompetitionStatus.Ended])
    expect((await admin.put(`${path}/status`, { status })).status).toBe(204);
  expect((await friend.del(`${path}/participants/${id}`)).body.error_code).toBe('over');
  expect((await admin.del(`${path}/participants/${id}`)).status).toBe(204);
});

test('a captain takes no guest out of a team whose competition has ended', async () => {
  const cup = await newCompetition(admin, roundRobin, { participant_max_size: 2 });
  const path = `/competitions/${cup.id}`;
  const captain = server.newPerson('Ana');
  const [reds, blues] = [await team(captain, cup, 'Reds'), await team(server.newPerson('Bo'), cup, 'Blues')];
  const { id } = (await captain.post(`${path}/participants`, { reference_type: RESERVED })).body;
  const members = [{ competitionParticipantId: id, status: Approved }];
  await captain.post(`${path}/teams/${reds.id}/members`, { members });
  for (const each of [reds, blues])
    await admin.put(`${path}/teams/${each.id}`, { status: TeamStatus.Confirmed });
  for (const status of [CompetitionStatus.Started, CompetitionStatus.Ended])
    await admin.put(`${path}/status`, { status });
  expect((await captain.del(`${path}/participants/${id}`)).body?.error_code).toBe('over');
});

test('a player whose team withdrew before the start has not taken part, and is not asked for kudos', async () => {
  const cup = await newCompetition(admin, roundRobin);
  const newcomers = ['Rival', 'Other', 'Leaver'].map((name) => server.newPerson(name));
  const [rival, other, leaver] = newcomers as [Client, Client, Client];
  for (const [who, status] of [
    [rival, TeamStatus.Confirmed],
    [other, TeamStatus.Confirmed],
    [leaver, TeamStatus.Withdrawn],
  ] as const)
    await admin.put(`/competitions/${cup.id}/teams/${(await team(who, cup, 'Team')).id}`, { status });
  for (const status of [CompetitionStatus.Started, CompetitionStatus.Ended])
    expect((await admin.put(`/competitions/${cup.id}/status`, { status })).status).toBe(204);
  const isAsked = async (who: Client) => {
    const { body } = await who.get(`/users/${who.id}/activities?types[]=COMPETITIONS&scopes=HAS_GIVEN_KUDOS`);
    return body.activities.find(({ id }: Whole) => id === cup.id).show_give_kudos;
  };
  expect([await isAsked(rival), await isAsked(leaver)]).toEqual([true, false]);
  const activities = [rival, leaver].map(({ id }) => playedOf(id, cup.sport_id).num_activities);
  expect(activities).toEqual([1, 0]);
});

const BEFORE: Record<string, Partial<Participant>> = {
  declined: { status: Declined },
  asking: { role: Role.Spectator, status: Requested },
  invited: { status: Invited, is_invited_by_admin: true },
  spectator: { role: Role.Spectator },
  player: {},
  'free agent': { role: Role.FreeAgent },
  referee: { is_referee: true },
  admin: { is_admin: true },
};
const REFUSED = undefined;
test.each([
  // Before,     plays,    watches,   asks to play, asks to watch, plays after registration has closed
  ['newcomer', Approved, Requested, Requested, Requested, REFUSED],
  ['declined', Approved, Requested, Requested, Requested, REFUSED],
  ['asking', Approved, Requested, Requested, Requested, REFUSED],
  ['invited', Approved, Approved, Requested, Requested, Approved],
  ['spectator', Approved, Approved, Approved, Approved, REFUSED],
  ['player', Approved, Requested, Approved, Requested, Approved],
  ['free agent', Approved, Requested, Approved, Requested, Approved],
  ['referee', Approved, Approved, Approved, Approved, Approved],
  ['admin', Approved, Approved, Approved, Approved, Approved],
])("what a user's own answer makes of them: %s", async (before, ...after) => {
  const competition = await newCompetition(admin, roundRobin);
  const becomes = async (role: Role, status: Status, about: Partial<Competition> = {}) => {
    const person = server.newPerson('Dao');
    const held = BEFORE[before];
    if (held) participants.patch((await enter(person, competition, {})).id, held);
    competitions.patch(competition.id, about);
    return (await enter(person, competition, { role, status })).status;
  };
  expect([
    await becomes(Role.Player, Approved),
    await becomes(Role.Spectator, Approved),
    await becomes(Role.Player, Requested),
    await becomes(Role.Spectator, Requested),
    await becomes(Role.Player, Approved, { lock_registration: true }),
  ]).toEqual(after);
  competitions.patch(competition.id, { lock_registration: false });
  expect(await becomes(Role.Spectator, Approved, { auto_approve_spectators: true })).toBe(Approved);
  expect(await becomes(Role.Spectator, Declined)).toBe(Declined);
});

test('whoever leaves referees no match that is still to be played', async () => {
  const competition = await newCompetition(admin, roundRobin);
  const [referee, ...players] = people as [Client, ...Client[]];
  const path = `/competitions/${competition.id}`;
  for (const player of players.slice(0, 3)) {
    const { id } = await team(player, competition, 'Team');
    await admin.put(`${path}/teams/${id}`, { status: TeamStatus.Confirmed });
  }
  const { id } = await enter(referee, competition, { role: Role.Spectator });
  await admin.put(`${path}/participants/${id}`, { status: Approved, is_referee: true });
  await admin.put(`${path}/status`, { status: CompetitionStatus.Started });
  const { matches } = await load(admin, competition.id);
  const row = { competition_participant_id: id, is_referee: true };
  for (const match of matches.slice(0, 2))
    await admin.put(`${path}/matches/${match.id}/participants/${randomUUID()}`, row);
  await admin.put(`${path}/matches/${matches[0]!.id}/finalization`);
  const refereed = async () =>
    (await load(admin, competition.id)).matches.filter((match) => match.participants.length).length;
  expect(await refereed()).toBe(2);
  expect((await referee.del(`${path}/participants/${id}`)).status).toBe(204);
  expect(await refereed()).toBe(1);
});
