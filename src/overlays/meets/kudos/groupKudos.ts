import type { KudoDimension } from 'contract';
import type { Kudo } from '~/stores/kudos';

/** What one player was praised for, and by whom. */
export interface Praise {
  userId: number;
  givers: readonly number[];
}

export interface KudoGroup {
  dimension: KudoDimension;
  /** The user first, then whoever was praised most. */
  praised: readonly Praise[];
}

/** One walk over all kudos, of which a large meet has thousands. What the catalogue does not know is left out. */
export function groupKudos(kudos: readonly Kudo[], ownId: number | null): KudoGroup[] {
  const groups = new Map<KudoDimension, Map<number, number[]>>();
  for (const { kudoDimension, sourceId, targetUserId } of kudos) {
    if (!kudoDimension) continue;
    let players = groups.get(kudoDimension);
    if (!players) groups.set(kudoDimension, (players = new Map()));
    const givers = players.get(targetUserId);
    if (!givers) players.set(targetUserId, sourceId === null ? [] : [sourceId]);
    else if (sourceId !== null) givers.push(sourceId);
  }
  const isOwn = ({ userId }: Praise) => Number(userId === ownId);
  return [...groups]
    .map(([dimension, players]) => ({
      dimension,
      praised: Array.from(players, ([userId, givers]) => ({ userId, givers })).toSorted(
        (a, b) => isOwn(b) - isOwn(a) || b.givers.length - a.givers.length,
      ),
    }))
    .toSorted((a, b) => b.praised.length - a.praised.length);
}

/** "You, +2" when the user is among the givers, else "x3". */
export function giversCaption({ givers }: Praise, ownId: number | null, you: string): string {
  const others = givers.filter((id) => id !== ownId).length;
  if (others === givers.length) return others ? `x${others}` : '';
  return others ? `${you}, +${others}` : you;
}
