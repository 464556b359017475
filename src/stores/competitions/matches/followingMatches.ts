import { comebackOf, laterMatches, lockingMatches } from 'contract';
import type { Competition } from '../Competition';
import type { CompetitionTeam } from '../teams/CompetitionTeam';
import type { CompetitionMatch } from './CompetitionMatch';

const drawn = ({ matches }: Competition) => matches.map((match) => ({ ...match.facts, match }));
const formatOf = ({ drawFormat }: Competition) => ({ draw_format: drawFormat });
const modelsOf = (found: readonly { match: CompetitionMatch }[]) => found.map(({ match }) => match);

/** The matches whose teams follow from this result. */
export const followingMatches = (competition: Competition, match: CompetitionMatch): CompetitionMatch[] =>
  modelsOf(laterMatches(match.facts, drawn(competition), formatOf(competition)));

/** The later matches that were played, so that the server refuses to revert, remove or restore this one. */
export const playedAfter = (competition: Competition, match: CompetitionMatch): CompetitionMatch[] =>
  modelsOf(lockingMatches(match.facts, drawn(competition), formatOf(competition)));

/** The matches that change if the team comes back after leaving, unless the server refuses that. */
export function changedByComeback(competition: Competition, team: CompetitionTeam): CompetitionMatch[] {
  const { later, locking } = comebackOf(team.id, drawn(competition), formatOf(competition));
  return locking.length ? [] : modelsOf(later);
}
