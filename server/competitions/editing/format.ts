import {
  CompetitionDrawFormatType,
  CompetitionPointCalculationType,
  CompetitionTiebreaker,
  MAX_LENGTH,
  type CompetitionFormat,
  MOST_SETS,
  MOST_POOLS,
  resolveResetChanges,
} from '../../../contract/index.ts';
import type { Call } from '../../core/http/call.ts';
import { conflict } from '../../core/http/errors.ts';
import {
  atMost,
  Input,
  kept,
  orKept,
  orNull,
  shortLine,
  shortText,
  within,
  type Readers,
} from '../../core/http/input.ts';
import { administeredCompetition } from '../access.ts';
import { familyOf } from '../engine/index.ts';
import { isOver } from '../people.ts';
import { dealPools } from '../matches/seeding.ts';
import { emptySets, hasStarted, settle } from '../matches/settle.ts';
import { competitions, keepMatch, matchesOf, teams, teamsOf, type Competition } from '../stored.ts';

export const USUAL_FORMAT: CompetitionFormat = {
  draw_format: null,
  num_groups: 2,
  num_continue: 1,
  forfeit_win_score: 1,
  third_place_match: false,
  consolation_bracket: false,
  point_calculation_type: CompetitionPointCalculationType.WinLoss,
  standard_win_point: 3,
  standard_loss_point: 0,
  draw_point: 1,
  tiebreaker_win_point: 3,
  tiebreaker_loss_point: 1,
  tiebreaker_1: null,
  tiebreaker_2: null,
  tiebreaker_3: null,
  tiebreaker_4: null,
  rules: null,
  set_configurations: [{ label: '' }],
};

const MOST = 10_000;

const tiebreaker = (input: Input, key: string) => orNull(CompetitionTiebreaker, input.text(key));

const READERS: Readers<CompetitionFormat> = {
  draw_format: (input, key) => orKept(CompetitionDrawFormatType, input.integer(key)),
  num_groups: (input, key) => within(input.integer(key), 1, MOST_POOLS) ?? undefined,
  num_continue: (input, key) => within(input.integer(key), 1, MOST) ?? undefined,
  forfeit_win_score: (input, key) => within(input.integer(key), 0, MOST) ?? undefined,
  third_place_match: kept('flag'),
  consolation_bracket: kept('flag'),
  point_calculation_type: (input, key) => orKept(CompetitionPointCalculationType, input.integer(key)),
  standard_win_point: kept('integer'),
  standard_loss_point: kept('integer'),
  draw_point: kept('integer'),
  tiebreaker_win_point: kept('integer'),
  tiebreaker_loss_point: kept('integer'),
  tiebreaker_1: tiebreaker,
  tiebreaker_2: tiebreaker,
  tiebreaker_3: tiebreaker,
  tiebreaker_4: tiebreaker,
  rules: (input, key) => shortText(input.text(key), MAX_LENGTH.notes),
  set_configurations: (input, key) => {
    const sets = atMost(input.records(key), MOST_SETS);
    const labels = sets.map((set) => shortLine(new Input(set).text('label'), MAX_LENGTH.label) ?? '');
    return labels.length ? labels.map((label) => ({ label })) : undefined;
  },
};

/** Applies the current set configuration to matches that have no scores yet. */
function renewSets(competition: Competition): void {
  for (const match of matchesOf(competition.id)) {
    const isEmpty = match.scores.every((set) => set.team1_score == null && set.team2_score == null);
    if (!isEmpty) continue;
    const planned = emptySets(competition, match.id);
    const scores = planned.map((set, index) => ({ ...(match.scores[index] ?? set), label: set.label }));
    keepMatch({ ...match, scores });
  }
}

export function saveFormat(call: Call): Competition {
  const before = administeredCompetition(call);
  if (isOver(before)) throw conflict('over');
  const format = call.input.read(READERS);
  const isOther = format.draw_format != null && format.draw_format !== before.draw_format;
  if (isOther && hasStarted(before)) throw conflict('started');
  const competition = competitions.patch(before.id, format);
  const resets = resolveResetChanges(before, competition);
  if (JSON.stringify(before.set_configurations) !== JSON.stringify(competition.set_configurations))
    renewSets(competition);
  if (resets.pools) for (const { id } of teamsOf(before.id)) teams.patch(id, { group: null, seed: 0 });
  // Once the competition has started, every team needs a pool straight away.
  if (resets.pools && hasStarted(competition) && familyOf(competition) === 'pool play')
    dealPools(competition);
  settle(before.id, { reset: resets.stages });
  return competitions.get(before.id)!;
}
