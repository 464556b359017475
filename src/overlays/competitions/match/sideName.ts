/*
 * Gives a side of a match its display name and joins two such names into a pairing text. An empty
 * team name falls back to a placeholder.
 */
import { CompetitionMatchStatus } from 'contract';
import i18n from '~/common/i18n';
import type { SideNumber } from '~/components/competitions/matchRoles';
import { type MatchProps, sideOf, teamName } from '../matches/card/sides';

/** The team's or single player's name, else "Bye" or "TBD". */
export function sideName({ competition, match }: MatchProps, side: SideNumber): string {
  const { team, isBye } = sideOf(match, side);
  // In a completed match nobody can join any more, so an empty side reads "Bye" there and "TBD"
  // before.
  const staysEmpty = isBye || match.status === CompetitionMatchStatus.Completed;
  return (
    teamName(competition, team) ||
    i18n.s(staysEmpty ? 'CompetitionMatchesPane:bye' : 'CompetitionMatchesPane:tbd')
  );
}

export const pairingText = (props: MatchProps) =>
  i18n.s('matches:pairing', { one: sideName(props, 1), two: sideName(props, 2) });
