/*
 * Answers requests about teams from the ledger: rankings, one team's summary and the matches
 * between two teams. The ledger is read as books, where a "team" line holds a team's own results,
 * a "rival" line its results against the team in about, and a "meeting" line names a match in
 * about. Lists and opponent counts leave out teams with a closed or blocked account, in SQL
 * through isShown and in teamSummary through an equivalent check in code. Queries that use isShown
 * must bind blockedIds as their first parameter, since the fragment reads ?1.
 */
import {
  sportsById,
  UserStatus,
  type Id,
  type StatsTeamRankingRecord,
  type StatsTeamSummaryRecord,
  type Uuid,
} from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { blockedFor } from '../core/auth/permissions.ts';
import { sql } from '../core/data/db.ts';
import { isActive } from '../core/data/users.ts';
import { invalid, notFound } from '../core/http/errors.ts';
import type { Input } from '../core/http/input.ts';
import { headToHeadSummaries } from './history.ts';
import { counted, visibilityCheckFor } from './counted.ts';
import { winnerOf } from './facts.ts';
import { linesOf, membersOfTeam, type Line } from './ledger.ts';

/**
 * Both ids are required here, and the order of the pair matters: callers spread it into ?2 and ?3
 * of their queries.
 */
function whereIn(input: Input): [community: Id, sport: Id] {
  const [community, sport] = [input.integer('community_id'), input.integer('sport_id')];
  if (community == null || sport == null) throw invalid();
  return [community, sport];
}

/** Leaves out the teams of closed accounts and of users that the viewer has blocked, or who blocked the viewer. */
const isShown = (team: string) => `NOT EXISTS (
  SELECT 1 FROM stats_teams AS shown, json_each('[' || shown.users || ']') AS player
  LEFT JOIN users ON users.id = player.value
  WHERE shown.id = ${team} AND (users.status IS NOT ${UserStatus.Active} OR player.value IN (SELECT value FROM json_each(?1))))`;
const blockedIds = ({ viewer }: Pick<Call, 'viewer'>) => JSON.stringify([...blockedFor(viewer.id)]);

/** The team sizes that have results in this community and sport, ascending. */
export const teamSizes = (call: Call): number[] =>
  sql(
    `SELECT DISTINCT size FROM ledger JOIN stats_teams ON id = owner
     WHERE book = 'team' AND community_id = ?2 AND sport_id = ?3 AND ${isShown('owner')} ORDER BY size`,
  )
    .all(blockedIds(call), ...whereIn(call.input))
    .map((row) => row.size as number);

export const ownTeamIds = (call: Call): Id[] =>
  sql(
    `SELECT DISTINCT team_id FROM stats_team_members JOIN ledger ON owner = team_id
     WHERE book = 'team' AND community_id = ?2 AND sport_id = ?3 AND user_id = ?4 AND ${isShown('team_id')}
     ORDER BY team_id`,
  )
    .all(blockedIds(call), ...whereIn(call.input), call.viewer.id)
    .map((row) => row.team_id as Id);

/**
 * The team id doubles as the ranking id. The team must exist, as the result of membersOfTeam is
 * used without a check.
 */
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
export function teamRankings(call: Call): StatsTeamRankingRecord[] {
  const { input } = call;
  const [community, sport] = whereIn(input);
  const { offset, limit } = input.page(10);
  const userId = input.integer('user_id');
  // The default size applies only without a user_id, and an explicit num_users overrides it in
  // either case. With a default of 2, a plain request lists teams of 2, while a request with only
  // user_id leaves the size null and lists that user's teams of all sizes.
  const usual = userId == null ? (sportsById.get(sport)?.default_team_size ?? null) : null;
  // Opponents go through the same isShown test as the ranked teams, so the count leaves out hidden
  // ones. Ordering by owner after points keeps teams with equal points in a fixed order, which
  // paging needs to avoid repeating or skipping them.
  const rows = sql(
    `SELECT ledger.*, (SELECT count(*) FROM ledger AS met
       WHERE met.book = 'rival' AND met.owner = ledger.owner AND met.community_id = ?2 AND met.sport_id = ?3
       AND ${isShown('met.about')}) AS rivals
     FROM ledger JOIN stats_teams ON id = ledger.owner
     WHERE book = 'team' AND community_id = ?2 AND sport_id = ?3 AND (?4 IS NULL OR size = ?4)
     AND (?5 IS NULL OR EXISTS (SELECT 1 FROM stats_team_members WHERE user_id = ?5 AND team_id = ledger.owner))
     AND ${isShown('ledger.owner')}
     ORDER BY points DESC, ledger.owner LIMIT ?6 + 0 OFFSET ?7`,
  ).all(blockedIds(call), community, sport, input.integer('num_users') ?? usual, userId, limit, offset);
  return (rows as unknown as (Line & { rivals: number })[]).map((row) => rankingOf(row, row.rivals));
}

