import { GroupVisibility } from 'contract';
import i18n from '~/common/i18n';
import type { Group } from '~/stores/groups';

/** The message says that Discover finds the club's code, but that of a private club works only at sign-up. */
export const clubInvitation = (club: Group | undefined, message: string): string =>
  club?.visibility === GroupVisibility.Private
    ? i18n.s('share:group_copy.private', { name: club.name, code: club.refCode })
    : message;
