/*
 * Decides which filters a competition offers and which matches each of them keeps. Both exported
 * functions go through predicateOf, so a personal filter is on offer exactly when it would keep at
 * least one match.
 */
import { CompetitionMatchStatus } from 'contract';
import { alphaNumCompare } from '~/common/utilities';
import type { Competition, CompetitionMatch } from '~/stores/competitions';

export type MatchFilter = 'all' | 'my_matches' | 'reffing' | 'remaining' | 'completed';

const { Pending, InProgress } = CompetitionMatchStatus;

function predicateOf(competition: Competition, filter: MatchFilter): (match: CompetitionMatch) => boolean {
  // Undefined for a user without a team. The strict comparisons below matter: a loose one would
  // take the null of an undecided side for the user's team.
  const teamId = competition.userTeam?.id;
  const participantId = competition.userParticipant?.id;
  switch (filter) {
    case 'my_matches':
      return ({ team1Id, team2Id }) => team1Id === teamId || team2Id === teamId;
    case 'reffing':
      return ({ participants }) =>
        participants.some(
          (entry) =>
            entry.isReferee &&
            (entry.competitionParticipantId === participantId || entry.competitionTeamId === teamId),
        );
    case 'remaining':
      return ({ status, isCompleted }) => (status === Pending || status === InProgress) && !isCompleted;
    case 'completed':
      return (match) => Boolean(match.team1Id && match.team2Id) && match.isCompleted;
    default:
      return () => true;
  }
}

/** The personal filters are offered only when they would find something. */
export function filtersOf(competition: Competition): MatchFilter[] {
  const personal = (['my_matches', 'reffing'] as const).filter((filter) =>
    competition.matches.some(predicateOf(competition, filter)),
  );
  return ['all', ...personal, 'remaining', 'completed'];
}

/** By start time, then by court. Matches without a time come last, in the order of the draw. */
export function filterMatches(competition: Competition, filter: MatchFilter): CompetitionMatch[] {
  const labels = competition.theme.sublocationLabels;
  const courtOf = ({ sublocationIdx: index }: CompetitionMatch) =>
    index === null ? '' : (labels[index] ?? String(index));
  // The sort works on the copy that filter makes, so the order of competition.matches is
  // untouched.
  return competition.matches.filter(predicateOf(competition, filter)).sort((a, b) => {
    // If only a has no time this is 1, which puts it after b. If both have none it is 0, and the
    // stable sort keeps their order.
    if (!a.startDateTime || !b.startDateTime) return Number(!a.startDateTime) - Number(!b.startDateTime);
    return a.startDateTime - b.startDateTime || alphaNumCompare(courtOf(a), courtOf(b));
  });
}
