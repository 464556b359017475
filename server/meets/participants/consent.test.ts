import {
  CompetitionTeamContextType,
  GroupCreateMeetPermission,
  MeetParticipantStatus,
  MeetParticipantType,
  PromoteMeetAudience,
  sportsById,
  UserPermissions,
  type MeetParticipantRecord,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { newClub, startServer, type Client } from '../../testing.ts';
import { answer, newMeet } from '../testing.ts';

const { Approved, Invited, Spectator } = MeetParticipantStatus;
const { Reserved, User } = MeetParticipantType;

let server: Awaited<ReturnType<typeof startServer>>;
let host: Client;
let stranger: Client;
beforeAll(async () => void (server = await startServer()));
beforeEach(() => void ([host, stranger] = [server.newPerson('Host'), server.newPerson('Stranger')]));
afterAll(() => server.close());

const entryFor = (person: Client, more: object = {}) => ({
  reference_id: person.id,
  status: Approved,
  ...more,
});
const add = async (by: Client, meetId: number, entry: object): Promise<MeetParticipantRecord> =>
  (await by.post(`/meets/${meetId}/participants`, entry)).body;

test('a host can only invite a stranger, whichever endpoint is used', async () => {
  const invitation = { reference_id: stranger.id, reference_type: User, status: Invited };
  const created = await newMeet(host, { participants: [entryFor(stranger)] });
  expect(created.participants[1]).toMatchObject(invitation);

  const edited = await host.put(`/meets/${(await newMeet(host)).id}`, { participants: [entryFor(stranger)] });
  expect(edited.body.participants[1]).toMatchObject(invitation);

  const { id } = await newMeet(host);
  const entry = await add(host, id, entryFor(stranger, { reference_type: Reserved }));
  expect(entry).toMatchObject(invitation);
  await host.put(`/meets/${id}/participants/${entry.id}`, { status: Approved });
  await host.put(`/meets/${id}`, { participants: [{ id: entry.id, status: Approved }] });
  expect((await host.get(`/meets/${id}`)).body.participants[1]).toMatchObject(invitation);
  const path = `/meets/${id}/participants/${entry.id}`;
  expect((await host.put(path, { status: Spectator })).body.status).toBe(Spectator);
  expect((await host.put(path, { status: Approved })).body).toMatchObject(invitation);
  expect(await answer(stranger, id, Approved)).toMatchObject({ status: Approved });
});

test('club members are added directly, and anybody by a host who may add from the community', async () => {
  const member = server.newPerson('Member');
  const club = await newClub(host, [member]);
  const ofClub = await newMeet(host, { groups: [{ groupId: club.id }] });
  const spot = { reference_type: Reserved, status: Approved };
  expect(await add(host, ofClub.id, entryFor(member, spot))).toMatchObject(spot);

  const trusted = server.newPerson('Trusted', { permissions: [UserPermissions.AddFromCommunity] });
  expect(await add(trusted, (await newMeet(trusted)).id, entryFor(stranger))).toMatchObject({
    status: Approved,
  });
});

test("a match counts in a stranger's history only once they have accepted", async () => {
  const meet = await newMeet(host, { host_status: Approved, participants: [entryFor(stranger)] });
  const [team_1, team_2] = meet.participants.map(({ id }) => ({
    context_type: CompetitionTeamContextType.MeetCustom,
    members: [{ meet_participant_id: id }],
  }));
  const matches = [{ team_1, team_2, scores: [{ team1_score: 6, team2_score: 0 }] }];
  const [match] = (await host.put(`/meets/${meet.id}/matches/generate`, { matches })).body.matches;
  await host.put(`/meets/${meet.id}/matches/${match.id}`, { status: 3 });
  const history = async ({ id }: Client) =>
    (await host.get(`/statistics/match-history?user_id=${id}`)).body.length;
  expect([await history(host), await history(stranger)]).toEqual([1, 0]);
  await answer(stranger, meet.id, Approved);
  expect(await history(stranger)).toBe(1);
});

describe('in a club whose members create meets', () => {
  let admin: Client;
  let member: Client;
  let groups: object[];
  let meetId: number;
  beforeEach(async () => {
    [admin, member] = [server.newPerson('Admin'), server.newPerson('Member')];
    const club = await newClub(admin, [host, member], {
      create_meet_permission: GroupCreateMeetPermission.AdminMember,
    });
    groups = [{ groupId: club.id }];
  });
  afterEach(() => clock.reset());

  /** A lost match and a no-show of the member, whom somebody else enters so many seconds before the start. */
  async function playedMeet(by: Client, notice: number) {
    const start_datetime = clock.now() + notice;
    const participants = [entryFor(member, { tags: ['no_show'] })];
    const about = { groups, participants, start_datetime, duration: 60, host_status: Approved };
    const meet = await newMeet(by, about);
    const [team_1, team_2] = meet.participants.map(({ id }) => ({
      context_type: CompetitionTeamContextType.MeetCustom,
      members: [{ meet_participant_id: id }],
    }));
    const matches = [{ team_1, team_2, status: 3, scores: [{ team1_score: 21, team2_score: 0 }] }];
    await by.put(`/meets/${meet.id}/matches/generate`, { matches });
    clock.set((start_datetime + 120) * 1000);
    return meet;
  }
  const profile = async () => {
    const history = (await member.get(`/statistics/match-history?user_id=${member.id}`)).body;
    const { players } = (await host.get(`/players/userIds?user_ids=${member.id}&scopes=COUNTS`)).body;
    return [history.length, players[0].counts.no_shows];
  };

  test.each([
    ['by another member, just before the start', () => host, 60, [0, 0]],
    ['by another member, in time to decline', () => host, 7200, [1, 1]],
    ['by an admin of the club, just before the start', () => admin, 60, [1, 1]],
  ])('results of somebody entered %s', async (_, by, notice, expected) => {
    const meet = await playedMeet(by(), notice);
    expect(await profile()).toEqual(expected);
    expect((await member.get('/notifications')).body).toContainEqual(
      expect.objectContaining({ title: `You're in!`, reference_id: meet.id }),
    );
  });

  test('results count for whoever gives kudos after the meet', async () => {
    const { id, participants } = await playedMeet(host, 60);
    await host.put(`/meets/${id}/participants/${participants[1]!.id}`, { tags: [] });
    expect(await profile()).toEqual([0, 0]);
    const { kudo_dimensions } = sportsById.get(2)!;
    const kudo = { user_id: host.id, kudo_dimension_id: kudo_dimensions[0]!.id };
    expect((await member.post('/kudos', { reference_type: 1, reference_id: id, kudos: [kudo] })).status).toBe(
      200,
    );
    expect(await profile()).toEqual([1, 0]);
  });

  test.each([
    ['once they have answered', Invited, () => answer(member, meetId, Approved)],
    ['once they have answered', Spectator, () => answer(member, meetId, Approved)],
    ['after an hour to decline', Spectator, async () => clock.set((clock.now() + 3600) * 1000)],
  ])('whom a member makes host hosts alone %s (%i)', async (_, status, agree) => {
    const other = { reference_id: member.id, is_host: true, status };
    const { id, participants } = await newMeet(host, { groups, participants: [other] });
    meetId = id;
    expect(participants.map(({ reference_id }) => reference_id)).toEqual([host.id, member.id]);
    const leave = () => host.put(`/meets/${id}/participants/${participants[0]!.id}`, { is_host: false });
    expect((await leave()).body.error_code).toBe('last_admin');
    await agree();
    expect((await leave()).status).toBe(200);
    const edited = await member.put(`/meets/${id}/participants/${participants[1]!.id}`, { jersey: '7' });
    expect(edited.status).toBe(200);
  });
});

test('the number of entries per request is limited, repeats included', async () => {
  const spots = (length: number) => Array.from({ length }, () => ({ reference_type: Reserved }));
  const weekly = { repeat_interval: 1, repeat_count: 52 };
  await expect(newMeet(host, { ...weekly, participants: spots(200) })).rejects.toThrow('too_many');
  const { id } = await newMeet(host, { ...weekly, participants: spots(8) });
  expect((await host.put(`/meets/${id}`, { participants: spots(2000) })).status).toBe(400);
});

test('whom a club has removed no longer adds its members to a meet, nor promotes it to them', async () => {
  const [admin, member] = [server.newPerson('Admin'), server.newPerson('Member')];
  const club = await newClub(admin, [host, member], {
    create_meet_permission: GroupCreateMeetPermission.AdminMember,
  });
  const meet = await newMeet(host, { groups: [{ groupId: club.id }] });
  const everybody = { sport_level_ids: [2102], genders: [null], age_groups: [null], dry_run: true };
  const promote = () =>
    host.post(`/meets/${meet.id}/promotion`, { ...everybody, audience: PromoteMeetAudience.GROUP });
  expect((await promote()).body.reach).toBe(2);
  await admin.del(`/groups/${club.id}/users/${host.id}`);
  expect((await promote()).status).toBe(400);
  const entry = await add(host, meet.id, entryFor(member));
  const insisted = await host.put(`/meets/${meet.id}/participants/${entry.id}`, { status: Approved });
  expect([entry.status, insisted.body.status]).toEqual([Invited, Invited]);
});
