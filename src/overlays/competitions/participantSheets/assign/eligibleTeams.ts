import { CompetitionTeamStatus } from 'contract';
import type { Competition, CompetitionParticipant, CompetitionTeam } from '~/stores/competitions';
import { vacancyOf } from '../../participants/teamRoster';

/** The teams with room that the person has no membership, invitation or request with; confirmed ones first. */
export const eligibleTeams = (competition: Competition, { id }: CompetitionParticipant): CompetitionTeam[] =>
  competition.teams
    .filter((team) => team.status >= CompetitionTeamStatus.Pending && vacancyOf(competition, team))
    .filter((team) =>
      competition
        .getTeamMembers(team.id)
        .every((member) => member.competitionParticipantId !== id || member.isDeclined),
    )
    .sort((a, b) => b.status - a.status);
