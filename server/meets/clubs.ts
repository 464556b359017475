import { GroupUserStatus, UserPermissions, type Id } from '../../contract/index.ts';
import {
  CLUB,
  clubs,
  hostClubsIn,
  isIn,
  isMemberWith,
  mayCreateMeet,
  membersOf,
  membershipOf,
  type Club,
} from '../groups/index.ts';
import { conflict, invalid } from '../core/http/errors.ts';
import { Input } from '../core/http/input.ts';
import { links } from '../core/data/links.ts';
import type { User } from '../core/data/users.ts';
import { may, need, wasRemoved } from '../core/auth/permissions.ts';
import type { Meet, MeetDocument } from './stored.ts';

export const isForMember = (userId: Id, meet: Pick<Meet, 'groups'>) =>
  meet.groups.some(({ groupId, groupTagIds }) => isMemberWith(groupId, userId, groupTagIds));

export const isInClubOf = (userId: Id, meet: Pick<Meet, 'groups'>) =>
  meet.groups.some(({ groupId }) => isIn(membershipOf(groupId, userId)));

export const wasRemovedFromClub = (userId: Id, { groups }: Pick<Meet, 'groups'>) =>
  groups.some(({ groupId }) => wasRemoved(userId, CLUB, groupId));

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

function knownTags(club: Club, wanted: readonly string[]): string[] {
  const known = club.tags.map(({ id }) => id).filter((id) => wanted.includes(id));
  // Dropping all unknown tags would open the meet to every member.
  if (wanted.length && !known.length) throw invalid('tags_deleted');
  return known;
}

/** Reads which tags of one of its clubs the meet is for. */
function withClubTags(links: Meet['groups'], sent: Input): MeetDocument['groups'] {
  const link = links.find(({ groupId }) => groupId === sent.integer('groupId'));
  const club = link && clubs.get(link.groupId);
  if (!club) throw conflict('club_changed');
  const wanted = sent.changedList('texts', 'groupTagIds', [...link.groupTagIds]);
  // Two hosts have each removed a tag. Neither wanted to open the meet to every member, which takes an empty list.
  if (!wanted.length && !Array.isArray(sent.raw.groupTagIds)) throw conflict('tags_changed');
  return links.map(({ groupId, groupTagIds }) => ({
    groupId,
    groupTagIds: groupId === club.id ? knownTags(club, wanted) : [...groupTagIds],
  }));
}

/** Reads the meet's clubs. Adding a club requires permission to create meets in it. */
export function clubLinksIn(
  input: Input,
  viewer: User,
  before: Meet['groups'],
): MeetDocument['groups'] | undefined {
  const tags = input.record('club_tags');
  if (tags) return withClubTags(before, new Input(tags));
  if (!input.has('groups')) return undefined;
  return hostClubsIn(input.records('groups'), 'groupId').map(({ club, link }) => {
    need(before.some(({ groupId }) => groupId === club.id) || mayCreateMeet(viewer, club));
    return { groupId: club.id, groupTagIds: knownTags(club, link.texts('groupTagIds')) };
  });
}
