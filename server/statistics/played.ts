import type { MatchSummaryPlayerRecord, Uuid } from '../../contract/index.ts';
import { collection, type Frozen } from '../core/data/db.ts';
import { users } from '../core/data/users.ts';

type Player = Frozen<MatchSummaryPlayerRecord>;

interface PlayedSide {
  /** The match's own definition of the side. Null for matches played before it was recorded. */
  definition: string | null;
  players: MatchSummaryPlayerRecord[];
}
export type PlayedSides = Frozen<readonly [PlayedSide, PlayedSide]>;

/**
 * Who played a match, from its first result until it is reset. A result belongs to them, even if they have left
 * the team or the activity when it is corrected.
 */
export const playedMatches = collection<{ id: Uuid; sides: [PlayedSide, PlayedSide] }>('played_matches', {});

/**
 * The players recorded for a side, or null if it has been defined anew. `current` finds those who are still on the list;
 * it has no user for those who are no longer in.
 */
export function recordedPlayers(
  side: PlayedSides[number] | undefined,
  definition: string,
  current: (contextId: Player['context_id']) => Player | null,
): readonly Player[] | null {
  if (!side || (side.definition !== null && side.definition !== definition)) return null;
  return side.players.flatMap((player) => {
    const present = current(player.context_id);
    const hasLeft = player.user_id != null && present?.user_id == null;
    if ((present && !hasLeft) || side.definition === null) return present ?? [];
    return { ...player, name: users.get(player.user_id ?? 0)?.name ?? player.name };
  });
}
