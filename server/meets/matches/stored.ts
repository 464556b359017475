import type { Id, MeetMatchRecord, Uuid } from '../../../contract/index.ts';
import { collection, sql, table, type Frozen } from '../../core/data/db.ts';
import { meets } from '../stored.ts';

interface MatchDocument extends Omit<MeetMatchRecord, 'match_id'> {
  name: string | null;
  /** The insertion order. */
  place: number;
}
export type MatchDraft = MatchDocument;
export type Match = Frozen<MatchDocument>;

export const matches = collection<MatchDocument>('meet_matches', {
  indexes: [['meet_id', 'place']],
  parent: { of: meets, by: 'meet_id' },
});

export const matchesOf = (meet_id: Id): Match[] => matches.where({ meet_id }, { order: 'place' });

/** Maps a set to its match, because set endpoints receive only the set id. */
table('CREATE TABLE IF NOT EXISTS meet_sets (id TEXT PRIMARY KEY, match_id TEXT NOT NULL) WITHOUT ROWID');
table('CREATE INDEX IF NOT EXISTS meet_sets_match ON meet_sets (match_id)');

const forgetSets = (matchId: Uuid) => sql('DELETE FROM meet_sets WHERE match_id = ?').run(matchId);

/** All match writes must go through here, to keep `meet_sets` in sync. */
export function saveMatch(match: Match): Match {
  forgetSets(match.id);
  for (const { id } of match.scores) sql('INSERT OR REPLACE INTO meet_sets VALUES (?, ?)').run(id, match.id);
  return matches.add(match);
}

export function deleteMatch(id: Uuid): void {
  forgetSets(id);
  matches.remove(id);
}

export function matchOfSet(setId: Uuid): Match | null {
  const row = sql('SELECT match_id FROM meet_sets WHERE id = ?').get(setId);
  return row ? matches.get(row.match_id as Uuid) : null;
}
