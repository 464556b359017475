import type { CompetitionStage } from 'contract';
import i18n from '~/common/i18n';
import { type Competition, CompetitionDrawFormat, type CompetitionMatch } from '~/stores/competitions';
import { bracketRoundTitle } from '../titles';
import { hasBye, isUserMade } from '../extraMatches';
import { groupSorted } from '../groupSorted';

export interface BracketSlot {
  match: CompetitionMatch;
  title: string;
  /** From 1. Absent for an extra match, which is shown below the columns. */
  round?: number;
  /** A played match leads here, as opposed to byes only. */
  hasIncomingLine?: boolean;
  /** Where the line to the next round turns. Absent in the final. */
  connector?: 'down' | 'up';
}

/** One column per round, and the matches outside the tree: third place first, then the organisers' own. */
export function bracketLayout(
  competition: Competition,
  stage: CompetitionStage,
): { columns: BracketSlot[][]; extras: BracketSlot[] } {
  const isElimination = competition.drawFormatData.value === CompetitionDrawFormat.Elimination;
  const matches = competition.matches.filter((match) => isElimination || match.stage === stage);
  const generated = matches.filter((match) => !isUserMade(match));
  const lastRound = Math.max(0, ...generated.map((match) => match.round ?? 0));
  const isThirdPlace = (match: CompetitionMatch) => match.round === lastRound && match.number !== 1;
  const tree = generated
    .filter((match) => !isThirdPlace(match))
    .sort((a, b) => (a.number ?? 0) - (b.number ?? 0));
  const fed = new Set(
    tree
      .filter((match) => !hasBye(match))
      .map(({ round, number }) => `${round! + 1}/${Math.ceil(number! / 2)}`),
  );

  const columns = groupSorted(tree, (match) => match.round ?? 1).map(([round, ofRound]) =>
    ofRound.map((match): BracketSlot => {
      const turn = match.number! % 2 ? 'down' : 'up';
      return {
        match,
        round,
        title: bracketRoundTitle(round, lastRound),
        hasIncomingLine: fed.has(`${round}/${match.number}`),
        connector: round === lastRound ? undefined : turn,
      };
    }),
  );
  const extras = [
    ...generated
      .filter(isThirdPlace)
      .map((match) => ({ match, title: i18n.s('CompetitionMatchesPane:3rd_place') })),
    ...matches
      .filter(isUserMade)
      .map((match) => ({ match, title: match.name || i18n.s('CompetitionMatchesPane:extra.short') })),
  ];
  return { columns, extras };
}
