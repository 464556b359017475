import {
  CompetitionStage,
  CompetitionTeamStatus,
  hasPoints,
  isGenerated,
  type Uuid,
} from '../../../contract/index.ts';
import { roundsFor } from './bracket.ts';
import { familyOf } from './format.ts';
import { compare, criteriaOf, standings, type Row } from './standings.ts';
import type { Match, Team, Tournament } from './types.ts';

type Seeds = ReadonlyMap<Uuid, number>;

export const withSeeds = (teams: readonly Team[], seeds: Seeds): Team[] =>
  teams.map((team) => ({ ...team, seed: seeds.get(team.id) ?? 0 }));

/** Renumbers without gaps: 1, 2, 3 … for the playoffs, and -1, -2, -3 … for the consolation bracket. */
export function numbered(seeds: Seeds): Map<Uuid, number> {
  const inOrder = [...seeds].toSorted(([, a], [, b]) => Math.abs(a) - Math.abs(b));
  const renumbered = (sign: 1 | -1) =>
    inOrder
      .filter(([, seed]) => Math.sign(seed) === sign)
      .map(([id], index): [Uuid, number] => [id, sign * (index + 1)]);
  return new Map([...renumbered(1), ...renumbered(-1)]);
}

/** For elimination: a newly confirmed team takes the next seed, and gaps are closed when a team leaves. */
export function seedsInOrderOfEntry(teams: readonly Team[]): Map<Uuid, number> {
  const rank = ({ seed }: Team) => (seed > 0 ? seed : Infinity);
  const confirmed = teams
    .filter(({ status }) => status === CompetitionTeamStatus.Confirmed)
    .toSorted((a, b) => compare([-rank(a), -a.last_status_at], [-rank(b), -b.last_status_at]));
  return new Map(confirmed.map(({ id }, index) => [id, index + 1]));
}

/** The pools have matches, but no results yet. */
const areUntouched = (rows: readonly Row[], matches: readonly Match[]) =>
  rows.every(({ wins, losses, draws }) => wins + losses + draws === 0) &&
  matches.some(
    (match) => match.stage === CompetitionStage.Regular && isGenerated(match) && !match.is_removed,
  );

/**
 * Swaps neighbours among the lower seeds, who meet the higher ones in the first round, where that avoids
 * a rematch of a pool match.
 */
function withoutRematches(rows: readonly Row[]): Row[] {
  const middle = 2 ** (roundsFor(rows.length) - 1);
  const higher = rows.slice(0, middle);
  const rematches = (lower: readonly Row[]) =>
    lower.filter(({ group }, index) => group === higher[middle - 1 - index]!.group).length;
  let lower = rows.slice(middle);
  for (let index = lower.length - 1; index > 0; index--) {
    const swapped = lower.with(index, lower[index - 1]!).with(index - 1, lower[index]!);
    if (rematches(swapped) < rematches(lower)) lower = swapped;
  }
  return [...higher, ...lower];
}

/**
 * Whether a team can have a place in the playoffs. One that has left the competition makes room, unless a new bracket
 * would wipe the points of a match that is being played.
 */
export function isSeedable({ matches }: Pick<Tournament, 'matches'>): (team: Team) => boolean {
  const brackets = matches.filter((match) => match.stage !== CompetitionStage.Regular && isGenerated(match));
  const playing = new Set(
    brackets.some(hasPoints) ? brackets.flatMap(({ team1_id, team2_id }) => [team1_id, team2_id]) : [],
  );
  return ({ id, status }) => status === CompetitionTeamStatus.Confirmed || playing.has(id);
}

/**
 * The next of its pool takes exactly the place of a qualified team that has left, so that all other pairs stay: their
 * matches may be on court already. `gone` is in the order of leaving, because whoever got a place earlier keeps it.
 */
function replaceMissing(pool: readonly Uuid[], seeds: Map<Uuid, number>, gone: readonly Uuid[]): void {
  const seedOf = (id: Uuid) => seeds.get(id) ?? 0;
  const left = new Set<Uuid>();
  for (const missing of gone.filter((id) => pool.includes(id))) {
    left.add(missing);
    const next = pool.find((id) => !left.has(id) && seedOf(id) <= 0);
    const seed = seedOf(missing);
    if (next != null && seed > 0) seeds.set(missing, seedOf(next)).set(next, seed);
  }
}

/**
 * Seeds all pool winners first, ordered by the ranking criteria, then all runners-up, and so on. Empty before
 * the first result.
 */
export function seedsFromPools(tournament: Tournament): Map<Uuid, number> {
  const { format } = tournament;
  const all = standings({ ...tournament, manual_seeding: false });
  if (areUntouched(all.flat(), tournament.matches)) return new Map();
  // Head-to-head criteria don't apply across pools.
  const criteria = criteriaOf(format).filter((criterion) => !criterion.startsWith('h2h'));
  const values = (row: Row) => [-row.place, ...criteria.map((criterion) => row[criterion])];
  const rows = all.flat().toSorted((a, b) => compare(values(a), values(b)));
  const progress = rows.filter(({ place }) => place <= format.num_continue);
  const others = format.consolation_bracket ? rows.filter(({ place }) => place > format.num_continue) : [];
  const seeds = new Map([
    ...withoutRematches(progress).map(({ team_id }, index): [Uuid, number] => [team_id, index + 1]),
    ...withoutRematches(others).map(({ team_id }, index): [Uuid, number] => [team_id, -index - 1]),
  ]);
  const seedable = isSeedable(tournament);
  const gone = tournament.teams
    .filter((team) => !seedable(team))
    .toSorted((a, b) => a.last_status_at - b.last_status_at)
    .map(({ id }) => id);
  for (const pool of all)
    replaceMissing(
      pool.map(({ team_id }) => team_id),
      seeds,
      gone,
    );
  return seeds;
}

/** A consolation bracket that is turned on after the playoffs were seeded takes the teams that aren't in them. */
export function withConsolationSeeds<M extends Match>(tournament: Tournament<M>): Tournament<M> {
  const { format, teams } = tournament;
  const isMissing = familyOf(format) === 'pool play' && format.consolation_bracket;
  if (!isMissing || teams.some(({ seed }) => seed < 0)) return tournament;
  const free = teams.filter(isSeedable(tournament)).filter(({ seed }) => seed === 0);
  const ids = new Set(free.map(({ id }) => id));
  const others = [...seedsFromPools(tournament).keys()].filter((id) => ids.has(id));
  const seeds = new Map(teams.map(({ id, seed }) => [id, seed]));
  for (const [index, id] of others.entries()) seeds.set(id, -index - 1);
  return { ...tournament, teams: withSeeds(teams, seeds) };
}
