import {
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
  CompetitionTeamStatus,
} from 'contract';
import { type Competition, CompetitionDrawFormat, type CompetitionTeam } from '~/stores/competitions';
import { drawFormatOf } from '~/stores/competitions/drawFormats';
import { type Vacancy, vacancyOf } from './teamRoster';

/** The user is an organiser, and the competition can still be changed. */
export const isManaging = ({ isUserAdmin, isOver }: Competition): boolean => isUserAdmin && !isOver;

export const isElimination = ({ drawFormat }: Competition): boolean =>
  drawFormatOf(drawFormat) === CompetitionDrawFormat.Elimination;

export const isPoolPlay = ({ drawFormat }: Competition): boolean =>
  drawFormatOf(drawFormat) === CompetitionDrawFormat.PoolPlay;

export const showsSeeds = (competition: Competition): boolean =>
  isElimination(competition) && (competition.showSeeds || competition.isUserAdmin);

export const showsPools = (competition: Competition): boolean =>
  isPoolPlay(competition) && (competition.showGroups || competition.isUserAdmin || competition.hasStarted);

export const teamsWith = ({ teams }: Competition, status: CompetitionTeamStatus) =>
  teams.filter((team) => team.status === status);

export const participantsWith = ({ participants }: Competition, role: Role, status: Status) =>
  participants.filter((entry) => entry.role === role && entry.status === status);

/** Who has left after paying, until organizers have paid them back and clear the mark. */
export const formerPayers = ({ isUserAdmin, participants }: Competition) =>
  participants.filter(({ isPaid, status }) => isUserAdmin && isPaid && status === Status.Declined);

/** A single player who was invited into a place is listed with that place instead. */
export function invitedPlayers(competition: Competition) {
  const members = competition.isSinglePlayer ? competition.teamMembers : [];
  const placed = new Set(members.map((member) => member.competitionParticipantId));
  return participantsWith(competition, Role.Player, Status.Invited).filter(({ id }) => !placed.has(id));
}

/** Confirmed and forfeited teams: by seed in an elimination, else the earliest confirmed first. */
export function teamsInDraw(competition: Competition): CompetitionTeam[] {
  const order = isElimination(competition) ? 'seed' : 'lastStatusAt';
  return competition.teams.filter((team) => team.isInDraw).sort((a, b) => a[order] - b[order]);
}

/** The seeds 1 to n after a team has swapped places with its neighbour. Undefined when it has none on that side. */
export function movedSeeds(competition: Competition, team: CompetitionTeam, step: -1 | 1) {
  const teams = teamsInDraw(competition);
  const from = teams.indexOf(team);
  const neighbour = teams[from + step];
  if (from < 0 || !neighbour) return undefined;
  teams[from] = neighbour;
  teams[from + step] = team;
  return teams.map(({ id }, index) => ({ team_id: id, seed: index + 1 }));
}

/** The places that the user, as captain, can still fill in their team. */
export function recruitingVacancy(competition: Competition): Vacancy | undefined {
  const { userTeam: team, userTeamMember } = competition;
  if (!team || !userTeamMember?.isCaptain || team.status === CompetitionTeamStatus.Withdrawn)
    return undefined;
  return competition.isBeforeStart ? vacancyOf(competition, team) : undefined;
}
