import {
  sportsById,
  type Id,
  type StatsTeamRankingRecord,
  type StatsTeamSummaryRecord,
  type Uuid,
} from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { sql } from '../core/data/db.ts';
import { invalid, notFound } from '../core/http/errors.ts';
import type { Input } from '../core/http/input.ts';
import { headToHeadSummaries } from './history.ts';
import { counted, visibilityCheckFor } from './counted.ts';
import { linesOf, membersOfTeam, type Line } from './ledger.ts';

function whereIn(input: Input): [community: Id, sport: Id] {
  const [community, sport] = [input.integer('community_id'), input.integer('sport_id')];
  if (community == null || sport == null) throw invalid();
  return [community, sport];
}

/** The team sizes that have results in this community and sport, ascending. */
export const teamSizes = ({ input }: Call): number[] =>
  sql(
    `SELECT DISTINCT size FROM ledger JOIN stats_teams ON id = owner
     WHERE book = 'team' AND community_id = ? AND sport_id = ? ORDER BY size`,
  )
    .all(...whereIn(input))
    .map((row) => row.size as number);

export const ownTeamIds = ({ input, viewer }: Call): Id[] =>
  sql(
    `SELECT DISTINCT team_id FROM stats_team_members JOIN ledger ON owner = team_id
     WHERE user_id = ? AND book = 'team' AND community_id = ? AND sport_id = ? ORDER BY team_id`,
  )
    .all(viewer.id, ...whereIn(input))
    .map((row) => row.team_id as Id);

const rankingOf = (
  line: Omit<Line, 'about' | 'time' | 'community_id'>,
  num_opponents: number,
): StatsTeamRankingRecord => ({
  stats_teams_ranking_id: line.owner,
  stats_team_id: line.owner,
  user_ids: membersOfTeam(line.owner)!,
  calculated_points: line.points,
  num_wins: line.wins,
  num_matches: line.matches,
  num_opponents,
  sport_id: line.sport_id,
});

/** A ranking has only one team size, unless it lists one user's teams. */
export function teamRankings({ input }: Call): StatsTeamRankingRecord[] {
  const [community, sport] = whereIn(input);
  const { offset, limit } = input.page(10);
  const userId = input.integer('user_id');
  const usual = userId == null ? (sportsById.get(sport)?.default_team_size ?? null) : null;
  const rows = sql(
    `SELECT ledger.*, (SELECT count(*) FROM ledger AS met
       WHERE met.book = 'rival' AND met.owner = ledger.owner AND met.community_id = ?1 AND met.sport_id = ?2) AS rivals
     FROM ledger JOIN stats_teams ON id = ledger.owner
     WHERE book = 'team' AND community_id = ?1 AND sport_id = ?2 AND (?3 IS NULL OR size = ?3)
     AND (?4 IS NULL OR EXISTS (SELECT 1 FROM stats_team_members WHERE user_id = ?4 AND team_id = ledger.owner))
     ORDER BY points DESC, ledger.owner LIMIT ?5 + 0 OFFSET ?6`,
  ).all(community, sport, input.integer('num_users') ?? usual, userId, limit, offset);
  return (rows as unknown as (Line & { rivals: number })[]).map((row) => rankingOf(row, row.rivals));
}

type Sum = Pick<Line, 'matches' | 'wins' | 'points'>;
const added = (lines: readonly Sum[]): Sum =>
  lines.reduce(
    (sum, line) => ({
      matches: sum.matches + line.matches,
      wins: sum.wins + line.wins,
      points: sum.points + line.points,
    }),
    { matches: 0, wins: 0, points: 0 },
  );

/** Covers all communities, for the team's most played sport. */
export function teamSummary(call: Call): StatsTeamSummaryRecord {
  const id = call.id('team');
  const user_ids = membersOfTeam(id);
  const bySport = Map.groupBy(linesOf('team', id), ({ sport_id }) => sport_id);
  const [most] = [...bySport].toSorted(([, a], [, b]) => added(b).matches - added(a).matches);
  if (!user_ids || !most) throw notFound();
  const [sport_id, lines] = most;
  const against = linesOf('rival', id).filter((line) => line.sport_id === sport_id);
  const opponents = [...Map.groupBy(against, ({ about }) => Number(about))]
    .map(([stats_team_id, met]) => {
      const { matches, wins, points } = added(met);
      return {
        stats_team_id,
        user_ids: membersOfTeam(stats_team_id)!,
        num_wins: wins,
        num_matches: matches,
        calculated_points: points,
      };
    })
    .toSorted((a, b) => b.num_matches - a.num_matches || a.stats_team_id - b.stats_team_id);
  const ranking = rankingOf({ owner: id, sport_id, ...added(lines) }, opponents.length);
  return { stats_team_id: id, user_ids, ranking, opponents };
}

/** The matches between two teams, with the sides as they were played. */
export function teamHeadToHead(call: Call) {
  const [one, two] = [call.id('one'), call.id('two')];
  const people = [membersOfTeam(one), membersOfTeam(two)];
  if (!people[0] || !people[1]) throw notFound();
  const sport = call.input.integer('sport_id');
  const met = new Set(linesOf('meeting', two).map(({ about }) => about));
  const isSeen = visibilityCheckFor(call.viewer);
  const ids = linesOf('meeting', one)
    .filter((line) => met.has(line.about) && (sport == null || line.sport_id === sport))
    .map(({ about }) => about as Uuid)
    .filter((id) => isSeen(counted.get(id)!.activity));
  const first = new Set(people[0]);
  return {
    team1: { id: one, user_ids: people[0] },
    team2: { id: two, user_ids: people[1] },
    matches: headToHeadSummaries(ids, [call.viewer.id, ...people[0]]).map((match) => {
      const isFirst = match.team1.players.every(({ user_id }) => user_id != null && first.has(user_id));
      const [stats_team1_id, stats_team2_id] = isFirst ? [one, two] : [two, one];
      return { ...match, stats_team1_id, stats_team2_id };
    }),
  };
}
