import { areSeedsLocked, CompetitionStatus, type Uuid } from '../../../contract/index.ts';
import type { Call } from '../../core/http/call.ts';
import { conflict, invalid } from '../../core/http/errors.ts';
import { Input } from '../../core/http/input.ts';
import { secureRandom } from '../../core/auth/tokens.ts';
import { administeredCompetition } from '../access.ts';
import {
  familyOf,
  isSeedable,
  numbered,
  playingTeams,
  poolsOf,
  seedsFromPools,
  seedsInOrderOfEntry,
} from '../engine/index.ts';
import { isConfirmed } from '../people.ts';
import { hasStarted, updateDraw, tournamentOf } from './updateDraw.ts';
import { competitions, matchesOf, teams, teamsOf, type Competition } from '../stored.ts';

function shuffled<T>(list: readonly T[]): T[] {
  const rest = [...list];
  return list.map(() => rest.splice(secureRandom(rest.length), 1)[0]!);
}

/** Assigns every team to a pool, keeping the pool sizes even. */
export function dealPools(competition: Competition): void {
  const letters = poolsOf(competition);
  const playing = playingTeams({
    ...tournamentOf(competition),
    format: { ...competition, draw_format: null },
  });
  for (const [index, { id }] of shuffled(playing).entries())
    teams.patch(id, { group: letters[index % letters.length]! });
}

function beforeStart(competition: Competition): void {
  if (hasStarted(competition)) throw conflict('started');
}

export function savePools(call: Call): void {
  const competition = administeredCompetition(call);
  beforeStart(competition);
  const letters = poolsOf(competition);
  for (const team of teamsOf(competition.id)) {
    const letter = call.input.raw[team.id];
    if (letter === undefined || letter === team.group) continue;
    if (letter !== null && !letters.includes(letter as string)) throw invalid();
    teams.patch(team.id, { group: letter as string | null });
  }
  updateDraw(competition.id);
}

export function clearPools(call: Call): void {
  const competition = administeredCompetition(call);
  beforeStart(competition);
  for (const { id, group } of teamsOf(competition.id)) if (group != null) teams.patch(id, { group: null });
  updateDraw(competition.id);
}

export function automaticSeeds(call: Call) {
  const tournament = tournamentOf(administeredCompetition(call));
  const seeds =
    familyOf(tournament.format) === 'pool play'
      ? seedsFromPools(tournament)
      : seedsInOrderOfEntry(tournament.teams);
  return tournament.teams.filter(isConfirmed).map(({ id }) => ({ team_id: id, seed: seeds.get(id) ?? 0 }));
}

function checkSeedsOpen(competition: Competition): void {
  if (areSeedsLocked(matchesOf(competition.id), competition)) throw conflict('bracket_has_begun');
}

function keepSeeds(competition: Competition, seeds: ReadonlyMap<Uuid, number>): void {
  checkSeedsOpen(competition);
  for (const { id, seed } of teamsOf(competition.id))
    if (seed !== (seeds.get(id) ?? 0)) teams.patch(id, { seed: seeds.get(id) ?? 0 });
  updateDraw(competition.id, { areSeeded: true });
}

/** Accepted regardless of `manual_seeding`, because the app sends the seeds just before it turns that on. */
export function saveSeeds(call: Call): void {
  const competition = administeredCompetition(call);
  const given = new Input({ sent: call.request.body }).records('sent').map((record): [Uuid, number] => {
    const entry = new Input(record);
    return [entry.text('team_id') ?? '', entry.integer('seed') ?? 0];
  });
  const before = teamsOf(competition.id)
    .filter(isSeedable({ matches: matchesOf(competition.id) }))
    .map(({ id, seed }): [Uuid, number] => [id, seed]);
  keepSeeds(competition, numbered(new Map([...before, ...given])));
}

export function randomiseSeeds(call: Call): void {
  const competition = administeredCompetition(call);
  if (familyOf(competition) !== 'elimination') throw conflict('no_elimination');
  const ids = teamsOf(competition.id).filter(isConfirmed);
  keepSeeds(competition, new Map(shuffled(ids).map(({ id }, index) => [id, index + 1])));
}

/** Switching back to automatic seeding recomputes the seeds. */
export function switchSeeding(call: Call): void {
  const competition = administeredCompetition(call);
  const manual_seeding = call.input.flag('manual_seeding') ?? false;
  if (competition.manual_seeding === manual_seeding) return;
  if (!manual_seeding) checkSeedsOpen(competition);
  competitions.patch(competition.id, { manual_seeding });
  if (competition.status !== CompetitionStatus.Ended) updateDraw(competition.id);
}
