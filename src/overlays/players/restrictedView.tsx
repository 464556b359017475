import { UserStatus } from 'contract';
import type { ReactElement } from 'react';
import stores from '~/stores';
import type { Player } from '~/stores/players';
import { PlayerProfileBanned, PlayerProfileDeleted } from './PlayerProfileAbsent';
import { PlayerProfileBlocked } from './PlayerProfileBlocked';

/** What replaces the profile of a banned, deleted or blocked player; null for anybody else. */
export function restrictedView(player: Player, onUnblock: () => void): ReactElement | null {
  const { userId, status } = player;
  const { blockedUserIds, blockedByUserIds } = stores.states.user;
  if (status === UserStatus.Blocked) return <PlayerProfileBanned />;
  if (status === UserStatus.Deleted || status === UserStatus.Deleting)
    return <PlayerProfileDeleted player={player} />;
  if (blockedUserIds.includes(userId) || blockedByUserIds.includes(userId))
    return <PlayerProfileBlocked player={player} onUnblock={onUnblock} />;
  return null;
}
