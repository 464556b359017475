/*
 * Creates one post in a shared club feed and one in a private club, then lists requests that must
 * be refused. A row holds the caller, method, path and, where needed, the body.
 */
import { ContentChannelType, ContentType, GroupVisibility } from '../../contract/index.ts';
import { newClub } from '../testing.ts';
import { ok, people, permissionTable } from '../permissionTable.ts';

permissionTable('feeds refuse whoever lacks the role', async (server) => {
  const [admin, member, outsider] = people(server, 'Admin', 'Member', 'Outsider');
  const postIn = (group_id: number) => ({
    body: 'Hello',
    source_channel: { type: ContentChannelType.Group, group_id },
  });
  // The member belongs to this club, so that caller's rows test a missing role or authorship and
  // not missing membership.
  const post = postIn((await newClub(admin, [member])).id);
  const { content_id } = await ok(admin.post('/content', post));
  // The outsider is not added here, so reading, reacting and listing must all fail for them.
  const privateClub = await newClub(admin, [], { visibility: GroupVisibility.Private });
  const hidden = await ok(admin.post('/content', postIn(privateClub.id)));
  return [
    [outsider, 'post', '/content', post],
    [outsider, 'post', '/content', { body: 'Hello', parent_content_id: content_id }],
    [member, 'post', '/content', { ...post, type: ContentType.Announcement }],
    [member, 'put', `/content/${content_id}`, { body: 'Changed' }],
    [member, 'del', `/content/${content_id}`],
    [outsider, 'get', `/content/${hidden.content_id}`],
    [outsider, 'put', `/content/${hidden.content_id}/reactions`],
    [outsider, 'get', `/content/by-channel?type=${ContentChannelType.Group}&group_id=${privateClub.id}`],
  ];
});
