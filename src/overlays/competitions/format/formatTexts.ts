/*
 * Supplies the translated wording for tiebreakers and for the ways to calculate standings. Texts
 * that depend on the sport go through sportText together with the sport, and the others come
 * straight from i18n. Both functions look up the text on each call and keep nothing.
 */
import {
  CompetitionPointCalculationType as Calculation,
  type CompetitionTiebreaker,
  type Sport,
} from 'contract';
import i18n, { sportText } from '~/common/i18n';

type Words = Pick<Sport, 'sets_term' | 'points_term'> | undefined;

/**
 * The value of the tiebreaker is part of the translation key, so a new tiebreaker needs a text
 * under that key.
 */
export const tiebreakerName = (tiebreaker: CompetitionTiebreaker, sport: Words): string =>
  sportText(sport, `competitions:tiebreaker.${tiebreaker}`);

/** What the standings rank by, and a sentence that explains it. */
export function describeCalculation(calculation: Calculation, sport: Words): { name: string; note: string } {
  switch (calculation) {
    case Calculation.WinPct:
      return {
        name: i18n.s('UpsertMatchFormatOverlay:calculation.win_pct'),
        note: i18n.s('UpsertMatchFormatOverlay:calculation.win_pct.note'),
      };
    case Calculation.SetsWinPct:
      return {
        name: sportText(sport, 'UpsertMatchFormatOverlay:calculation.sets_win_pct'),
        note: i18n.s('UpsertMatchFormatOverlay:calculation.sets_win_pct.note'),
      };
    case Calculation.SetsWon:
      return {
        name: sportText(sport, 'UpsertMatchFormatOverlay:calculation.sets_won'),
        note: i18n.s('UpsertMatchFormatOverlay:calculation.sets_won.note'),
      };
    case Calculation.TotalScores:
      return {
        name: sportText(sport, 'UpsertMatchFormatOverlay:total_scores'),
        note: sportText(sport, 'UpsertMatchFormatOverlay:total_scores_note'),
      };
    // Takes win-loss and any calculation without a case of its own, so a new type shows the
    // win-loss text until it gets a case.
    default:
      return {
        name: i18n.s('UpsertMatchFormatOverlay:calculation.win_loss'),
        note: i18n.s('UpsertMatchFormatOverlay:calculation.win_loss_note'),
      };
  }
}
