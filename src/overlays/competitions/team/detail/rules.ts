import {
  CompetitionParticipantStatus,
  CompetitionPrivacy,
  type CompetitionTeamMemberStatus,
  CompetitionTeamStatus,
} from 'contract';
import type { Competition, CompetitionTeam, CompetitionTeamMember } from '~/stores/competitions';

/** Skips memberships whose participant has just left. */
export const membersWith = (
  competition: Competition,
  team: CompetitionTeam,
  status: CompetitionTeamMemberStatus,
) => competition.getTeamMembers(team.id).filter((member) => member.status === status && member.participant);

export interface Place {
  /** Absent for an open place. */
  member?: CompetitionTeamMember;
  /** The last place that the minimum size needs, when optional ones follow. */
  hasDivider: boolean;
  isOptional: boolean;
}

/** Captains, then the other members by seniority, then open places up to the maximum size. */
export function placesOf(competition: Competition, team: CompetitionTeam): Place[] {
  const { participantMinSize: min, participantMaxSize: max } = competition;
  const approved = membersWith(competition, team, CompetitionParticipantStatus.Approved);
  const members = [
    ...approved.filter(({ isCaptain }) => isCaptain),
    ...approved.filter(({ isCaptain }) => !isCaptain).toSorted((a, b) => a.createdAt - b.createdAt),
  ];
  return Array.from({ length: Math.max(members.length, max) }, (_, index) => ({
    member: members[index],
    hasDivider: index + 1 === min && min !== max,
    isOptional: index >= min,
  }));
}

export function showsFooter(competition: Competition, { status }: CompetitionTeam): boolean {
  const { privacy, userParticipant: own, groupReference } = competition;
  if (status !== CompetitionTeamStatus.Pending && status !== CompetitionTeamStatus.Confirmed) return false;
  const takesPart = own !== undefined && own.status !== CompetitionParticipantStatus.Declined;
  return privacy === CompetitionPrivacy.Public || takesPart || groupReference !== undefined;
}
