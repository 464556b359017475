import { CompetitionPointCalculationType as Calculation, CompetitionTiebreaker, type Sport } from 'contract';
import i18n from '~/common/i18n';

type SetsTerm = Pick<Sport, 'sets_term'> | undefined;

/** Some sports call their sets games. */
const termSuffix = (sport: SetsTerm) => (sport?.sets_term ? (`.${sport.sets_term}` as const) : '');

export function tiebreakerName(tiebreaker: CompetitionTiebreaker, sport: SetsTerm): string {
  const { SETSWON, SETWINPCT } = CompetitionTiebreaker;
  return tiebreaker === SETSWON || tiebreaker === SETWINPCT
    ? i18n.s(`competitions:tiebreaker.${tiebreaker}${termSuffix(sport)}`)
    : i18n.s(`competitions:tiebreaker.${tiebreaker}`);
}

/** What the standings rank by, and a sentence that explains it. */
export function describeCalculation(
  calculation: Calculation,
  sport: SetsTerm,
): { name: string; note: string } {
  switch (calculation) {
    case Calculation.WinPct:
      return {
        name: i18n.s('UpsertMatchFormatOverlay:calculation.win_pct'),
        note: i18n.s('UpsertMatchFormatOverlay:calculation.win_pct.note'),
      };
    case Calculation.SetsWinPct:
      return {
        name: i18n.s(`UpsertMatchFormatOverlay:calculation.sets_win_pct${termSuffix(sport)}`),
        note: i18n.s('UpsertMatchFormatOverlay:calculation.sets_win_pct.note'),
      };
    case Calculation.SetsWon:
      return {
        name: i18n.s(`UpsertMatchFormatOverlay:calculation.sets_won${termSuffix(sport)}`),
        note: i18n.s('UpsertMatchFormatOverlay:calculation.sets_won.note'),
      };
    case Calculation.TotalScores:
      return {
        name: i18n.s('UpsertMatchFormatOverlay:total_scores'),
        note: i18n.s('UpsertMatchFormatOverlay:total_scores_note'),
      };
    default:
      return {
        name: i18n.s('UpsertMatchFormatOverlay:calculation.win_loss'),
        note: i18n.s('UpsertMatchFormatOverlay:calculation.win_loss_note'),
      };
  }
}
