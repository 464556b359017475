import { GroupCreateMeetPermission, GroupType, GroupUserStatus } from '../clubs.ts';
import { createsClubMeets } from './clubRights.ts';

const { Admin, Member, Request } = GroupUserStatus;
const { Admin: AdminsOnly, AdminMember } = GroupCreateMeetPermission;

test.each([
  [Admin, AdminsOnly, true],
  [Member, AdminsOnly, false],
  [Member, AdminMember, true],
  [Request, AdminMember, false],
])('with status %i and permission %i, somebody may create club meets: %s', (status, permission, may) => {
  const role = { type: GroupType.Standard, status, managesExternalClubs: false };
  expect(createsClubMeets(role, permission)).toBe(may);
});