type Board = { community_id: Id | null; sport_id: Id | null };
/**
 * Null equals only null here; it does not stand for any community or sport.
 */
const isOnBoard = (one: Board) => (other: Board) =>
  one.community_id === other.community_id && one.sport_id === other.sport_id;

/** The team's results in one community and sport. Without any there, those where it has played most. */
export function teamSummary(call: Call): StatsTeamSummaryRecord {
  const id = call.id('team');
  const user_ids = membersOfTeam(id);
  // Sorted by matches so that all[0] is the fallback with the most matches when the wanted board
  // has no line.
  const all = linesOf('team', id).toSorted((a, b) => b.matches - a.matches);
  const wanted = {
    community_id: call.input.integer('community_id'),
    sport_id: call.input.integer('sport_id'),
  };
  const line = all.find(isOnBoard(wanted)) ?? all[0];
  if (!user_ids || !line) throw notFound();
  const hidden = blockedFor(call.viewer.id);
  // One inactive or blocked member is enough to hide the whole opposing team.
  const isVisible = ({ about }: Line) =>
    membersOfTeam(Number(about))!.every((user) => isActive(user) && !hidden.has(user));
  // Filtered by the board of the chosen line, not by the wanted one, so that after a fallback the
  // opponents still belong to the same results as the ranking.
  const opponents = linesOf('rival', id)
    .filter(isOnBoard(line))
    .filter(isVisible)
    .map(({ about, matches, wins, points }) => ({
      stats_team_id: Number(about),
      user_ids: membersOfTeam(Number(about))!,
      num_wins: wins,
      num_matches: matches,
      calculated_points: points,
    }))
    .toSorted((a, b) => b.num_matches - a.num_matches || a.stats_team_id - b.stats_team_id);
  return { stats_team_id: id, user_ids, ranking: rankingOf(line, opponents.length), opponents };
}

type Meeting = ReturnType<typeof headToHeadSummaries>[number];

/** Of a team match in which others played, too, only the sets of these people. */
function withOwnSets(match: Meeting, people: ReadonlySet<Id>): Meeting {
  const scores = match.scores.filter(({ team1_players, team2_players }) => {
    const players = [...team1_players, ...team2_players];
    // The length check drops sets in which only some of these people played: with people 1, 2, 3
    // and 4, a set of 1 against 3 has two players and is left out. A player without a user id
    // counts as 0 and so fails unless 0 is among the people.
    return players.length === people.size && players.every(({ user_id }) => people.has(user_id ?? 0));
  });
  // If no set or every set qualifies, the match is returned unchanged. Otherwise the winner is
  // worked out again from the kept sets, because the match result also includes sets that others
  // played.
  const isPart = scores.length > 0 && scores.length < match.scores.length;
  return isPart ? { ...match, scores, winner: winnerOf(scores) } : match;
}

/** The matches between two teams, with the sides as they were played. */
export function teamHeadToHead(call: Call) {
  const [one, two] = [call.id('one'), call.id('two')];
  const people = [membersOfTeam(one), membersOfTeam(two)];
  if (!people[0] || !people[1]) throw notFound();
  // Unlike in whereIn, both are optional here, and a missing one leaves its filter off.
  const [community, sport] = [call.input.integer('community_id'), call.input.integer('sport_id')];
  // A match counts as a meeting of the two teams when both have a line about it, so the ids are
  // the overlap of the two lists.
  const met = new Set(linesOf('meeting', two).map(({ about }) => about));
  const isSeen = visibilityCheckFor(call.viewer);
  const ids = linesOf('meeting', one)
    .filter((line) => met.has(line.about))
    .filter((line) => sport == null || line.sport_id === sport)
    .filter((line) => community == null || line.community_id === community)
    .map(({ about }) => about as Uuid)
    .filter((id) => isSeen(counted.get(id)!.activity));
  const first = new Set(people[0]);
  const both = new Set([...people[0], ...people[1]]);
  return {
    team1: { id: one, user_ids: people[0] },
    team2: { id: two, user_ids: people[1] },
    matches: headToHeadSummaries(ids, [call.viewer.id, ...people[0]]).map((match) => {
      // The outer team1 and team2 follow the request, but each match keeps its own sides. If one
      // is 5, two is 8 and the players of 8 were on the match's first side, isFirst is false and
      // the match gets stats_team1_id 8 and stats_team2_id 5.
      const isFirst = match.team1.players.some(({ user_id }) => user_id != null && first.has(user_id));
      const [stats_team1_id, stats_team2_id] = isFirst ? [one, two] : [two, one];
      return { ...withOwnSets(match, both), stats_team1_id, stats_team2_id };
    }),
  };
}
