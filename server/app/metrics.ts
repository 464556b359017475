/*
 * Counts players, sports, clubs and activities, per community or per sport. Player and sport
 * numbers come from the links table, while clubs and activities are asked of other domains through
 * hooks. Only the sports of a community are cached, and a watcher on users empties that cache.
 */
import { forgetWithDatabase, sql } from '../core/data/db.ts';
import { links } from '../core/data/links.ts';
import { activitiesIn, clubsBySport, clubsIn } from './hooks.ts';
import { users, type User } from '../core/data/users.ts';

/** Counting a community's sports reads all its players, so the result is cached until a player changes. */
const sportCounts = new Map<number, number>();
forgetWithDatabase(() => sportCounts.clear());
const whereAndWhat = (user: User | null) =>
  JSON.stringify([user?.status, user?.community_ids, user?.sport_level_ids]);
users.watch((_id, user, before) => {
  // The size is tested first, so an empty cache costs no comparison. A relevant change clears the
  // counts of all communities at once.
  if (sportCounts.size && whereAndWhat(user) !== whereAndWhat(before)) sportCounts.clear();
});

function sportsIn(id: number): number {
  const known = sportCounts.get(id);
  if (known != null) return known;
  // The join gives a row per player and sport, so DISTINCT is needed: two players of one sport
  // count as 1.
  const { n } = sql(
    `SELECT count(DISTINCT sport.object_id) AS n FROM links home JOIN links sport USING (user_id)
     WHERE home.kind = 'community' AND home.object_id = ? AND sport.kind = 'sport'`,
  ).get(id) as { n: number };
  // Zero is not cached and is queried again next time.
  if (n) sportCounts.set(id, n);
  return n;
}

export function communityMetrics(id: number) {
  return {
    activities_count: activitiesIn(id),
    sports_count: sportsIn(id),
    groups_count: clubsIn(id),
    players_count: links.count('community', id),
  };
}

export function sportMetrics(): Record<number, { players_count: number; groups_count: number }> {
  const players = sql(
    "SELECT object_id AS sport, count(*) AS n FROM links WHERE kind = 'sport' GROUP BY object_id",
  ).all();
  const clubs = clubsBySport();
  const metrics: Record<number, { players_count: number; groups_count: number }> = {};
  for (const { sport, n } of players as { sport: number; n: number }[])
    metrics[sport] = { players_count: n, groups_count: clubs.get(sport) ?? 0 };
  // Adds sports that have clubs but no players; `??=` leaves the entries from the loop above as
  // they are.
  for (const [sport, n] of clubs) metrics[sport] ??= { players_count: 0, groups_count: n };
  return metrics;
}
