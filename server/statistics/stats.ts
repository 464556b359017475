/*
 * Keeps the count of each stat per set and participant, and turns those counts into the values of
 * a sport. Writes go through addToStat, which leaves no row at zero, and the reading side depends
 * on that because it takes the presence of a stat as proof of a count. Reading starts with
 * countsIn, which sums rows into nested maps; valuesOf then adds the computed stats, and its
 * result feeds both the ranking per stat and the combined line. Computed values are worked out on
 * reading and not stored here.
 */
import {
  computeStat,
  MOST_STAT_COUNT,
  sportsById,
  type Id,
  type StatLineEntry,
  type StatsSummaryRecord,
  type Uuid,
} from '../../contract/index.ts';
import { sql, table } from '../core/data/db.ts';

/** The count of each stat per participant and set. `activity` is "meet.57" or "competition." and its id. */
table(`CREATE TABLE IF NOT EXISTS stat_counts (
  score_id TEXT NOT NULL, participant_id NOT NULL, sport_stat_id INTEGER NOT NULL, count INTEGER NOT NULL,
  match_id TEXT NOT NULL, activity TEXT NOT NULL, stage INTEGER,
  PRIMARY KEY (score_id, participant_id, sport_stat_id)) WITHOUT ROWID`);
table('CREATE INDEX IF NOT EXISTS stat_counts_activity ON stat_counts (activity, participant_id)');
table('CREATE INDEX IF NOT EXISTS stat_counts_match ON stat_counts (match_id)');

/**
 * Where a count belongs. Only score_id is part of the row's key; the other fields are stored on
 * the first insert, and later changes to the count leave them as they were.
 */
export interface StatContext {
  score_id: Uuid;
  match_id: Uuid;
  activity: string;
  stage: number | null;
}

/** Returns the new count, which stays between 0 and the maximum. */
export function addToStat(context: StatContext, participant: Id | Uuid, stat: Id, diff: number): number {
  const key = [context.score_id, participant, stat] as const;
  // A new row starts at the clamped diff, while an existing one adds the raw diff and then clamps
  // the sum: a count of 2 with a diff of -5 gives max(0, -3) = 0.
  const { count } = sql(
    `INSERT INTO stat_counts VALUES (?, ?, ?, ?, ?, ?, ?)
     ON CONFLICT DO UPDATE SET count = min(${MOST_STAT_COUNT}, max(0, count + ?)) RETURNING count`,
  ).get(
    ...key,
    Math.min(MOST_STAT_COUNT, Math.max(0, diff)),
    context.match_id,
    context.activity,
    context.stage,
    diff,
  ) as { count: number };
  // A row left at 0 would make valuesOf list the stat instead of leaving it out.
  if (!count)
    sql('DELETE FROM stat_counts WHERE score_id = ? AND participant_id = ? AND sport_stat_id = ?').run(
      ...key,
    );
  return count;
}

export function forgetStats(scoreIds: readonly Uuid[]): void {
  for (const id of scoreIds) sql('DELETE FROM stat_counts WHERE score_id = ?').run(id);
}

/** Deletes the stats of the sets that were removed from a match. */
export function forgetOtherSets(matchId: Uuid, scoreIds: readonly Uuid[]): void {
  // The ids travel as one JSON array, so the statement stays the same for a list of any length.
  // With an empty list NOT IN holds for every row, and all stats of the match are deleted.
  sql('DELETE FROM stat_counts WHERE match_id = ? AND score_id NOT IN (SELECT value FROM json_each(?))').run(
    matchId,
    JSON.stringify(scoreIds),
  );
}

export interface StatFilter {
  activity: string;
  match_id?: Uuid | null;
  score_id?: Uuid | null;
  stage?: number | null;
}

type Counts = Map<Id | Uuid, Map<Id, number>>;

/** By participant, then by stat. */
export function countsIn({ activity, match_id, score_id, stage }: StatFilter): Counts {
  // A null parameter switches its condition off, so a null stage means any stage, not just the
  // rows without one.
  const rows = sql(
    `SELECT participant_id, sport_stat_id, sum(count) AS count FROM stat_counts
     WHERE activity = ?1 AND (?2 IS NULL OR match_id = ?2) AND (?3 IS NULL OR score_id = ?3)
     AND (?4 IS NULL OR stage = ?4) GROUP BY participant_id, sport_stat_id`,
  ).all(activity, match_id ?? null, score_id ?? null, stage ?? null);
  const counts: Counts = new Map();
  for (const { participant_id, sport_stat_id, count } of rows as {
    participant_id: Id | Uuid;
    sport_stat_id: Id;
    count: number;
  }[]) {
    const own = counts.get(participant_id) ?? new Map<Id, number>();
    counts.set(participant_id, own.set(sport_stat_id, count));
  }
  return counts;
}

/** A computed stat is included once any of its input stats has a count. */
export function valuesOf(sportId: Id, counts: ReadonlyMap<Id, number>): StatLineEntry[] {
  return sportsById.get(sportId)!.stats.flatMap((stat) => {
    if (!stat.formula)
      return counts.has(stat.id) ? [{ sport_stat_id: stat.id, count: counts.get(stat.id)! }] : [];
    const hasPart = stat.formula.of.some((id) => counts.has(id));
    return hasPart ? [{ sport_stat_id: stat.id, count: computeStat(stat, counts) }] : [];
  });
}

/** In the sport's order of stats, each with the highest value first. */
export function summarised(sportId: Id, counts: Counts): StatsSummaryRecord[] {
  const lines = [...counts].map(([reference_id, own]) => ({ reference_id, values: valuesOf(sportId, own) }));
  return sportsById.get(sportId)!.stats.flatMap(({ id: sport_stat_id }) => {
    // Equal values are ordered by id with numeric comparison, so 9 comes before 10 and the order
    // does not depend on the map.
    const participants = lines
      .flatMap(({ reference_id, values }) => {
        const found = values.find((value) => value.sport_stat_id === sport_stat_id);
        return found ? [{ reference_id, value: found.count }] : [];
      })
      .toSorted(
        (a, b) =>
          b.value - a.value ||
          String(a.reference_id).localeCompare(String(b.reference_id), 'en', { numeric: true }),
      );
    return participants.length ? [{ sport_stat_id, participants }] : [];
  });
}

/** The combined stats of these participants in one activity. */
export function lineIn(activity: string, sportId: Id, participants: readonly (Id | Uuid)[]): StatLineEntry[] {
  const all = countsIn({ activity });
  const together = new Map<Id, number>();
  // Raw counts are added up before valuesOf runs, so a formula works on the combined totals and
  // not on a sum of computed values. A participant listed twice is counted twice.
  for (const participant of participants)
    for (const [stat, count] of all.get(participant) ?? [])
      together.set(stat, (together.get(stat) ?? 0) + count);
  return valuesOf(sportId, together);
}
