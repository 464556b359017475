/*
 * Checks the seeding model without a server: first the renumbering as teams move between brackets,
 * then the conditions that lock the seeds. Both use the same five teams, and a situation can
 * override parts of that competition.
 */
import { CompetitionMatchStatus, CompetitionStage, CompetitionTeamStatus } from 'contract';
import { match, set } from '../../../../test/records/competitions';
import { competitionWith, type Situation } from '../../../../test/records/competitionSituations';
import { ManageSeedsModel, type SeedRow } from './ManageSeedsModel';

const { Playoff, Consolation } = CompetitionStage;
/**
 * The playoffs hold 1, 3 and 4 and the consolation bracket only -2, so both have gaps for the
 * renumbering to close.
 */
const teams = Object.entries({ a: 1, b: 3, c: 4, d: -2, e: 0 }).map(([id, seed]) => ({
  id,
  seed,
  status: CompetitionTeamStatus.Confirmed,
}));
const modelOf = (stage: number, situation?: Situation) =>
  new ManageSeedsModel(
    competitionWith({ own: { is_admin: true }, manual_seeding: true, teams, ...situation }),
    stage,
  );
/**
 * Joins id and seed, so team d with seed -1 reads "d-1".
 */
const seeds = (rows: SeedRow[]) => rows.map(({ team, seed }) => `${team.id}${seed}`).join(' ');

test('moving, adding and removing teams keeps both brackets numbered, and the competition untouched', () => {
  const model = modelOf(Consolation);
  expect(model.hasChanged).toBe(false);
  // Team b leaves the playoffs with seed 3 and gets -3, behind d. Renumbering makes that d-1 and
  // b-2, and c moves from 4 to 2.
  model.qualify(model.otherBracketTeams[1]!);
  expect([seeds(model.seededTeams), seeds(model.otherBracketTeams)]).toEqual(['d-1 b-2', 'a1 c2']);
  model.move(model.seededTeams[1]!, -1);
  // Team b is already first, so this move must change nothing.
  model.move(model.seededTeams[0]!, -1);
  expect(seeds(model.seededTeams)).toBe('b-1 d-2');
  model.disqualify(model.seededTeams[0]!);
  expect([seeds(model.seededTeams), seeds(model.unseededTeams)]).toEqual(['d-1', 'e0 b0']);
  expect(model.hasChanged).toBe(true);
  expect(model.competition.teams.map(({ seed }) => seed)).toEqual([1, 3, 4, -2, 0]);
});

const played = { stage: Consolation, status: CompetitionMatchStatus.Completed };

test.each<[string, Situation, boolean]>([
  ['a bye', { matches: [match({ ...played, team2_id: null })] }, false],
  ['a played match in the other bracket', { matches: [match(played)] }, true],
  [
    'a match with points in the other bracket',
    { matches: [match({ stage: Consolation, scores: [set({ team1_score: 4 })] })] },
    true,
  ],
  ['automatic seeding', { manual_seeding: false }, true],
  ['not being an organiser', { own: {} }, true],
])('whether %s locks the seeds', (_, situation, isFixed) => {
  // Always seen from the playoffs, although the matches above belong to the consolation bracket,
  // so a match there must lock both.
  expect(modelOf(Playoff, situation).seedingFixed).toBe(isFixed);
});
