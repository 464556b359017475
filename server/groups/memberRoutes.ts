import {
  ErrorCode,
  GroupUserStatus,
  type ClubMembershipRecord,
  type ClubUserStatusMap,
} from '../../contract/index.ts';
import { oneOf, orNull } from '../core/http/input.ts';
import type { Call } from '../core/http/call.ts';
import { invalid, notFound } from '../core/http/errors.ts';
import { users } from '../core/data/users.ts';
import { isSelf, need } from '../core/auth/permissions.ts';
import type { Routes } from '../core/http/routes.ts';
import { isDoneSince } from '../core/seen.ts';
import { matches } from '../players/index.ts';
import {
  administeredClub,
  existingClub,
  requireClubFrontPage,
  clubFrontPage,
  type ClubAccess,
} from './access.ts';
import { attendanceOf } from './activities.ts';
import {
  AROUND_CLUB,
  clubs,
  IN_CLUB,
  isIn,
  memberships,
  membershipOf,
  membershipsOf,
  type Club,
  type Membership,
} from './clubs.ts';
import { changeOwnStatus, changeStatusOf, removeMembership, setMute, setOwnSwitches } from './memberships.ts';
import { membershipRecord, ownMembershipRecord } from './records.ts';

const { Admin, Request } = GroupUserStatus;

/** The membership statuses that the viewer may see of other users. */
const visibleStatuses = ({ isHandler, isInside }: ClubAccess): readonly GroupUserStatus[] =>
  isHandler ? AROUND_CLUB : isInside ? IN_CLUB : [Admin];

const recordFor = ({ viewer }: Pick<ClubAccess, 'viewer'>, membership: Membership): ClubMembershipRecord =>
  isSelf(viewer, membership.user_id) ? ownMembershipRecord(membership) : membershipRecord(membership);

const nameOf = ({ user_id }: Membership) => users.get(user_id)?.name ?? '';
const ORDERS: Record<string, (a: Membership, b: Membership) => number> = {
  joined_at: (a, b) => b.joined_at - a.joined_at,
  alphabetical: (a, b) => nameOf(a).localeCompare(nameOf(b)),
};

function requestedMemberships(access: ClubAccess, { input }: Call): Membership[] {
  const wanted = input.integers('status');
  const status = visibleStatuses(access).filter((known) => !wanted.length || wanted.includes(known));
  const ids = new Set(input.integers('userIds'));
  const keyword = input.text('keyword')?.trim();
  const list = membershipsOf(access.club.id, status)
    .filter(({ user_id }) => !ids.size || ids.has(user_id))
    .filter(({ user_id }) => !keyword || matches(users.get(user_id)!, keyword));
  const sortBy = input.text('sortBy');
  if (!sortBy) return list;
  if (!Object.hasOwn(ORDERS, sortBy)) throw invalid();
  return list.toSorted(ORDERS[sortBy]);
}

/** Changes the viewer's own status, or their `is_pinned` and `is_active` settings. */
function changeOwnMembership({ viewer, input }: Call, club: Club): Membership {
  const own = membershipOf(club.id, viewer.id);
  const [isPinned, isActive] = [input.flag('is_pinned'), input.flag('is_active')];
  if (isPinned == null && isActive == null) {
    const wanted = oneOf(GroupUserStatus, input.integer('status') ?? own?.status);
    const seen = orNull(GroupUserStatus, input.integer('seen_status'));
    // A late answer to an invitation changes nothing for a member, who may have become an admin since.
    if (own && seen !== null && !isIn({ status: seen }) && isIn(own)) return own;
    return changeOwnStatus(viewer, club, wanted, input.text('access_token'));
  }
  if (!own) throw invalid(ErrorCode.UserNotPartOfGroup);
  return setOwnSwitches(own, {
    ...(isPinned != null && { is_pinned: isPinned }),
    ...(isActive != null && { is_active: isActive }),
  });
}

function changeOtherMembership({ viewer, input }: Call, club: Club, userId: number): Membership {
  const person = users.get(userId);
  if (!person) throw notFound();
  const access = requireClubFrontPage(viewer, club);
  const wanted = oneOf(GroupUserStatus, input.integer('status') ?? membershipOf(club.id, userId)?.status);
  const saved = changeStatusOf(person, access, wanted, orNull(GroupUserStatus, input.integer('seen_status')));
  const isMute = input.flag('is_mute');
  return access.isAdmin && isMute != null ? setMute(club, saved, isMute, viewer) : saved;
}

export function memberRoutes(on: Routes): void {
  on.get('/groups/:id/users', (call) => {
    const access = clubFrontPage(call);
    const { offset, limit } = call.input.page(200);
    const page = requestedMemberships(access, call).slice(offset, offset + limit);
    return { group_users: page.map((membership) => recordFor(access, membership)) };
  });

  on.get('/groups/:id/users/status', (call) => {
    const { club, isHandler } = clubFrontPage(call);
    need(isHandler);
    const map: ClubUserStatusMap = {};
    for (const { status, user_id } of memberships.where({ group_id: club.id }))
      (map[status] ??= []).push(user_id);
    return map;
  });

  on.get('/groups/:id/users/:user', (call) => {
    const access = clubFrontPage(call);
    const membership = membershipOf(access.club.id, call.id('user'));
    const isKnown = (of: Membership) =>
      isSelf(call.viewer, of.user_id) || access.isHandler || visibleStatuses(access).includes(of.status);
    if (!membership || !isKnown(membership)) throw notFound();
    return recordFor(access, membership);
  });

  on.put('/groups/:id/users/:user', (call) => {
    const [club, userId] = [existingClub(call.id()), call.id('user')];
    const isOwn = isSelf(call.viewer, userId);
    return recordFor(
      call,
      isOwn ? changeOwnMembership(call, club) : changeOtherMembership(call, club, userId),
    );
  });

  on.del('/groups/:id/users/:user', (call) => {
    const [club, userId] = [clubs.get(call.id()), call.id('user')];
    const membership = club && membershipOf(club.id, userId);
    if (!membership) throw invalid(ErrorCode.UserNotPartOfGroup);
    const access = isSelf(call.viewer, userId) ? null : requireClubFrontPage(call.viewer, club);
    if (access) need(access.isHandler);
    // Declining a request or an invitation doesn't remove somebody who has become a member meanwhile.
    const seen = orNull(GroupUserStatus, call.input.integer('status'));
    const change = { seen, now: membership.status, wanted: null };
    if (isDoneSince(change, IN_CLUB, access ? 'already_member' : undefined)) return;
    if (access) need(access.isAdmin || membership.status === Request);
    removeMembership(club, userId, call.viewer.id);
  });

  on.get('/groups/:id/users/:user/attendance', (call) =>
    attendanceOf(administeredClub(call).club.id, call.id('user')),
  );
}
