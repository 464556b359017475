/*
 * Works out who can referee a match, who does, and how a tap changes that. The link between a
 * match and a referee is a participant row, which holds the id of a person or a team and a flag.
 * `entryOf` finds that row for a candidate, both to keep current referees in the list and to
 * decide what `toggleReferee` sends.
 */
import stores from '~/stores';
import type { CompetitionMatch, CompetitionParticipant, CompetitionTeam } from '~/stores/competitions';
import type { MatchProps } from '../../matches/card/sides';

export type RefereeCandidate = CompetitionParticipant | CompetitionTeam;
export type RefereeTab = 'staff' | 'teams' | 'players';

/**
 * The candidate's id is compared with both columns, so one lookup serves people and teams.
 * Undefined means that the match has no row for it.
 */
const entryOf = ({ participants }: CompetitionMatch, { id }: RefereeCandidate) =>
  participants.find((entry) => entry.competitionParticipantId === id || entry.competitionTeamId === id);

export function refereeCandidates({ competition, match }: MatchProps, tab: RefereeTab): RefereeCandidate[] {
  // An unconfirmed team stays in the list if it already has a row in this match.
  if (tab === 'teams') return competition.teams.filter((team) => team.isConfirmed || entryOf(match, team));
  const isCandidate = ({ isEligible, isUser }: CompetitionParticipant) => isEligible && isUser;
  const isPlayer = (person: CompetitionParticipant) =>
    isCandidate(person) && competition.participantTeamMemberMap.get(person.id)?.team?.isConfirmed;
  if (tab === 'players') return competition.participants.filter(isPlayer);
  // Whoever referees the match can be unselected, even if they could no longer be chosen.
  const isStuck = (person: CompetitionParticipant) => entryOf(match, person)?.isReferee && !isPlayer(person);
  // Eligible users who are admins or carry the competition's referee flag, which is separate from
  // the flag on a match's row.
  const isStaff = (person: CompetitionParticipant) =>
    isCandidate(person) && (person.isAdmin || person.isReferee);
  // One pass with either condition keeps the competition's order and lists a person once, even if
  // both hold.
  return competition.participants.filter((person) => isStaff(person) || isStuck(person));
}

/**
 * Keeps the order of the rows. A row whose team and person can't be found yields an empty array,
 * which `flatMap` drops.
 */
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
  // The row's id is passed along when there is one, so a player's existing row is turned into a
  // referee's. No row or a false flag sends true, and a true flag sends false.
  return service.onUpsertCompetitionMatchParticipant(competition.id, match.id, entry?.id, {
    [candidate.context === 'team' ? 'competitionTeamId' : 'competitionParticipantId']: candidate.id,
    isReferee: !entry?.isReferee,
  });
}
