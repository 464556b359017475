import type { StatLineEntry, Uuid } from '../../contract/index.ts';
import { event, hook } from '../core/events.ts';
import type { User } from '../core/data/users.ts';
import type { Competition } from './stored.ts';

/** What somebody did there, by stat; of others, by their entry. */
export const statLineOf = hook<[competition: Competition, viewer: User], StatLineEntry[] | null>(() => null);
export const statLineOfTeam = hook<[competitionId: Uuid, participantIds: readonly Uuid[]], StatLineEntry[]>(
  () => [],
);

/** Heard by whatever follows a competition, such as statistics, within the same transaction. */

/** `before` is null for a new competition. */
export const competitionSaved = event<[competition: Competition, before: Competition | null]>();

/** A match was stored, changed or deleted. Whoever hears it looks at the match as it then is. */
export const matchChanged = event<[matchId: Uuid, competitionId: Uuid]>();

/** What was entered in these sets is void, though they stay. */
export const setsEmptied = event<[setIds: readonly Uuid[]]>();
