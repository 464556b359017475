import { GroupType, GroupUserStatus, GroupVisibility } from '../../contract/index.ts';

const { Admin, Member, Invited, Request, Denied } = GroupUserStatus;
type Status = GroupUserStatus | null;

interface Gate {
  type: GroupType;
  visibility: GroupVisibility;
  enable_auto_approval: boolean;
}

const approvesByItself = (club: Gate) =>
  club.type === GroupType.External ||
  (club.visibility === GroupVisibility.Public && club.enable_auto_approval);

/**
 * Where somebody stands who asks, accepts, declines or steps down. Undefined for what nobody can do alone. Whoever
 * declined an invitation and asks later is a newcomer like any other.
 */
export function ownStatus(before: Status, wanted: GroupUserStatus, club: Gate): Status | undefined {
  if (before === Admin || before === Member) {
    if (wanted === Admin && before !== Admin) return undefined;
    return wanted === Member ? Member : before;
  }
  if (wanted === Admin || wanted === Invited) return undefined;
  if (wanted === Denied) return before === Invited ? Denied : before;
  return before === Invited || approvesByItself(club) ? Member : Request;
}

/**
 * Where a handler puts somebody else. Nobody comes in without having asked or accepted, and an invitation lowers
 * nobody: for whoever has asked already, it is the answer.
 */
export function statusByHandler(
  before: Status,
  wanted: GroupUserStatus,
  isAdmin: boolean,
): Status | undefined {
  if (wanted === Request || wanted === Denied) return undefined;
  if (before === null || before === Denied || before === Invited) return Invited;
  if (wanted === Invited) return before === Request ? Member : before;
  if (wanted === before) return before;
  return isAdmin || (before === Request && wanted === Member) ? wanted : undefined;
}
