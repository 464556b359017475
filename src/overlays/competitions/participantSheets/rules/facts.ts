import {
  CompetitionMatchStatus,
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
  CompetitionStatus,
  CompetitionTeamStatus,
  UserPermissions,
} from 'contract';
import {
  type Competition,
  CompetitionDrawFormat,
  type CompetitionParticipant,
  type CompetitionTeam,
  type CompetitionTeamMember,
} from '~/stores/competitions';
import { drawFormatOf } from '~/stores/competitions/drawFormats';
import { hasRoom } from '../../participants/teamRoster';

/** Whom a sheet is about, and where it was opened. */
export interface Person {
  participant: CompetitionParticipant;
  /** Set when the person was tapped as a member of a team, which includes a single player's team of one. */
  member?: CompetitionTeamMember | null;
  isOnSpectatorTab?: boolean;
}

/** False for the only administrator, who has to stay. */
export const canLeaveCompetition = ({ userParticipant: own, admins }: Competition): boolean =>
  !own?.isAdmin || admins.some((admin) => admin !== own && admin.isUser && admin.isApproved);

/** An approved free agent or spectator. */
export const isAssignable = ({ role, isApproved }: CompetitionParticipant): boolean =>
  isApproved && role !== Role.Player;

/** The matches that are deleted with a single player's team of one. Empty in a team competition. */
export function singlePlayersMatches(competition: Competition, { id }: CompetitionParticipant) {
  const teamId = competition.participantTeamMemberMap.get(id)?.teamId;
  if (!competition.isSinglePlayer || !teamId) return [];
  return competition.matches.filter(({ team1Id, team2Id }) => team1Id === teamId || team2Id === teamId);
}

/** What the rules ask about the competition, the viewer and a team. */
export function teamFacts(competition: Competition, team: CompetitionTeam | undefined) {
  const { status, lockRegistration, userTeamMember: own } = competition;
  const isMember = own !== undefined && own.teamId === team?.id;
  const format = drawFormatOf(competition.drawFormat);
  return {
    competition,
    isSingles: competition.isSinglePlayer,
    isOpen: status === CompetitionStatus.Open,
    isBeforeStart: status === CompetitionStatus.Open || status === CompetitionStatus.Draft,
    isStarted: status === CompetitionStatus.Started,
    isOver: competition.isOver,
    isLocked: lockRegistration,
    isRegistering: status === CompetitionStatus.Open && !lockRegistration,
    hasPools: format === CompetitionDrawFormat.PoolPlay,
    isRoundRobin: format === CompetitionDrawFormat.RoundRobin,

    isMember,
    hasTeam: own !== undefined,
    mayAddAnyone: competition.states.user.permissions.includes(UserPermissions.AddFromCommunity),

    isPending: team?.status === CompetitionTeamStatus.Pending,
    isConfirmed: team?.status === CompetitionTeamStatus.Confirmed,
    isWithdrawn: team?.status === CompetitionTeamStatus.Withdrawn,
    isForfeited: team?.status === CompetitionTeamStatus.Forfeit,

    isAdmin: competition.isUserAdmin,
    isCaptain: isMember && own.isCaptain,
  };
}
export type TeamFacts = ReturnType<typeof teamFacts>;

/** The same, and what they ask about a person. */
export function personFacts(competition: Competition, { participant, member, isOnSpectatorTab }: Person) {
  const isOwn = participant === competition.userParticipant;
  const players = competition.getApprovedMembers(member?.teamId);
  const playsFor = competition.participantTeamMemberMap.get(participant.id)?.team;
  return {
    ...teamFacts(competition, member?.team),
    participant,
    isOwn,
    isUser: participant.isUser,
    isStaff: participant.isAdmin || participant.isReferee,
    isLastAdmin: isOwn && !canLeaveCompetition(competition),
    isPlayer: participant.role === Role.Player,
    isFreeAgent: participant.role === Role.FreeAgent,
    isSpectator: participant.role === Role.Spectator,
    isInvited: participant.status === Status.Invited || member?.status === Status.Invited,
    isOnSpectatorTab: Boolean(isOnSpectatorTab),

    hasFinalResult: singlePlayersMatches(competition, participant).some(
      (match) => match.status === CompetitionMatchStatus.Completed && match.team1Id && match.team2Id,
    ),
    hasMembership: Boolean(member),
    isInTeam: member?.isApproved ?? false,
    hasAskedTeam: member?.status === Status.Requested,
    isInvitedByTeam: member?.status === Status.Invited,
    isOnlyCaptain: Boolean(member?.isCaptain) && players.filter(({ isCaptain }) => isCaptain).length === 1,
    playsElsewhere:
      playsFor !== undefined &&
      playsFor !== member?.team &&
      playsFor.status !== CompetitionTeamStatus.Withdrawn,
    teamHasRoom: hasRoom(competition, member?.teamId),
  };
}
export type PersonFacts = ReturnType<typeof personFacts>;
