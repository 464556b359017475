/*
 * Checks the editor's reset warning against what the server really does, so that the two cannot
 * drift apart unnoticed. For every setting in CHANGES it creates a completed competition, changes
 * that one setting in a FormatEditor, reads the stages named in the warning and saves the format.
 * The scored matches that are gone afterwards must be exactly those of the warned stages.
 */
import {
  CompetitionDrawFormatType as Draw,
  type CompetitionFormat,
  CompetitionPointCalculationType,
  CompetitionStage,
  CompetitionTiebreaker,
} from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { Competition } from '~/stores/competitions';
import { type ApiCompetition, createCompetition, loadCompetition } from '../../../../test/api/competitions';
import { as } from '../../../../test/pages';
import { FormatEditor } from './FormatEditor';

/** Another value for every setting that can change after the start. The type makes a new setting need one. */
const CHANGES: Omit<CompetitionFormat, 'draw_format'> = {
  num_groups: 3,
  num_continue: 1,
  forfeit_win_score: 7,
  third_place_match: false,
  consolation_bracket: false,
  point_calculation_type: CompetitionPointCalculationType.TotalScores,
  standard_win_point: 2,
  standard_loss_point: 5,
  draw_point: 0,
  tiebreaker_win_point: 2,
  tiebreaker_loss_point: 0,
  tiebreaker_1: CompetitionTiebreaker.SCOREDIFF,
  tiebreaker_2: CompetitionTiebreaker.H2HWINS,
  tiebreaker_3: CompetitionTiebreaker.WINPCT,
  tiebreaker_4: CompetitionTiebreaker.SETSWON,
  rules: 'Games to 15',
  set_configurations: [{ label: 'Mixed' }, { label: 'Singles' }],
};

const { Regular, Playoff, Consolation } = CompetitionStage;
/**
 * The keys are the phrases that stand between "rebuilds" and "matches" in the English warning, so
 * rewording that text means changing them too.
 */
const WARNED: Record<string, CompetitionStage[]> = {
  all: [Regular, Playoff, Consolation],
  'the playoff and consolation': [Playoff, Consolation],
  'the playoff': [Playoff],
  'the consolation': [Consolation],
};

/**
 * One score row with a value for team 1 is enough for a match to count as played.
 */
const scored = ({ matches }: ApiCompetition) =>
  matches.filter(({ scores }) => scores.some(({ team1_score }) => team1_score !== null));

test.each([
  ['a round robin', { draw_format: Draw.SingleRoundRobin }, 3],
  ['an elimination', { draw_format: Draw.SingleElimination, third_place_match: true }, 4],
  [
    'pool play',
    { draw_format: Draw.SinglePoolPlay, num_continue: 2, third_place_match: true, consolation_bracket: true },
    6,
  ],
])('in %s, the warning names the stages whose scores the server discards', async (_, format, teams) => {
  // The warning is matched by its English words, so the language has to be set first.
  i18n.init('en');
  const marcus = await as('marcus');
  for (const [setting, value] of Object.entries(CHANGES)) {
    // A fresh competition for each setting keeps the scores lost to one change from hiding the
    // effect of the next.
    const before = await createCompetition(marcus, { state: 'complete', format, teams });
    const editor = new FormatEditor(new Competition(stores.states, before));
    Object.assign(editor.values, { [setting]: value });
    // No warning leads to an empty key and so to an empty list, which means that no score may be
    // lost.
    const warned = WARNED[editor.resetMatchesWarning?.match(/rebuilds (.*) matches/)?.[1] ?? ''] ?? [];

    await marcus.send('PUT', `${before.path}/matches/format`, editor.format);
    // Matches are compared by id, so one that was rebuilt under a new id counts as lost even if
    // its stage still exists.
    const kept = new Set(scored(await loadCompetition(marcus, before.id)).map(({ id }) => id));
    const played = scored(before);
    // The setting is part of both objects only so that a failure shows which one caused it.
    expect({ setting, lost: played.filter(({ id }) => !kept.has(id)).map(({ id }) => id) }).toEqual({
      setting,
      lost: played.filter(({ stage }) => warned.includes(stage)).map(({ id }) => id),
    });
  }
});
