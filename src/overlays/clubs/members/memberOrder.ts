/*
 * Puts a club's members in order for display: sorted by name, narrowed by a search, or split into
 * sections by gender or age group. The functions leave the list they are given as it was and hand
 * back another one, except that a search without words returns the same array.
 */
import { includesWords, PlayerAgeGroup, PlayerGender } from 'contract';
import { compareNames, searchable } from '~/common/utilities';
import type { GroupUser } from '~/stores/groups';
import { PLAYER_AGE_GROUP_DESCRIPTION, PLAYER_GENDER_DESCRIPTION } from './descriptions';

export type MemberGrouping = 'gender' | 'age_group';
export type MemberOrder = 'joined_at' | 'alphabetical';

export const memberName = ({ user }: GroupUser) => user?.name ?? '';

/** Sorts by name in the user's language. Each name is read once, since there may be thousands. */
export function sortByName(members: readonly GroupUser[]): GroupUser[] {
  return members
    .map((member) => ({ member, name: memberName(member) }))
    .toSorted((a, b) => compareNames(a.name, b.name))
    .map(({ member }) => member);
}

export function searchMembers(members: readonly GroupUser[], keyword: string): readonly GroupUser[] {
  const wanted = searchable(keyword.trim());
  // A keyword of nothing but spaces is trimmed to nothing and hides nobody.
  return wanted ? members.filter((member) => includesWords(searchable(memberName(member)), wanted)) : members;
}

const GENDER_GROUPS = [PlayerGender.Female, PlayerGender.Male, PlayerGender.NonBinary].map((value) => ({
  value,
  ...PLAYER_GENDER_DESCRIPTION[value],
}));
const AGE_GROUP_GROUPS = [PlayerAgeGroup.Junior, PlayerAgeGroup.Adult, PlayerAgeGroup.Senior].map(
  (value) => ({ value, ...PLAYER_AGE_GROUP_DESCRIPTION[value] }),
);
const UNKNOWN = { value: null, textKey: 'MeetDetailParticipantsComponent:unknown' };

/** The groups that have members. Unlike in the flat list, the earliest to join comes first. */
export function groupMembers(
  members: readonly GroupUser[],
  groupBy: MemberGrouping,
  sortBy: MemberOrder | null,
) {
  const valueOf = ({ user }: GroupUser) => (groupBy === 'gender' ? user?.gender : user?.ageGroup) ?? null;
  // A missing or zero joinedAt becomes the largest number, so those members come last.
  const joined = ({ joinedAt }: GroupUser) => joinedAt || Number.MAX_SAFE_INTEGER;
  // Another order, or null, keeps the members as they came, so a list wanted by name must arrive
  // sorted by name.
  const ordered = sortBy === 'joined_at' ? members.toSorted((a, b) => joined(a) - joined(b)) : members;
  // The sort is stable, so the order so far survives among the named and among the nameless. Join
  // times 30 (named), 10 (nameless) and 20 (named) end up as 20, 30, 10.
  const namedFirst = ordered.toSorted((a, b) => Number(!a.user?.hasName) - Number(!b.user?.hasName));
  // The null of UNKNOWN matches the null that valueOf gives for a missing user or value.
  return [UNKNOWN, ...(groupBy === 'gender' ? GENDER_GROUPS : AGE_GROUP_GROUPS)]
    .map(({ value, textKey }) => ({
      textKey,
      members: namedFirst.filter((member) => valueOf(member) === value),
    }))
    .filter((section) => section.members.length > 0);
}
