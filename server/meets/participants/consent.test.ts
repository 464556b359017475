import {
  CompetitionTeamContextType,
  GroupCreateMeetPermission,
  MeetParticipantStatus,
  MeetParticipantType,
  PromoteMeetAudience,
  UserPermissions,
  type MeetParticipantRecord,
} from '../../../contract/index.ts';
import { newClub, startServer, type Client } from '../../testing.ts';
import { answer, newMeet } from '../testing.ts';

const { Approved, Declined, Invited, Spectator } = MeetParticipantStatus;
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
  // Only a removal by mistake can be undone.
  await host.put(path, { status: Spectator });
  expect((await host.put(path, { status: Approved })).body.status).toBe(Approved);
  await answer(stranger, id, Declined);
  expect((await host.put(path, { status: Approved })).body.status).toBe(Invited);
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

test('a stranger can play in a match once they have accepted', async () => {
  const meet = await newMeet(host, { host_status: Approved, participants: [entryFor(stranger)] });
  const [team_1, team_2] = meet.participants.map(({ id }) => ({
    context_type: CompetitionTeamContextType.MeetCustom,
    members: [{ meet_participant_id: id }],
  }));
  const match = { team_1, team_2, status: 3, scores: [{ team1_score: 6, team2_score: 0 }] };
  const save = async () =>
    (await host.put(`/meets/${meet.id}/matches/generate`, { matches: [match] })).body.matches[0];
  const history = async () =>
    (await host.get(`/statistics/match-history?user_id=${stranger.id}`)).body.length;
  expect((await save()).team_2.members).toEqual([]);
  await answer(stranger, meet.id, Approved);
  expect(await history()).toBe(0);
  expect((await save()).team_2.members).toEqual(team_2!.members);
  expect(await history()).toBe(1);
});

test('a member who names a co-host stays host, and can leave to them once they have accepted', async () => {
  const member = server.newPerson('Member');
  const club = await newClub(server.newPerson('Admin'), [host, member], {
    create_meet_permission: GroupCreateMeetPermission.AdminMember,
  });
  const hosts = async (status: MeetParticipantStatus) => {
    const participants = [{ reference_id: member.id, is_host: true, status }];
    const meet = await newMeet(host, { groups: [{ groupId: club.id }], participants });
    expect(meet.participants).toMatchObject(
      [host, member].map(({ id }) => ({ reference_id: id, is_host: true })),
    );
    const leave = () =>
      host.put(`/meets/${meet.id}/participants/${meet.participants[0]!.id}`, { is_host: false });
    return { id: meet.id, leave };
  };
  expect((await (await hosts(Spectator)).leave()).status).toBe(200);
  const { id, leave } = await hosts(Invited);
  expect((await leave()).body.error_code).toBe('last_admin');
  await answer(member, id, Approved);
  expect((await leave()).status).toBe(200);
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
  const anyMember = { create_meet_permission: GroupCreateMeetPermission.AdminMember };
  const club = await newClub(admin, [host, member], anyMember);
  // The host stays in charge as a member of the other club.
  const other = await newClub(stranger, [host], anyMember);
  const meet = await newMeet(host, { groups: [{ groupId: club.id }, { groupId: other.id }] });
  const everybody = { sport_level_ids: [2102], genders: [null], age_groups: [null], dry_run: true };
  const promote = () =>
    host.post(`/meets/${meet.id}/promotion`, { ...everybody, audience: PromoteMeetAudience.GROUP });
  expect((await promote()).body.reach).toBe(3);
  await admin.del(`/groups/${club.id}/users/${host.id}`);
  expect((await promote()).body.reach).toBe(1);
  const entry = await add(host, meet.id, entryFor(member));
  const insisted = await host.put(`/meets/${meet.id}/participants/${entry.id}`, { status: Approved });
  expect([entry.status, insisted.body.status]).toEqual([Invited, Invited]);
});
