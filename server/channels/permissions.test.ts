/*
 * Sets up chats, a block and a withdrawn permission through the API, then returns rows of person,
 * method, path and optional body, which by the test's title are to be refused. The set-up calls
 * pass through `ok` and run in order, because later ones use ids from earlier ones and some rights
 * must be lost only after use.
 */
import { randomUUID } from 'node:crypto';
import { ChannelType, UserPermissions, UserRelationsType } from '../../contract/index.ts';
import { users } from '../core/data/users.ts';
import { ok, people, permissionTable } from '../permissionTable.ts';
import { newClub } from '../testing.ts';

permissionTable('chats refuse whoever lacks the role', async (server) => {
  const [admin, member, other, outsider, blocker] = people(
    server,
    'Admin',
    'Member',
    'Other',
    'Outsider',
    'Blocker',
  );
  // The caller is left out of `users`: `direct(member.id, other.id)`, posted by the admin, makes a
  // chat of three.
  const direct = (...ids: number[]) => ({
    id: randomUUID(),
    type: ChannelType.None,
    users: ids.map((user_id) => ({ user_id })),
  });
  const chat = `/channels/${(await ok(admin.post('/channels', direct(member.id, other.id)))).id}`;
  const say = async (path: string) =>
    `${path}/messages/${(await ok(admin.post(`${path}/messages`, { content: 'Hi' }))).message_id}`;
  // Both are the admin's messages, so the member's rows try to delete one and restore the other
  // without having written either.
  const [message, deleted] = [await say(chat), await say(chat)];
  await ok(admin.put(`${deleted}/deletion`));
  // Chat and message have to exist before the block. The later rows then show that posting,
  // reacting, adding people and renaming end in a chat that used to work.
  const blocked = `/channels/${(await ok(admin.post('/channels', direct(blocker.id)))).id}`;
  const beforeBlock = await say(blocked);
  await ok(
    blocker.post(`/users/${blocker.id}/relations`, {
      type: UserRelationsType.Block,
      target_user_id: admin.id,
    }),
  );
  const club = await newClub(admin);
  const [clubChat] = await ok(admin.get(`/channels/by-reference?type=${ChannelType.Group}&ids=${club.id}`));
  const staff = server.newPerson('Staff', { permissions: [UserPermissions.ManageProductFeedback] });
  const [support] = await ok(
    member.get(`/channels/by-reference?type=${ChannelType.CustomerFeedback}&ids=${member.id}`),
  );
  // Staff reads the chat while still permitted, so the first three rows come from someone who has
  // had access, not from a stranger.
  await ok(staff.get(`/channels/${support.id}/messages`));
  users.patch(staff.id, { permissions: [] });
  return [
    [staff, 'get', `/channels/${support.id}`],
    [staff, 'get', `/channels/${support.id}/messages`],
    [staff, 'post', `/channels/${support.id}/messages`, { content: 'Hi' }],
    [admin, 'del', `/channels/${clubChat.id}`],
    [admin, 'post', `/players/${blocker.id}/sport-profiles/2/build`],
    [outsider, 'get', chat],
    [outsider, 'get', `${chat}/messages`],
    [outsider, 'get', `${chat}/users`],
    [outsider, 'post', `${chat}/messages`, { content: 'Hi' }],
    [member, 'put', chat, { name: 'Mine' }],
    [member, 'del', chat],
    [member, 'post', `${chat}/users/${outsider.id}`],
    [member, 'del', `${chat}/users/${other.id}`],
    [member, 'put', `${chat}/users/${other.id}/archival`, { is_archived: true }],
    [member, 'put', `${message}/deletion`],
    [member, 'del', `${deleted}/deletion`],
    [admin, 'post', '/channels', direct(blocker.id, other.id)],
    [admin, 'post', `${blocked}/messages`, { content: 'Hi' }],
    [admin, 'put', `${beforeBlock}/reactions`, { reaction: null }],
    [admin, 'post', `${blocked}/users/${other.id}`],
    [admin, 'put', blocked, { name: 'Read this' }],
  ];
});
