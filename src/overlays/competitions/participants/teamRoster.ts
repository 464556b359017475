import { CompetitionStatus } from 'contract';
import type { Face } from '~/components/meets/OverlappingParticipantsSharedComponent';
import stores from '~/stores';
import type { Competition, CompetitionTeam, CompetitionTeamMember } from '~/stores/competitions';

/** The approved members, captains first. */
export const rosterOf = (competition: Competition, team: CompetitionTeam): CompetitionTeamMember[] =>
  competition.getApprovedMembers(team.id).toSorted((a, b) => Number(b.isCaptain) - Number(a.isCaptain));

export interface Vacancy {
  /** The team is below its minimum size, and `num` is what it lacks; else `num` is what it has room for. */
  isShort: boolean;
  num: number;
}

/** Undefined for a full team. */
export function vacancyOf(competition: Competition, team: CompetitionTeam): Vacancy | undefined {
  const { participantMinSize: min, participantMaxSize: max } = competition;
  const size = competition.getApprovedMembers(team.id).length;
  if (size < min) return { isShort: true, num: min - size };
  return size < max ? { isShort: false, num: max - size } : undefined;
}

/** A newcomer can take a free place, or take over a reserved spot. */
export function hasRoom(competition: Competition, teamId: string | undefined): boolean {
  const members = competition.getApprovedMembers(teamId);
  return (
    members.length < competition.participantMaxSize ||
    members.some(({ participant }) => participant?.isUser === false)
  );
}

/** At most `limit` faces and then a count. A count never replaces a single face. */
export function facesOf(competition: Competition, team: CompetitionTeam, limit: number): Face[] {
  const faces = rosterOf(competition, team).flatMap(({ participant }) => participant ?? []);
  if (faces.length <= limit + 1) return faces;
  return [
    ...faces.slice(0, limit),
    { id: 'count-left', referenceType: 'count-left', count: faces.length - limit },
  ];
}

/** What a team card shows of its members. Vacancies are advertised only while players can register. */
export function teamCardRoster(competition: Competition, team: CompetitionTeam) {
  const isOpen = competition.status === CompetitionStatus.Open && !competition.lockRegistration;
  const vacancy = isOpen ? vacancyOf(competition, team) : undefined;
  return { faces: facesOf(competition, team, vacancy ? 3 : 8), vacancy };
}

export function openTeamDetail(competitionId: string, teamId: string): void {
  void stores.services.navigation.post(
    `/overlays/competitions/competition-team-detail/${competitionId}/${teamId}`,
  );
}
