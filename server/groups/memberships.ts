import {
  ErrorCode,
  GroupGateType,
  GroupType,
  GroupUserStatus,
  GroupVisibility,
  UserPermissions,
  UserStatus,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { conflict, forbidden, invalid } from '../core/http/errors.ts';
import { MARKS } from '../core/data/linkKinds.ts';
import { links } from '../core/data/links.ts';
import { notify, withdrawNotice } from '../core/live/notify.ts';
import { isActive, type User } from '../core/data/users.ts';
import {
  areBlocked,
  blockedFor,
  may,
  need,
  restoreLink,
  revokeLink,
  wasRemoved,
} from '../core/auth/permissions.ts';
import { recentViewers, publish } from '../core/live/publish.ts';
import { isDoneSince } from '../core/seen.ts';
import { permissionsChanged } from '../users/index.ts';
import { mayAskToJoin, type ClubAccess } from './access.ts';
import {
  AROUND_CLUB,
  CLUB,
  clubs,
  IN_CLUB,
  isIn,
  memberships,
  membershipOf,
  membershipsOf,
  otherAdminOf,
  type Club,
  type Membership,
} from './clubs.ts';
import { membershipChanged } from './events.ts';
import {
  askedToJoinClubNotice,
  invitedToClubNotice,
  letIntoClubNotice,
  mutedInClubNotice,
  newAdminNotice,
  noLongerAdminNotice,
  notInClubNotice,
  nowRunsClubNotice,
  removedFromClubNotice,
  unmutedInClubNotice,
} from './notices.ts';
import { ownStatus, statusByHandler } from './rules.ts';

const { Admin, Member, Invited, Request } = GroupUserStatus;

/** The audience for live updates: members, invited and requesting users, and recent viewers. */
function* audienceOf(clubId: number): Iterable<number> {
  yield* links.people(CLUB, clubId, AROUND_CLUB);
  yield* recentViewers(CLUB, clubId);
}

export const publishClub = (clubId: number): void =>
  publish('load_group', { group_id: clubId }, { users: audienceOf(clubId) });

/** All membership status changes must go through here. */
export function setStatus(
  club: Club,
  userId: number,
  wanted: GroupUserStatus,
  by: number | null,
): Membership {
  const before = membershipOf(club.id, userId);
  if (before?.status === wanted) return before;
  checkLastAdmin(club, before, wanted);
  // The last admin may have closed their account when nobody else was in.
  const takesOver = wanted === Member && club.type !== GroupType.External && !otherAdminOf(club.id, userId);
  const status = takesOver ? Admin : wanted;
  const entered = !isIn(before) || !isIn({ status });
  const wasMuted = !before && links.get(userId, MARKS.group.muted, club.id) != null;
  if (wasMuted) links.drop(userId, MARKS.group.muted, club.id);
  const saved = memberships.add({
    is_mute: wasMuted,
    is_pinned: false,
    is_active: true,
    joined_at: 0,
    ...before,
    id: `${club.id}.${userId}`,
    group_id: club.id,
    user_id: userId,
    status,
    ...(entered && { joined_at: clock.now() }),
    ...(status === Admin && { is_mute: false }),
  });
  links.set(userId, CLUB, club.id, status, saved.joined_at);
  if (status === Invited || isIn(saved)) restoreLink(userId, CLUB, club.id);
  membershipChanged.emit({ club, userId, before: before?.status ?? null, now: status, by });
  if (takesOver) notify([userId], nowRunsClubNotice, aboutClub(club), null);
  publishClub(club.id);
  return saved;
}

/** Returns false if there was no membership. */
export function removeMembership(club: Club, userId: number, by: number | null): boolean {
  const before = membershipOf(club.id, userId);
  if (!before) return false;
  checkLastAdmin(club, before, null);
  memberships.remove(before.id);
  links.drop(userId, CLUB, club.id);
  if (by != null && by !== userId) {
    revokeLink(userId, CLUB, club.id, isIn(before));
    if (isIn(before)) notify([userId], removedFromClubNotice, aboutClub(club), by);
    else if (before.status === Request) notify([userId], notInClubNotice, aboutClub(club), by);
    else if (before.status === Invited)
      withdrawNotice(userId, invitedToClubNotice, { ...aboutClub(club), by: '' });
  }
  if (before.is_mute) links.set(userId, MARKS.group.muted, club.id, 1, clock.now());
  dropTags(club.id, userId);
  membershipChanged.emit({ club, userId, before: before.status, now: null, by });
  publishClub(club.id);
  const left = club.visibility === GroupVisibility.Private ? 'delete_group' : 'load_group';
  publish(left, { group_id: club.id }, { users: [userId] });
  return true;
}

/** A club must keep an admin who can look after it, except for external clubs, which the staff manages. */
function checkLastAdmin(club: Club, before: Membership | null, now: GroupUserStatus | null): void {
  if (club.type === GroupType.External || before?.status !== Admin || now === Admin) return;
  if (otherAdminOf(club.id, before.user_id) == null) throw conflict('last_admin');
}

function dropTags(clubId: number, userId: number): void {
  const isHolder = (holder: { user_id: number }) => holder.user_id === userId;
  if (!clubs.get(clubId)!.tags.some((tag) => tag.users.some(isHolder))) return;
  clubs.edit(clubId, (club) => {
    for (const tag of club.tags) tag.users = tag.users.filter((holder) => !isHolder(holder));
  });
}

/** Handles requesting, accepting, declining, following and stepping down. */
export function changeOwnStatus(viewer: User, club: Club, wanted: GroupUserStatus, token: string | null) {
  need(mayAskToJoin(viewer, club, token));
  const before = membershipOf(club.id, viewer.id)?.status ?? null;
  // Otherwise a removed member would be back at once.
  const mustAsk = wasRemoved(viewer.id, CLUB, club.id);
  const status = ownStatus(before, wanted, mustAsk ? { ...club, enable_auto_approval: false } : club);
  if (status === undefined) throw forbidden();
  if (status === null) throw conflict(ErrorCode.UserNotPartOfGroup);
  const saved = setStatus(club, viewer.id, status, viewer.id);
  if (status === Request && before !== Request) {
    const about = { ...aboutClub(club), name: viewer.name, wasRemoved: mustAsk };
    notify(handlersOf(club, mustAsk), askedToJoinClubNotice, about, viewer.id);
  }
  return saved;
}

/**
 * For a club that begins to let everybody in. Whoever was removed, or has a block with an admin, goes on waiting for an
 * admin's answer.
 */
export function acceptRequests(club: Club, by: User): void {
  const blocked = new Set(membershipsOf(club.id, [Admin]).flatMap(({ user_id }) => [...blockedFor(user_id)]));
  for (const { user_id } of membershipsOf(club.id, [Request])) {
    if (blocked.has(user_id) || wasRemoved(user_id, CLUB, club.id)) continue;
    setStatus(club, user_id, Member, by.id);
    notify([user_id], letIntoClubNotice, aboutClub(club), by.id);
  }
}

export function changeStatusOf(
  person: User,
  { club, viewer, isAdmin, isHandler }: ClubAccess,
  wanted: GroupUserStatus,
  seen: GroupUserStatus | null,
) {
  need(isHandler);
  if (!isAdmin && wasRemoved(person.id, CLUB, club.id)) throw conflict('removed_by_admin');
  const held = membershipOf(club.id, person.id);
  const before = held?.status ?? null;
  // Whoever else has accepted the request may have made them an admin.
  if (isDoneSince({ seen, now: before, wanted }, IN_CLUB) && wanted === Member) return held!;
  const status = statusByHandler(before, wanted, isAdmin);
  if (status == null) throw status === null ? invalid() : forbidden();
  const listsChanged = status !== before;
  if (listsChanged && status === Invited)
    need(
      club.type === GroupType.Standard &&
        person.status === UserStatus.Active &&
        !areBlocked(viewer.id, person.id),
    );
  const saved = setStatus(club, person.id, status, viewer.id);
  if (listsChanged && status === Invited)
    notify([person.id], invitedToClubNotice, { ...aboutClub(club), by: viewer.name }, viewer.id);
  const tell = (kind: typeof letIntoClubNotice) => notify([person.id], kind, aboutClub(club), viewer.id);
  if (before === Request && isIn(saved)) tell(letIntoClubNotice);
  else if (before === Member && status === Admin) tell(newAdminNotice);
  else if (before === Admin && status === Member) tell(noLongerAdminNotice);
  return saved;
}

/** An administrator is never muted. */
export function setMute(club: Club, membership: Membership, isMute: boolean, by: User): Membership {
  const is_mute = isMute && membership.status !== Admin;
  if (membership.is_mute === is_mute) return membership;
  const saved = memberships.patch(membership.id, { is_mute });
  if (is_mute) notify([saved.user_id], mutedInClubNotice, aboutClub(club), by.id);
  // An invitation unmutes a former member, who can't write yet.
  else if (isIn(saved)) notify([saved.user_id], unmutedInClubNotice, aboutClub(club), by.id);
  publishClub(club.id);
  return saved;
}

/** These settings are private, so only the member's own devices are updated. */
export function setOwnSwitches(
  own: Membership,
  switches: { is_pinned?: boolean; is_active?: boolean },
): Membership {
  publish('load_group', { group_id: own.group_id }, { users: [own.user_id] });
  return memberships.patch(own.id, switches);
}

const aboutClub = (club: Club) => ({ id: club.id, club: club.name });

function handlersOf(club: Club, onlyAdmins: boolean): number[] {
  const isForAll = club.gate_type === GroupGateType.MemberGated && !onlyAdmins;
  return links.people(CLUB, club.id, isForAll ? [Admin, Member] : [Admin]);
}

/** Other admins first, then the member who joined first. The staff runs external clubs. */
function successorOf(club: Club, userId: number): Membership | undefined {
  const others = (status: GroupUserStatus) =>
    membershipsOf(club.id, [status]).find(
      ({ user_id, is_mute }) => user_id !== userId && !is_mute && isActive(user_id),
    );
  return club.type === GroupType.External ? undefined : (others(Admin) ?? others(Member));
}

/**
 * Ends a user's membership, or makes an admin a member again. If they are the only admin, the member who joined first
 * takes over.
 */
export function resign(club: Club, userId: number, status: typeof Member | null = null): void {
  if (membershipOf(club.id, userId)?.status === Admin) {
    const successor = successorOf(club, userId);
    if (!successor && club.type !== GroupType.External) return;
    if (successor?.status === Member) {
      setStatus(club, successor.user_id, Admin, null);
      notify([successor.user_id], nowRunsClubNotice, aboutClub(club), null);
    }
  }
  if (status) setStatus(club, userId, status, null);
  else removeMembership(club, userId, null);
}

/**
 * An account that is blocked or marked for deletion stays a member, so that it finds its clubs if it is restored. A
 * deleted one leaves.
 */
export function leaveClubs({ id, status }: User): void {
  const isDeleted = status === UserStatus.Deleted;
  for (const { object_id, status: held } of links.of<number>(id, CLUB))
    if (isDeleted || held !== Member)
      resign(clubs.get(object_id)!, id, held === Admin && !isDeleted ? Member : null);
}

/** The staff who run an external club are its admins, also in its chat, while they have the permission. */
permissionsChanged.on((user) => {
  if (may(user, UserPermissions.ManageExternalClub)) return;
  for (const { object_id } of links.of<number>(user.id, CLUB, { status: Admin })) {
    const club = clubs.get(object_id)!;
    if (club.type === GroupType.External) setStatus(club, user.id, Member, null);
  }
});
