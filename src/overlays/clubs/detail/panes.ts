/*
 * Names the panes of the club's detail page and decides which of them get a tab for a given club.
 * The constant and the type share one name, so callers can use it both as a value and as a type.
 * paneTabs reads the club afresh on each call and stores nothing, so its caller must call it again
 * to see new badges.
 */
import i18n from '~/common/i18n';
import type { IconName } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { findClubChat } from '../clubActions';

export const ClubDetailPanes = {
  USERS: 'users',
  ACTIVITIES: 'activities',
  REPORTS: 'reports',
  LIBRARY: 'library',
  DISCUSSION: 'discussion',
  CHAT: 'chat',
} as const;
export type ClubDetailPanes = (typeof ClubDetailPanes)[keyof typeof ClubDetailPanes];

interface PaneTab {
  pane: ClubDetailPanes;
  icon: IconName;
  label: string;
  count?: number;
  /** The accessibility label of the tab's dot. */
  badge?: string;
}

/** The panes that have a tab. The reports open from the menu. */
export function paneTabs(group: Group): PaneTab[] {
  // Users who are not gated count as having 0 requests, which also leaves the badge undefined.
  // With 3 requests a gated user gets count 3 and the badge.
  const requests = group.isUserGated ? group.counts.newRequests : 0;
  const tabs: (PaneTab | false)[] = [
    {
      pane: 'users',
      icon: 'ico-people',
      label: i18n.s(group.isExternal ? 'groups:followers' : 'groups:members'),
      count: requests,
      badge: requests ? i18n.s('common:need_review') : undefined,
    },
    { pane: 'activities', icon: 'ico-calendar', label: i18n.s('common:activities') },
    { pane: 'library', icon: 'ico-image', label: i18n.s('common:library') },
    group.enableForum && { pane: 'discussion', icon: 'ico-speaker', label: i18n.s('common:discussion') },
    group.enableChat && {
      pane: 'chat',
      icon: 'ico-chat',
      label: i18n.s('common:chat'),
      badge: findClubChat(group.id)?.hasUnread ? i18n.s('common:unread') : undefined,
    },
  ];
  // A disabled forum or chat leaves false in the list, which must go before callers destructure
  // the entries.
  return tabs.filter((tab) => tab !== false);
}
