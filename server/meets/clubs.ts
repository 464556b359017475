import { GroupUserStatus, UserPermissions, type Id } from '../../contract/index.ts';
import {
  CLUB,
  hostClubsIn,
  isIn,
  isMemberWith,
  mayCreateMeet,
  membersOf,
  membershipOf,
} from '../groups/index.ts';
import { invalid } from '../core/http/errors.ts';
import type { Input } from '../core/http/input.ts';
import { links } from '../core/data/links.ts';
import type { User } from '../core/data/users.ts';
import { may, need, wasRemoved } from '../core/auth/permissions.ts';
import type { Meet, MeetDocument } from './stored.ts';

export const isForMember = (userId: Id, meet: Pick<Meet, 'groups'>) =>
  meet.groups.some(({ groupId, groupTagIds }) => isMemberWith(groupId, userId, groupTagIds));

export const isInClubOf = (userId: Id, meet: Pick<Meet, 'groups'>) =>
  meet.groups.some(({ groupId }) => isIn(membershipOf(groupId, userId)));

/** Whether the members of the meet's clubs trust this user to make one of them host instead: an admin, or staff. */
export const isTrustedBy = (user: User, { groups }: Pick<Meet, 'groups'>) =>
  groups.some(({ groupId }) => membershipOf(groupId, user.id)?.status === GroupUserStatus.Admin) ||
  may(user, UserPermissions.AddFromCommunity);

/** The meet's clubs, except those that have removed this host, who may no longer reach their members. */
export const clubsReachedBy = (host: User, { groups }: Pick<Meet, 'groups'>) => ({
  groups: groups.filter(({ groupId }) => !wasRemoved(host.id, CLUB, groupId)),
});

export const membersFor = (groups: Meet['groups']): Id[] => [
  ...new Set(groups.flatMap(({ groupId, groupTagIds }) => membersOf(groupId, groupTagIds))),
];

export const clubsOf = (userId: Id): Id[] =>
  links
    .of<Id>(userId, CLUB)
    .filter(({ status }) => isIn({ status: status as GroupUserStatus }))
    .map((link) => link.object_id);

/** Reads the meet's clubs. Adding a club requires permission to create meets in it. */
export function clubLinksIn(
  input: Input,
  viewer: User,
  before: Meet['groups'],
): MeetDocument['groups'] | undefined {
  if (!input.has('groups')) return undefined;
  return hostClubsIn(input.records('groups'), 'groupId').map(({ club, link }) => {
    need(before.some(({ groupId }) => groupId === club.id) || mayCreateMeet(viewer, club));
    const wanted = link.texts('groupTagIds');
    const groupTagIds = club.tags.map(({ id }) => id).filter((id) => wanted.includes(id));
    // Dropping all unknown tags would open the meet to every member.
    if (wanted.length && !groupTagIds.length) throw invalid('tags_deleted');
    return { groupId: club.id, groupTagIds };
  });
}
