import { randomUUID } from 'node:crypto';
import { GroupType, GroupUserStatus, GroupVisibility } from '../../contract/index.ts';
import { newClub } from '../testing.ts';
import { ok, people, permissionTable, pictureOf } from '../permissionTable.ts';

permissionTable('clubs refuse whoever lacks the role', async (server) => {
  const [admin, member, other, outsider] = people(server, 'Admin', 'Member', 'Other', 'Outsider');
  const { Admin, Invited, Member } = GroupUserStatus;
  const { id, sport_id, community_id } = await newClub(admin, [member, other]);
  const club = `/groups/${id}`;
  const tag = `${club}/tags/${(await ok(admin.post(`${club}/tags`, { id: randomUUID(), tag: 'Regulars' }))).id}`;
  const picture = pictureOf(other);
  await ok(other.post(`${club}/media`, { media_id: picture }));
  const hidden = `/groups/${(await newClub(admin, [], { visibility: GroupVisibility.Private })).id}`;
  return [
    [member, 'put', club, { name: 'Mine' }],
    [member, 'put', `${club}/avatar`, { data: null }],
    [member, 'put', `${club}/payment-info`, { payment_info: 'To me' }],
    [member, 'del', club],
    [member, 'get', `${club}/access`],
    [member, 'put', `${club}/access_token`],
    [member, 'post', '/groups', { name: 'Outside', type: GroupType.External, sport_id, community_id }],
    [member, 'get', `${club}/users/status`],
    [member, 'get', `${club}/users/${other.id}/attendance`],
    [member, 'put', `${club}/users/${member.id}`, { status: Admin }],
    [member, 'put', `${club}/users/${outsider.id}`, { status: Invited }],
    [member, 'del', `${club}/users/${other.id}`],
    [member, 'post', `${club}/tags`, { id: randomUUID(), tag: 'Friends' }],
    [member, 'put', tag, { tag: 'Friends' }],
    [member, 'del', tag],
    [member, 'put', `${tag}/users/${member.id}`],
    [outsider, 'get', `${tag}/users`],
    [outsider, 'post', `${club}/media`, { media_id: pictureOf(outsider) }],
    [member, 'post', `${club}/media`, { media_id: pictureOf(member), is_cover: true }],
    [member, 'post', `${club}/media`, { media_id: pictureOf(other) }],
    [member, 'del', `${club}/media/${picture}`],
    [outsider, 'get', hidden],
    [outsider, 'get', `${hidden}/activities`],
    [outsider, 'put', `${hidden}/users/${outsider.id}`, { status: Member }],
  ];
});
