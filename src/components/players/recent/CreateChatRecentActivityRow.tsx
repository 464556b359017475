/*
 * Turns a person's record from a recent activity into a Player and draws it as a tile with status
 * and role mark. The optional callbacks decide how the tile looks and what a tap does, so the same
 * tile serves for choosing people and for opening them.
 */
import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { RoleMark } from '~/components/participants/RoleMark';
import stores from '~/stores';
import { Player, type RecentPlayer } from '~/stores/players';
import { openPlayer } from '../openPlayer';
import { PlayerTile, TILE_AVATAR_SIZE } from '../PlayerTile';
import { recentStatus } from './recentStatus';

/** The callbacks may read observables: each tile re-renders by itself. */
export interface RecentSelection {
  /** Without it, a tap opens the player's profile. */
  onSelect?: (player: Player) => void;
  /**
   * Without the callback, the tile gets undefined and not false; the same goes for isDisabled.
   */
  isSelected?: (userId: number) => boolean;
  isDisabled?: (userId: number) => boolean;
}

export const CreateChatRecentActivityRow = observer(
  ({ record, onSelect, isSelected, isDisabled }: RecentSelection & { record: RecentPlayer }) => {
    const { user_id, name, image_url, meet_participant: roles } = record;
    // Depends on the three values and not on the record, so a reloaded record with equal values
    // keeps the same Player object.
    const player = useMemo(
      () => new Player(stores.states, { user_id, name, image_url, loaded: true }),
      [user_id, name, image_url],
    );
    const onPress = () => (onSelect ? onSelect(player) : openPlayer(user_id));
    return (
      <PlayerTile
        player={player}
        status={recentStatus(record)}
        isSelected={isSelected?.(user_id)}
        disabled={isDisabled?.(user_id)}
        onPress={onPress}
      >
        {roles && (
          <RoleMark
            size={TILE_AVATAR_SIZE}
            participant={{ isHost: roles.is_host, isCoach: roles.is_coach, isReferee: roles.is_referee }}
          />
        )}
      </PlayerTile>
    );
  },
);
