import type { StatLineEntry, Uuid } from '../../contract/index.ts';
import { event, hook } from '../core/events.ts';
import type { User } from '../core/data/users.ts';
import type { Competition } from './stored.ts';

/** Stat totals: the viewer's own, or those of the given participants. */
export const statLineOf = hook<[competition: Competition, viewer: User], StatLineEntry[] | null>(() => null);
export const statLineOfTeam = hook<[competitionId: Uuid, participantIds: readonly Uuid[]], StatLineEntry[]>(
  () => [],
);

/** Events for dependent domains, such as statistics. Listeners run in the same transaction. */

/** `before` is null for a new competition. */
export const competitionSaved = event<[competition: Competition, before: Competition | null]>();

/** A match was created, changed or deleted. Listeners read its current state. */
export const matchChanged = event<[matchId: Uuid, competitionId: Uuid]>();

/** These sets were cleared but not deleted, so data recorded for them is obsolete. */
export const setsEmptied = event<[setIds: readonly Uuid[]]>();
