import { useEffect } from 'react';
import type { ClubPaneProps } from './ClubPage';

/**
 * Calls `load` on mount, when the page is on top again, and when the user's membership or the club's visibility changes,
 * which decide what the server shows. For observers; `load` must keep its identity.
 */
export function useRefresh({ page, group }: ClubPaneProps, load: () => unknown): void {
  const { returns } = page;
  const { isUserInGroup, visibility } = group;
  // oxlint-disable-next-line react/exhaustive-effect-dependencies -- these values only trigger the load
  useEffect(() => void load(), [load, returns, isUserInGroup, visibility]);
}
