import i18n from '~/common/i18n';
import type { Meet } from '~/stores/meets';

type Joinable = Pick<Meet, 'isAutoApprovedUser' | 'isFull' | 'isGolfTeeTime'>;

/** The label says what the tap will do. A full golf meet has no waitlist: it asks for a tee time first. */
export function joinLabel({ isAutoApprovedUser, isFull, isGolfTeeTime }: Joinable): string {
  if (!isAutoApprovedUser) return i18n.s('MeetDetailOverlay:requestJoin');
  return isFull && !isGolfTeeTime
    ? i18n.s('MeetDetailFooterComponent:join_waitlist')
    : i18n.s('MeetDetailOverlay:join_meet');
}

/** An invitation skips the host's approval, but not the waitlist. A role takes no spot. */
export function acceptLabel({ isFull, isGolfTeeTime }: Joinable, hasRole: boolean): string {
  return isFull && !isGolfTeeTime && !hasRole
    ? i18n.s('MeetDetailFooterComponent:join_waitlist')
    : i18n.s('MeetDetailOverlay:accept');
}
