import type { StatLineEntry, Uuid } from '../../contract/index.ts';
import { news, question } from '../core/between.ts';
import type { User } from '../core/people.ts';
import type { Competition } from './stored.ts';

/** What somebody did there, by stat; of others, by their entry. */
export const statLineOf = question<[competition: Competition, viewer: User], StatLineEntry[] | null>(
  () => null,
);
export const statLineOfTeam = question<
  [competitionId: Uuid, participantIds: readonly Uuid[]],
  StatLineEntry[]
>(() => []);

/** Heard by whatever follows a competition, such as statistics, within the same transaction. */

/** `before` is null for a new competition. */
export const competitionSaved = news<[competition: Competition, before: Competition | null]>();

/** A match was stored, changed or deleted. Whoever hears it looks at the match as it then is. */
export const matchChanged = news<[matchId: Uuid, competitionId: Uuid]>();

/** What was entered in these sets is void, though they stay. */
export const setsEmptied = news<[setIds: readonly Uuid[]]>();
