import { GroupCreateMeetPermission, GroupGateType, GroupType, GroupUserStatus } from '../clubs.ts';

/** A user in a club, and what decides on their rights. */
export interface ClubRole {
  type: GroupType;
  status: GroupUserStatus | null;
  /** Has the permission `ManageExternalClub`. */
  managesExternalClubs: boolean;
}

const { Admin, Member } = GroupUserStatus;

/** Staff run the external clubs, whatever their membership. */
export const administersClub = ({ type, status, managesExternalClubs }: ClubRole): boolean =>
  type === GroupType.External ? managesExternalClubs : status === Admin;

/** May invite people and answer their requests. */
export const handlesClubRequests = (role: ClubRole, gate: GroupGateType): boolean =>
  administersClub(role) || (role.status === Member && gate === GroupGateType.MemberGated);

export const createsClubMeets = (role: ClubRole, permission: GroupCreateMeetPermission): boolean =>
  administersClub(role) ||
  (role.type === GroupType.Standard &&
    role.status === Member &&
    permission === GroupCreateMeetPermission.AdminMember);
