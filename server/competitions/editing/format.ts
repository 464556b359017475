/*
 * Defines the format of a competition, from the draw and pools to points, tiebreakers and sets,
 * and applies changes to it. One table pairs each field's initial value with its reader, so new
 * competitions and later edits work from the same list. Saving stores the format first and then
 * brings the sets, pools and results into line, and the draw comes last because it builds on them.
 */
import {
  CompetitionDrawFormatType,
  CompetitionPointCalculationType,
  CompetitionTiebreaker,
  matchOutcome,
  MAX_LENGTH,
  type CompetitionFormat,
  MOST_SETS,
  MOST_POOLS,
  resolveResetChanges,
} from '../../../contract/index.ts';
import type { Call } from '../../core/http/call.ts';
import { conflict } from '../../core/http/errors.ts';
import { atMost, Input, kept, orKept, orNull, shortLine, shortText, within } from '../../core/http/input.ts';
import { initialValues, readersOf, type Settings } from '../../core/http/settings.ts';
import { administeredCompetition } from '../access.ts';
import { familyOf } from '../engine/index.ts';
import { matchChanged } from '../hooks.ts';
import { isOver } from '../people.ts';
import { dealPools } from '../matches/seeding.ts';
import { emptySets, hasStarted, updateDraw } from '../matches/updateDraw.ts';
import { competitions, saveMatch, matchesOf, teams, teamsOf, type Competition } from '../stored.ts';

const MOST = 10_000;

/**
 * Null is a valid answer, so a place in the order of tiebreakers can be left empty.
 */
const tiebreaker = (input: Input, key: string) => orNull(CompetitionTiebreaker, input.text(key));

const SETTINGS: Settings<CompetitionFormat> = {
  draw_format: { initial: null, read: (input, key) => orKept(CompetitionDrawFormatType, input.integer(key)) },
  num_groups: { initial: 2, read: (input, key) => within(input.integer(key), 1, MOST_POOLS) ?? undefined },
  num_continue: { initial: 1, read: (input, key) => within(input.integer(key), 1, MOST) ?? undefined },
  forfeit_win_score: { initial: 1, read: (input, key) => within(input.integer(key), 0, MOST) ?? undefined },
  third_place_match: { initial: false, read: kept('flag') },
  consolation_bracket: { initial: false, read: kept('flag') },
  point_calculation_type: {
    initial: CompetitionPointCalculationType.WinLoss,
    read: (input, key) => orKept(CompetitionPointCalculationType, input.integer(key)),
  },
  standard_win_point: { initial: 3, read: kept('integer') },
  standard_loss_point: { initial: 0, read: kept('integer') },
  draw_point: { initial: 1, read: kept('integer') },
  tiebreaker_win_point: { initial: 3, read: kept('integer') },
  tiebreaker_loss_point: { initial: 1, read: kept('integer') },
  tiebreaker_1: { initial: CompetitionTiebreaker.H2HWINS, read: tiebreaker },
  tiebreaker_2: { initial: CompetitionTiebreaker.SCOREDIFF, read: tiebreaker },
  tiebreaker_3: { initial: null, read: tiebreaker },
  tiebreaker_4: { initial: null, read: tiebreaker },
  rules: { initial: null, read: (input, key) => shortText(input.text(key), MAX_LENGTH.notes) },
  set_configurations: {
    initial: [{ label: '' }],
    read: (input, key) => {
      const sets = atMost(input.records(key), MOST_SETS);
      // A set without a label stays in the list with an empty one, since sets are matched to
      // scores by position.
      const labels = sets.map((set) => shortLine(new Input(set).text('label'), MAX_LENGTH.label) ?? '');
      // An empty list is read as undefined and leaves the stored sets as they are, so a request
      // cannot remove the last set.
      return labels.length ? labels.map((label) => ({ label })) : undefined;
    },
  },
};

const READERS = readersOf(SETTINGS);
export const INITIAL_FORMAT = initialValues(SETTINGS, undefined);

/** Applies the current set configuration to matches that have no scores yet. A walkover keeps what it is worth. */
function renewSets(competition: Competition): void {
  for (const match of matchesOf(competition.id)) {
    // A single score on either side is enough to leave the match alone. A match without sets
    // counts as empty too, because `every` is true for an empty list.
    const isEmpty = match.scores.every((set) => set.team1_score == null && set.team2_score == null);
    if (!isEmpty || matchOutcome(match, teams, competition)) continue;
    const planned = emptySets(competition, match.id);
    // Sets are paired by position: an existing one is kept and takes the new label, a missing one
    // comes from the plan, and any beyond the plan are dropped. A match with one set and a plan of
    // three keeps its first and gains two.
    const scores = planned.map((set, index) => ({ ...(match.scores[index] ?? set), label: set.label }));
    saveMatch({ ...match, scores });
  }
}

export function saveFormat(call: Call): Competition {
  const before = administeredCompetition(call);
  if (isOver(before)) throw conflict('over');
  const format = call.input.read(READERS);
  // Sending the present draw format again is no change, so the other fields can still be saved
  // after the start.
  const isOther = format.draw_format != null && format.draw_format !== before.draw_format;
  if (isOther && hasStarted(before)) throw conflict('started');
  const competition = competitions.patch(before.id, format);
  // Compares the old and new records and answers separately for pools, which are cleared here, and
  // stages, which updateDraw resets.
  const resets = resolveResetChanges(before, competition);
  // Compared as text because a list that was read is a new array, which `!==` would report as
  // different even with equal labels.
  if (JSON.stringify(before.set_configurations) !== JSON.stringify(competition.set_configurations))
    renewSets(competition);
  // Old pools and seeds must be cleared before the teams are dealt out again below.
  if (resets.pools) for (const { id } of teamsOf(before.id)) teams.patch(id, { group: null, seed: 0 });
  // Once the competition has started, every team needs a pool straight away.
  if (resets.pools && hasStarted(competition) && familyOf(competition) === 'pool play')
    dealPools(competition);
  // The same scores may have another winner now.
  if (competition.point_calculation_type !== before.point_calculation_type)
    for (const { id } of matchesOf(before.id)) matchChanged.emit(id, before.id);
  // Runs after the sets and pools are settled, so that the draw is made from their new state.
  updateDraw(before.id, { reset: resets.stages });
  // `competition` dates from before the pools and the draw were updated, so the stored record is
  // read again.
  return competitions.get(before.id)!;
}
