/*
 * Makes the titles of stages, rounds, pools and matches. `matchTitle` picks the most telling one
 * for a match and relies on the others; for a bracket it first needs the stage's last round, since
 * rounds are named by their distance from the final.
 */
import { CompetitionStage } from 'contract';
import i18n from '~/common/i18n';
import { type Competition, CompetitionDrawFormat, type CompetitionMatch } from '~/stores/competitions';
import { drawFormatOf } from '~/stores/competitions/drawFormats';
import { perList } from '~/stores/competitions/perList';

/** The organiser's name for a stage, else the default one. */
export function stageTitle({ theme }: Competition, stage: CompetitionStage): string {
  // A name of nothing but spaces is trimmed away and gives the default too.
  if (stage === CompetitionStage.Playoff)
    return theme.playOffsStageName?.trim() || i18n.s('matches:playoffs');
  if (stage === CompetitionStage.Consolation)
    return theme.consolationStageName?.trim() || i18n.s('matches:consolation');
  // Any stage other than the two above is titled as the pool stage.
  return theme.poolStageName?.trim() || i18n.s('matches:pool');
}

export const roundTitle = (round: number) => `${i18n.s('CompetitionMatchesPane:round')} ${round}`;

export const poolTitle = (group: string) => `${i18n.s('matches:pool')} ${group}`;

/** "Final", "Semi-final" and "Quarter-final" for the last three rounds, "Round 2" before them. */
export function bracketRoundTitle(round: number, lastRound: number): string {
  // Counts back from the end, so short brackets work as well: of 5 rounds, round 3 is the
  // quarter-final and round 2 stays "Round 2"; of 2 rounds, round 1 is the semi-final.
  if (round === lastRound) return i18n.s('CompetitionMatchesPane:final');
  if (round === lastRound - 1) return i18n.s('CompetitionMatchesPane:semi_final');
  if (round === lastRound - 2) return i18n.s('CompetitionMatchesPane:quarter_final');
  return roundTitle(round);
}

/**
 * Finds the highest round of each stage in one pass; a match without a round counts as 0.
 */
const lastRounds = perList((matches: readonly CompetitionMatch[]) => {
  const byStage = new Map<CompetitionStage, number>();
  for (const match of matches) {
    // Read without observing, so that a title does not depend on every match.
    const stage: CompetitionStage = match.rawValue('stage');
    byStage.set(stage, Math.max(byStage.get(stage) ?? 0, match.rawValue('round') ?? 0));
  }
  return byStage;
});

/** The round of a stage's final. Playoffs and consolation may differ in depth. */
export const lastRoundOf = ({ matches }: Competition, stage: CompetitionStage): number =>
  lastRounds(matches).get(stage) ?? 0;

/**
 * The order matters: a match's own name wins, then its bracket round, its pool, its round-robin
 * round and finally the two teams.
 */
export function matchTitle(competition: Competition, match: CompetitionMatch): string {
  const { name, round, number, stage, group } = match;
  if (name) return name;
  const format = drawFormatOf(competition.drawFormat);
  // A match of the regular stage belongs to a bracket only in an elimination competition. Without
  // a round it falls through to the later titles.
  if (round && (stage !== CompetitionStage.Regular || format === CompetitionDrawFormat.Elimination)) {
    const last = lastRoundOf(competition, stage);
    // In the last round the match number decides. If that is round 3, number 1 is the final,
    // number 2 the third-place match and number 3 plain "Round 3".
    if (round !== last || number === 1) return bracketRoundTitle(round, last);
    return number === 2 ? i18n.s('matches:third_place_match') : roundTitle(round);
  }
  if (format === CompetitionDrawFormat.PoolPlay && group) return poolTitle(group);
  if (format === CompetitionDrawFormat.RoundRobin && round) return roundTitle(round);
  const open = i18n.s('CompetitionMatchesPane:tbd');
  // A side that is not known yet is shown as still open.
  return i18n.s('matches:pairing', { one: match.team1?.name ?? open, two: match.team2?.name ?? open });
}
