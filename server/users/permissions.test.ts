/*
 * Lists requests about a person's account, coach profile, DUPR link and reviews that the named
 * caller must be refused. The setup makes an owner, an unrelated person, a staff member and an
 * Admin, and a row pairs one of them with a method, a path and sometimes a body. The rows are
 * built last, because they need the ids from the setup.
 */
import { ReviewType, UserPermissions, UserRole, UserStatus } from '../../contract/index.ts';
import { newClub } from '../testing.ts';
import { ok, people, permissionTable, pictureOf } from '../permissionTable.ts';

permissionTable('accounts and profiles refuse everybody but their owner and the staff', async (server) => {
  const [owner, other] = people(server, 'Owner', 'Other');
  const staff = server.newPerson('Staff', { permissions: [UserPermissions.ManageUsers] });
  const admin = server.newPerson('Admin', { role: UserRole.Admin });
  const user = `/users/${owner.id}`;
  // The owner posts this profile, so the rows with `other` on its path meet a record that exists
  // and belongs to somebody else.
  const coach = `/coaches/${(await ok(owner.post('/coaches', { sport_id: 2 }))).id}`;
  const club = await newClub(owner);
  const permission = UserPermissions.AssumeAdmin;
  // Staff rows probe the limits of ManageUsers, such as changing one's own permissions or an
  // Admin's status. Owner rows show that owning the path isn't enough when the body names another
  // person's picture or a DUPR id.
  return [
    [other, 'get', user],
    [other, 'put', user, { username: 'taken.over' }],
    [other, 'del', user],
    [other, 'put', `${user}/profile`, { name: 'Changed' }],
    [other, 'put', `${user}/avatar`, { data: null }],
    [other, 'put', `${user}/devices`, { device_id: 'mine' }],
    [other, 'get', `${user}/relations`],
    [other, 'get', `${user}/badges`],
    [other, 'put', `${user}/permissions`, { permission }],
    [other, 'put', `${user}/status`, { status: UserStatus.Deleting }],
    [staff, 'put', `/users/${staff.id}/permissions`, { permission }],
    [staff, 'put', `/users/${admin.id}/status`, { status: UserStatus.Deleting }],
    [staff, 'put', user, { password: 'a new password' }],
    [staff, 'put', '/admin/assume', { group_id: club.id }],
    [other, 'get', coach],
    [other, 'put', coach, { notes: 'Changed' }],
    [other, 'del', coach],
    [owner, 'post', `${coach}/media`, { media_id: pictureOf(other) }],
    [other, 'put', `/dupr/${owner.id}/sync`],
    [owner, 'put', `/dupr/${owner.id}/sync`, { dupr_id: 'ABC123' }],
    [other, 'del', `/dupr/${owner.id}`],
    [other, 'post', `/reviews/${owner.id}`, { review_type: ReviewType.Endorsement, body: 'Great' }],
    [
      other,
      'put',
      '/reviews/archive',
      { source_user_id: other.id, target_user_id: owner.id, is_archived: true },
    ],
  ];
});
