import type { Id, StatLineEntry, Uuid } from '../../contract/index.ts';
import { event, hook } from '../core/events.ts';
import type { User } from '../core/data/users.ts';
import type { Competition } from './stored.ts';

/** Stat totals: the viewer's own, or those of the given participants. */
export const statLineOf = hook<[competition: Competition, viewer: User], StatLineEntry[] | null>(() => null);
export const statLineOfTeam = hook<[competitionId: Uuid, participantIds: readonly Uuid[]], StatLineEntry[]>(
  () => [],
);

/** `context_id` is the participant's. */
export interface PlayerOfMatch {
  context_id: Id | Uuid;
  user_id: Id | null;
}

/** Who played a match, on either side. A result is theirs, also if their team has changed since. */
export const playersOfMatch = hook<
  [matchId: Uuid],
  readonly [readonly PlayerOfMatch[], readonly PlayerOfMatch[]]
>(() => [[], []]);

/** Events for dependent domains, such as statistics. Listeners run in the same transaction. */

/** `before` is null for a new competition. */
export const competitionSaved = event<[competition: Competition, before: Competition | null]>();

/** A match was created, changed or deleted. Listeners read its current state. */
export const matchChanged = event<[matchId: Uuid, competitionId: Uuid]>();

/** These sets were cleared but not deleted, so data recorded for them is obsolete. */
export const setsEmptied = event<[setIds: readonly Uuid[]]>();
