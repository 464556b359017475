/*
 * Checks over HTTP who may take host or admin roles, and what is left of staff powers once a
 * permission is gone. Each test starts its own server and closes it in a finally block, so that a
 * failed expectation does not leave it running. Roles are judged by their effects: records read
 * back, or the status of later requests.
 */
import {
  ChannelType,
  GroupType,
  GroupUserStatus,
  GroupVisibility,
  MeetParticipantStatus,
  UserPermissions,
} from '../../contract/index.ts';
import { newCompetition } from '../competitions/testing.ts';
import { newMeet } from '../meets/testing.ts';
import { newClub, startServer } from '../testing.ts';

test('only staff can make themselves host or admin', async () => {
  const server = await startServer();
  try {
    const [ana, staff] = [
      server.newPerson('Ana'),
      server.newPerson('Sam', { permissions: [UserPermissions.AssumeAdmin] }),
    ];
    const about = { name: 'Evenings', community_id: 1, sport_id: 2, duration: 3600 };
    const start_datetime = Math.floor(Date.now() / 1000) + 86400;
    const meet = (await ana.post('/meets', { ...about, start_datetime, num_players: 4 })).body;
    const club = (await ana.post('/groups', about)).body;
    expect((await ana.put('/admin/assume', { meet_id: meet.id })).status).toBe(403);
    expect((await staff.put('/admin/assume', { meet_id: meet.id })).status).toBe(204);
    expect((await staff.put('/admin/assume', { group_id: club.id })).status).toBe(204);
    // Staff pass the permission check, so an unknown meet gives 404 here and not 403.
    expect((await staff.put('/admin/assume', { meet_id: 999 })).status).toBe(404);
    const { participants } = (await staff.get(`/meets/${meet.id}`)).body;
    // Staff who were not in the meet enter it as a spectator who is also host.
    const own = { reference_id: staff.id, is_host: true, status: MeetParticipantStatus.Spectator };
    expect(participants).toContainEqual(expect.objectContaining(own));
    const membership = (await staff.get(`/groups/${club.id}/users/${staff.id}`)).body;
    expect(membership.status).toBe(GroupUserStatus.Admin);
  } finally {
    await server.close();
  }
});

test('what staff made themselves admin of ends with the permission', async () => {
  const server = await startServer();
  try {
    const permissions = [UserPermissions.AssumeAdmin];
    const [ana, staff] = [server.newPerson('Ana'), server.newPerson('Sam', { permissions })];
    const boss = server.newPerson('Boss', { permissions: [UserPermissions.ManageUsers] });
    const [club, meet] = [
      await newClub(ana, [], { visibility: GroupVisibility.Private }),
      await newMeet(ana),
    ];
    const competition = await newCompetition(ana, {});
    const paths = [`/groups/${club.id}`, `/meets/${meet.id}`, `/competitions/${competition.id}`];
    // Tries one edit per kind of object. Promise.all keeps the order of `paths`, so the statuses
    // line up with it.
    const rename = async () =>
      Promise.all(paths.map(async (path) => (await staff.put(path, { name: 'New' })).status));
    // One request per id, because a single request assumes only the first kind that it finds.
    for (const wanted of [{ group_id: club.id }, { meet_id: meet.id }, { competition_id: competition.id }])
      await staff.put('/admin/assume', wanted);
    expect(await rename()).toEqual([200, 200, 200]);
    // Staff already hold this permission; sending it again takes it away, as the refusals below
    // show.
    await boss.put(`/users/${staff.id}/permissions`, { permission: UserPermissions.AssumeAdmin });
    expect(await rename()).toEqual([403, 403, 403]);
    // The club is private, so a refused read shows that staff are out of it and not merely demoted
    // to member.
    expect((await staff.get(paths[0]!)).status).toBe(403);
  } finally {
    await server.close();
  }
});

test('staff who no longer run external clubs are ordinary members of their chats', async () => {
  const server = await startServer();
  try {
    const permission = UserPermissions.ManageExternalClub;
    const [fan, staff] = [server.newPerson('Ana'), server.newPerson('Sam', { permissions: [permission] })];
    const boss = server.newPerson('Boss', { permissions: [UserPermissions.ManageUsers] });
    const club = await newClub(staff, [fan], { type: GroupType.External });
    const [chat] = (await fan.get(`/channels/by-reference?type=${ChannelType.Group}&ids=${club.id}`)).body;
    // Posts a new message each time, so that the second attempt does not meet one that is already
    // deleted.
    const deletion = async () => {
      const { message_id } = (await fan.post(`/channels/${chat.id}/messages`, { content: 'Hi' })).body;
      return (await staff.put(`/channels/${chat.id}/messages/${message_id}/deletion`)).status;
    };
    expect(await deletion()).toBe(200);
    await boss.put(`/users/${staff.id}/permissions`, { permission });
    // Having created the club does not help: without the permission, staff cannot delete another
    // member's message.
    expect(await deletion()).toBe(403);
  } finally {
    await server.close();
  }
});
