/*
 * Gives staff the admin or host role in an object and ends it when their permission goes. Each
 * kind of object has a function returning the same role interface, so granting and revoking are
 * written once. Granting leaves a timed mark among the user's links; the permission listener walks
 * these marks, ends the roles that still stem from them and drops the marks.
 */
import { GroupUserStatus, UserPermissions, type Id } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { MARKS } from '../core/data/linkKinds.ts';
import { links } from '../core/data/links.ts';
import { notFound } from '../core/http/errors.ts';
import type { Input } from '../core/http/input.ts';
import type { User } from '../core/data/users.ts';
import { may } from '../core/auth/permissions.ts';
import { clubs, membershipOf, resign, setStatus } from '../groups/index.ts';
import { adminRoleInCompetition, type AdminRole } from './hooks.ts';
import { changeMeet, entryOf, hostsOf, isOut, makeHost, meets } from '../meets/index.ts';
import { permissionsChanged } from '../users/index.ts';

function roleInClub(user: User, id: Id): AdminRole | null {
  const club = clubs.get(id);
  if (!club) return null;
  const own = membershipOf(id, user.id);
  return {
    isHeld: own?.status === GroupUserStatus.Admin,
    entered: own?.joined_at ?? null,
    assume: () => void setStatus(club, user.id, GroupUserStatus.Admin, user.id),
    resign: (isLeaving) => resign(club, user.id, isLeaving ? null : GroupUserStatus.Member),
  };
}

function roleInMeet(user: User, id: Id): AdminRole | null {
  const meet = meets.get(id);
  if (!meet) return null;
  const own = entryOf(meet, user.id);
  return {
    isHeld: own?.is_host ?? false,
    entered: own?.created_at ?? null,
    assume: () => void changeMeet(id, { by: user.id }, (draft) => makeHost(draft, user.id)),
    resign() {
      // The only host stays, as the meet would otherwise have none.
      if (hostsOf(meet).length === 1) return;
      changeMeet(id, { by: null }, (draft) => {
        const held = entryOf(draft, user.id)!;
        held.is_host = false;
        if (isOut(held)) draft.participants = draft.participants.filter((entry) => entry !== held);
      });
    },
  };
}

const ROLES = {
  competition: adminRoleInCompetition,
  meet: roleInMeet,
  group: roleInClub,
};

/** Lets staff make themselves admin of a club or competition, or host of a meet. */
export function assumeAdmin(viewer: User, input: Input): void {
  const [competition, meet, club] = [
    input.text('competition_id'),
    input.integer('meet_id'),
    input.integer('group_id'),
  ];
  // Returns whether the object exists, not whether anything changed.
  const assume = (kind: keyof typeof ROLES, id: Id | string | null): boolean => {
    const role = id == null ? null : ROLES[kind](viewer, id as never);
    // A role already held gets no mark, so regular admins keep theirs when the permission ends.
    if (role?.isHeld === false) {
      role.assume();
      // The time is read after the role is assumed, so that a fresh entry is not later than its
      // mark.
      links.set(viewer.id, MARKS[kind].assumed, id!, 1, clock.now());
    }
    return role != null;
  };
  // The first object found wins: with both a valid competition_id and a group_id, the club is left
  // alone.
  if (!assume('competition', competition) && !assume('meet', meet) && !assume('group', club))
    throw notFound();
}

/** The roles end with the permission, unless the user has left since and come back in the regular way. */
permissionsChanged.on((user) => {
  if (may(user, UserPermissions.AssumeAdmin)) return;
  for (const kind of Object.keys(ROLES) as (keyof typeof ROLES)[])
    for (const { object_id, time } of links.of(user.id, MARKS[kind].assumed)) {
      // With a mark at 1000, a user who entered at 999 or 1000 came in through the role and is
      // taken out. One who entered at 400 only loses the role, and one who entered at 1200 keeps
      // it.
      const role = ROLES[kind](user, object_id as never);
      // A new second may have begun while the role was assumed.
      if (role?.isHeld && role.entered! <= time) role.resign(time - role.entered! <= 1);
      links.drop(user.id, MARKS[kind].assumed, object_id);
    }
});
