import { GroupType } from 'contract';
import i18n from '~/common/i18n';
import type { Group } from '~/stores/groups';

/** "148 members", or "41 followers" of a club that runs without Zumaro. */
export function memberCount({ type, counts }: Group): string {
  const members = counts.members;
  const word =
    type === GroupType.External ? 'groups:followers' : members === 1 ? 'common:member' : 'common:members';
  return `${members} ${i18n.s(word).toLowerCase()}`;
}
