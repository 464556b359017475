import { GroupType } from 'contract';
import i18n from '~/common/i18n';
import type { Group } from '~/stores/groups';

/** "Members", or "Followers" of a club that runs without Zumaro; singular for a count of one. */
export function memberWord({ type, counts }: Group): string {
  const isOne = counts.members === 1;
  if (type === GroupType.External) return i18n.s(isOne ? 'common:follower' : 'common:followers');
  return i18n.s(isOne ? 'common:member' : 'common:members');
}

/** "148 members" or "41 followers". */
export const memberCount = (group: Group): string =>
  `${group.counts.members} ${memberWord(group).toLowerCase()}`;
