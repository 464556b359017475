import { GroupType, GroupUserStatus, GroupVisibility } from '../../contract/index.ts';

const { Admin, Member, Invited, Request, Denied } = GroupUserStatus;
type Status = GroupUserStatus | null;

interface Gate {
  type: GroupType;
  visibility: GroupVisibility;
  enable_auto_approval: boolean;
}

export const approvesByItself = (club: Gate) =>
  club.type === GroupType.External ||
  (club.visibility === GroupVisibility.Public && club.enable_auto_approval);

/**
 * The status that results from a user's own request, acceptance, decline or step-down. Undefined if not
 * allowed. A user who declined an invitation is treated as a newcomer if they request later.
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
 * The status that results from a handler's change to another user. Nobody becomes a member without requesting
 * or accepting. An invitation never demotes, and it approves a pending request.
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
