/*
 * Checks `FormatEditor` without rendering it, by changing its working values and reading what it
 * derives from them: the warnings, the offered measures, the effective format and the changes a
 * save would send. Other organisers are imitated by writing to `editor.competition` directly, as
 * that is the object the editor compares with.
 */
import {
  CompetitionDrawFormatType as Draw,
  type CompetitionFormat,
  CompetitionPointCalculationType,
  CompetitionStatus,
  CompetitionTiebreaker,
} from 'contract';
import { Competition, CompetitionDrawFormat, formatRecord } from '~/stores/competitions';
import { openApp } from '../../../../test/openApp';
import { FormatEditor } from './FormatEditor';

/**
 * The given fields override these defaults. A null draw format stands for a competition that is
 * being set up for the first time.
 */
const editorOf = (draw_format: Draw | null, fields: object = {}) =>
  new FormatEditor(
    new Competition(openApp().states, {
      draw_format,
      num_groups: 2,
      num_continue: 1,
      set_configurations: [{ label: 'Mixed' }],
      ...fields,
    }),
  );

// The last column is the phrase cut out of the warning, or undefined for no warning. The first row
// has none because nothing was stored before, and the second because the rules text rebuilds no
// matches.
test.each<[Draw | null, Partial<CompetitionFormat>, string | undefined]>([
  [null, { num_groups: 3 }, undefined],
  [Draw.SinglePoolPlay, { rules: 'To 15' }, undefined],
  [Draw.SinglePoolPlay, { num_groups: 3 }, 'all'],
  [Draw.SinglePoolPlay, { draw_point: 2 }, 'the playoff and consolation'],
  [Draw.SinglePoolPlay, { third_place_match: true }, 'the playoff'],
  [Draw.SinglePoolPlay, { consolation_bracket: true }, 'the consolation'],
  [Draw.SingleElimination, { third_place_match: true }, 'all'],
  // Settings left over from trying another format are not sent.
  [Draw.SingleRoundRobin, { num_groups: 3, third_place_match: true, consolation_bracket: true }, undefined],
])('format %s with %o warns of %s matches', (format, change, stages) => {
  const editor = editorOf(format);
  Object.assign(editor.values, change);
  expect(editor.resetMatchesWarning?.match(/rebuilds (.*) matches/)?.[1]).toBe(stages);
});

// The limit depends on the format: 32 teams exceed the 26 of a triple round robin, while 256 fit
// an elimination.
test.each<[Draw, number, string | undefined]>([
  [Draw.TripleRoundRobin, 26, undefined],
  [Draw.TripleRoundRobin, 32, 'This format takes at most 26 teams.'],
  [Draw.SinglePoolPlay, 80, 'This format takes at most 64 teams.'],
  [Draw.SingleElimination, 256, undefined],
])('format %i for %i teams', (format, participant_max_count, warning) => {
  expect(editorOf(format, { participant_max_count }).capacityWarning).toBe(warning);
});

test.each([
  ['pickleball', 36, 5, 7],
  ['golf', 43, 3, 5],
])('the measures of %s', (_, sport_id, calculations, tiebreakers) => {
  // Golf offers two fewer of each kind, those that count sets. This needs the single set
  // configuration of `editorOf`, since a second one would bring them back.
  const editor = editorOf(Draw.SingleRoundRobin, { sport_id });
  // Ranked by wins and losses, which no tiebreaker repeats.
  expect([editor.offeredCalculations.length, editor.offeredTiebreakers.length]).toEqual([
    calculations,
    tiebreakers,
  ]);
});

test('an elimination is always single, and a start meanwhile restores the stored format', () => {
  const editor = editorOf(Draw.TripleRoundRobin);
  editor.setDrawFormat(CompetitionDrawFormat.Elimination);
  expect(editor.format.draw_format).toBe(Draw.SingleElimination);
  // The elimination is still in `values`, but once the competition has started `format` takes the
  // stored draw format instead.
  editor.competition.status = CompetitionStatus.Started;
  expect(editor.format.draw_format).toBe(Draw.TripleRoundRobin);
});

test('an elimination has no ranking, so a measure chosen before decides none of its matches', () => {
  const editor = editorOf(Draw.SingleRoundRobin);
  editor.onChangePointCalculationType(CompetitionPointCalculationType.TotalScores);
  expect(editor.format.point_calculation_type).toBe(CompetitionPointCalculationType.TotalScores);
  // Only the derived format changes to wins and losses. The chosen measure stays in `values`.
  editor.setDrawFormat(CompetitionDrawFormat.Elimination);
  expect(editor.format.point_calculation_type).toBe(CompetitionPointCalculationType.WinLoss);
});

test("a save sends only what was changed here, and the rest follows another organiser's save", () => {
  const editor = editorOf(Draw.SinglePoolPlay, { tiebreaker_1: 'head_to_head' });
  editor.values.third_place_match = true;
  // The other save disagrees on the third-place match, which was changed here too, so the local
  // choice must win. The groups and rules were not touched here and must be taken over.
  Object.assign(editor.competition, { numGroups: 4, rules: 'To 15', thirdPlaceMatch: false });
  editor.follow();
  expect(editor.values).toMatchObject({ num_groups: 4, rules: 'To 15', third_place_match: true });
  // The new groups and rules are part of the stored side now, so they do not count as changes.
  expect(editor.changes).toEqual({ third_place_match: true });
  // The new tiebreaker takes the second slot, yet all four are sent, including the unchanged first
  // and the empty ones.
  editor.toggleTiebreaker(CompetitionTiebreaker.WINPCT);
  expect(editor.changes).toEqual({
    third_place_match: true,
    tiebreaker_1: 'head_to_head',
    tiebreaker_2: 'win_pct',
    tiebreaker_3: null,
    tiebreaker_4: null,
  });
});

test('ranking by a measure removes it from the tiebreakers, and no edit reaches the cached competition', () => {
  const editor = editorOf(Draw.SingleRoundRobin, { tiebreaker_1: 'win_pct', tiebreaker_2: 'score_diff' });
  const before = formatRecord(editor.competition);
  // Win percentage leaves the first slot, and the score difference moves up into it.
  editor.onChangePointCalculationType(CompetitionPointCalculationType.WinPct);
  // This label sits inside an object in a list, so a shallow copy would let the edit through to
  // the competition.
  editor.values.set_configurations[0]!.label = 'Singles';
  expect(editor.format).toMatchObject({ tiebreaker_1: 'score_diff', tiebreaker_2: null });
  expect(editor.offeredTiebreakers).not.toContain('win_pct');
  expect(formatRecord(editor.competition)).toEqual(before);
});
