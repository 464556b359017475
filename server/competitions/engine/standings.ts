import {
  CompetitionPointCalculationType,
  CompetitionStage,
  CompetitionTiebreaker,
  forfeitedSides,
  matchOutcome,
  type CompetitionStandingRecord,
  type MatchOutcome,
  type Uuid,
} from '../../../contract/index.ts';
import { familyOf, playingTeams, poolsOf } from './format.ts';
import { byId, type Format, type Match, type Team, type TeamsById, type Tournament } from './types.ts';

export type Row = Readonly<CompetitionStandingRecord>;

const { SetsWinPct, SetsWon, TotalScores, WinLoss, WinPct } = CompetitionPointCalculationType;

const MEASURES: Record<CompetitionPointCalculationType, CompetitionTiebreaker | 'points'> = {
  [WinLoss]: 'points',
  [WinPct]: CompetitionTiebreaker.WINPCT,
  [SetsWinPct]: CompetitionTiebreaker.SETWINPCT,
  [SetsWon]: CompetitionTiebreaker.SETSWON,
  [TotalScores]: CompetitionTiebreaker.TOTALSCORE,
};

/** The ranking criteria, most important first. */
export const criteriaOf = (format: Format): (CompetitionTiebreaker | 'points')[] => [
  MEASURES[format.point_calculation_type],
  ...[format.tiebreaker_1, format.tiebreaker_2, format.tiebreaker_3, format.tiebreaker_4].filter(
    (tiebreaker) => tiebreaker != null,
  ),
];

/** A descending lexicographic comparator. */
export function compare(a: readonly number[], b: readonly number[]): number {
  const index = a.findIndex((value, position) => value !== b[position]);
  return index < 0 ? 0 : b[index]! - a[index]!;
}

/** A match from one team's point of view. */
interface Played {
  own: 0 | 1;
  other: 0 | 1;
  opponent: Uuid;
  outcome: MatchOutcome;
  hasGivenUp: boolean;
}

/** Manually added matches count too. */
function playedBy(matches: readonly Match[], teams: TeamsById, format: Format): Map<Uuid, Played[]> {
  const played = new Map<Uuid, Played[]>([...teams.keys()].map((id) => [id, []]));
  for (const match of matches) {
    if (match.stage !== CompetitionStage.Regular || match.is_removed) continue;
    const outcome = matchOutcome(match, teams, format);
    if (!outcome) continue;
    const [one, two] = [match.team1_id!, match.team2_id!];
    const hasGivenUp = forfeitedSides(match, teams);
    played.get(one)?.push({ own: 0, other: 1, opponent: two, outcome, hasGivenUp: hasGivenUp[0] });
    played.get(two)?.push({ own: 1, other: 0, opponent: one, outcome, hasGivenUp: hasGivenUp[1] });
  }
  return played;
}

const sum = <T>(list: readonly T[], value: (item: T) => number) =>
  list.reduce((total, item) => total + value(item), 0);
const share = (part: number, whole: number) => (whole ? part / whole : 0);

const hasWon = ({ own, outcome }: Played) => outcome.winner === own + 1;
const lead = ({ own, other, outcome }: Played) => outcome.points[own] - outcome.points[other];

function rowOf({ id, group }: Team, played: readonly Played[], format: Format): Row {
  const won = played.filter(hasWon);
  const draws = played.filter(({ outcome }) => outcome.winner === 0).length;
  const lost = played.filter((match) => match.outcome.winner !== 0 && !hasWon(match));
  const [tiebreaker_wins, tiebreaker_losses] = [won, lost].map(
    (matches) => matches.filter(({ outcome }) => outcome.isByTiebreaker).length,
  ) as [number, number];
  const sets_won = sum(played, ({ own, outcome }) => outcome.sets[own]);
  const sets_loss = sum(played, ({ other, outcome }) => outcome.sets[other]);
  return {
    place: 0,
    team_id: id,
    group,
    points:
      (won.length - tiebreaker_wins) * format.standard_win_point +
      (lost.length - tiebreaker_losses) * format.standard_loss_point +
      tiebreaker_wins * format.tiebreaker_win_point +
      tiebreaker_losses * format.tiebreaker_loss_point +
      draws * format.draw_point,
    wins: won.length,
    losses: lost.length,
    draws,
    tiebreaker_wins,
    tiebreaker_losses,
    h2h_wins: 0,
    h2h_diff: 0,
    score_diff: sum(played, lead),
    win_pct: share(won.length, played.length),
    sets_won,
    sets_loss,
    sets_win_pct: share(sets_won, sets_won + sets_loss),
    total_score: sum(played, ({ own, outcome }) => outcome.points[own]),
  };
}

/** Sorts best first by the criteria, then by fewest forfeits. Teams that are still level keep their order. */
function ranked(members: readonly Team[], played: ReadonlyMap<Uuid, Played[]>, format: Format): Row[] {
  const [measure, ...tiebreakers] = criteriaOf(format);
  const rows = members.map((team) => rowOf(team, played.get(team.id)!, format));
  return rows
    .map((row): Row => {
      // Head-to-head counts only matches between tied teams.
      const level = new Set(rows.filter((other) => other[measure!] === row[measure!]).map((r) => r.team_id));
      const against = played.get(row.team_id)!.filter(({ opponent }) => level.has(opponent));
      return { ...row, h2h_wins: against.filter(hasWon).length, h2h_diff: sum(against, lead) };
    })
    .map((row) => {
      const values = [measure!, ...tiebreakers].map((criterion) => row[criterion]);
      const forfeits = played.get(row.team_id)!.filter(({ hasGivenUp }) => hasGivenUp).length;
      return { row, values: [...values, -forfeits] };
    })
    .toSorted((a, b) => compare(a.values, b.values))
    .map(({ row }, index) => ({ ...row, place: index + 1 }));
}

/** One table per pool, or a single table without pools. Elimination formats have none. */
export function standings(tournament: Tournament): Row[][] {
  const { format, matches, teams } = tournament;
  const family = familyOf(format);
  if (family == null || family === 'elimination') return [];
  // Automatic seeds follow from the standings, and so can't decide them.
  const seedOf = ({ seed }: Team) => (tournament.manual_seeding && seed > 0 ? seed : Infinity);
  const playing = playingTeams(tournament).toSorted((a, b) => compare([-seedOf(a)], [-seedOf(b)]));
  const played = playedBy(matches, byId(teams), format);
  const tables =
    family === 'pool play'
      ? poolsOf(format).map((letter) => playing.filter(({ group }) => group === letter))
      : [playing];
  return tables.map((members) => ranked(members, played, format));
}
