import stores from '~/stores';

/** The user and anybody blocked in either direction. The server refuses a whole set that includes one of them. */
export function excludedUserIds(): ReadonlySet<number | null> {
  const { blockedByUserIds, blockedUserIds, userId } = stores.states.user;
  return new Set([userId, ...blockedUserIds, ...blockedByUserIds]);
}
