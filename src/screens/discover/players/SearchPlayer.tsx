import { Storage } from '~/common/storage';
import { openPlayer } from '~/components/players/openPlayer';
import { PlayerRow } from '~/components/players/PlayerRow';
import type { Player } from '~/stores/players';

/** A suggested player, with their level in the given sport. */
export const SearchPlayer = ({ player, sportId }: { player: Player; sportId: number | null }) => (
  <PlayerRow
    player={player}
    sport={sportId === null ? null : Storage.sports.getSportById(sportId)}
    onPress={() => openPlayer(player.userId)}
  />
);
