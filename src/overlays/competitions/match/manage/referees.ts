import stores from '~/stores';
import type { CompetitionMatch, CompetitionParticipant, CompetitionTeam } from '~/stores/competitions';
import type { MatchProps } from '../../matches/card/sides';

export type RefereeCandidate = CompetitionParticipant | CompetitionTeam;
export type RefereeTab = 'staff' | 'teams' | 'players';

const entryOf = ({ participants }: CompetitionMatch, { id }: RefereeCandidate) =>
  participants.find((entry) => entry.competitionParticipantId === id || entry.competitionTeamId === id);

export function refereeCandidates({ competition, match }: MatchProps, tab: RefereeTab): RefereeCandidate[] {
  if (tab === 'teams') return competition.teams.filter((team) => team.isConfirmed || entryOf(match, team));
  const people = competition.participants.filter(({ isEligible, isUser }) => isEligible && isUser);
  if (tab === 'staff') return people.filter(({ isAdmin, isReferee }) => isAdmin || isReferee);
  return people.filter(({ id }) => competition.participantTeamMemberMap.get(id)?.team?.isConfirmed);
}

export const refereesOf = ({ competition, match }: MatchProps): RefereeCandidate[] =>
  match.participants
    .filter(({ isReferee }) => isReferee)
    .flatMap(
      (entry) =>
        competition.getTeam(entry.competitionTeamId) ??
        competition.getParticipant(entry.competitionParticipantId ?? '') ??
        [],
    );

/** The candidate's availability stays as it is. */
export function toggleReferee({ competition, match }: MatchProps, candidate: RefereeCandidate) {
  const entry = entryOf(match, candidate);
  const service = stores.services.competitions.match.participant;
  return service.onUpsertCompetitionMatchParticipant(competition.id, match.id, entry?.id, {
    [candidate.context === 'team' ? 'competitionTeamId' : 'competitionParticipantId']: candidate.id,
    isReferee: !entry?.isReferee,
  });
}
