import {
  CompetitionDrawFormatType,
  CompetitionPointCalculationType,
  CompetitionTiebreaker,
  type CompetitionFormat,
  LONGEST_SET_NAME,
  MOST_PLANNED_SETS,
  MOST_POOLS,
  resolveResetChanges,
} from '../../../contract/index.ts';
import type { Call } from '../../core/http/call.ts';
import { conflict, invalid } from '../../core/http/errors.ts';
import { atMost, Input, oneOf, orNull, shortText } from '../../core/http/input.ts';
import { given } from '../../meets/index.ts';
import { administered } from '../access.ts';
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
const LONGEST_RULES = 10_000;

function formatIn(input: Input): Partial<CompetitionFormat> {
  const sent = input.fields({
    draw_format: 'integer',
    num_groups: 'integer',
    num_continue: 'integer',
    forfeit_win_score: 'integer',
    third_place_match: 'flag',
    consolation_bracket: 'flag',
    point_calculation_type: 'integer',
    standard_win_point: 'integer',
    standard_loss_point: 'integer',
    draw_point: 'integer',
    tiebreaker_win_point: 'integer',
    tiebreaker_loss_point: 'integer',
  });
  const { draw_format, point_calculation_type, ...others } = sent;
  const limits = {
    num_groups: [1, MOST_POOLS],
    num_continue: [1, MOST],
    forfeit_win_score: [0, MOST],
  } as const;
  for (const [key, [least, most]] of Object.entries(limits)) {
    const value = sent[key as keyof typeof limits];
    if (value != null && (value < least || value > most)) throw invalid();
  }
  const tiebreakers = (['tiebreaker_1', 'tiebreaker_2', 'tiebreaker_3', 'tiebreaker_4'] as const)
    .filter((key) => input.has(key))
    .map((key) => [key, orNull(CompetitionTiebreaker, input.text(key))]);
  const sets = atMost(input.records('set_configurations'), MOST_PLANNED_SETS).map((set) => ({
    label: shortText(new Input(set).text('label'), LONGEST_SET_NAME) ?? '',
  }));
  return {
    // These fields are not nullable, so null is ignored.
    ...Object.fromEntries(Object.entries(others).filter(([, value]) => value != null)),
    ...Object.fromEntries(tiebreakers),
    ...given({
      draw_format: draw_format == null ? undefined : oneOf(CompetitionDrawFormatType, draw_format),
      point_calculation_type:
        point_calculation_type == null
          ? undefined
          : oneOf(CompetitionPointCalculationType, point_calculation_type),
      rules: input.has('rules') ? shortText(input.text('rules'), LONGEST_RULES) : undefined,
      set_configurations: sets.length ? sets : undefined,
    }),
  };
}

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
  const before = administered(call);
  if (isOver(before)) throw conflict('over');
  const format = formatIn(call.input);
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
