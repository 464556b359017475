import {
  CompetitionParticipantRole as Role,
  CompetitionStatus,
  CompetitionTeamMemberStatus as Status,
  CompetitionTeamStatus,
} from 'contract';
import type { Face } from '~/components/meets/OverlappingParticipantsSharedComponent';
import type { Competition, CompetitionTeam, CompetitionTeamMember } from '~/stores/competitions';

const { Confirmed, Pending, Withdrawn } = CompetitionTeamStatus;
const MAX_FACES = 6;

/** The user's membership of this team, in any status. */
export const ownMembership = (competition: Competition, team: CompetitionTeam) =>
  competition
    .getTeamMembers(team.id)
    .find((member) => member.competitionParticipantId === competition.userParticipant?.id);

/** A declined invitation counts, because it can still be accepted. */
export const isInvitation = (member: CompetitionTeamMember | undefined) =>
  member?.status === Status.Invited || member?.status === Status.Declined;

export const activeTeamOf = ({ userTeam }: Competition) =>
  userTeam?.status === Withdrawn ? undefined : userTeam;

export const isLocked = ({ status, lockRegistration }: Competition) =>
  lockRegistration && (status === CompetitionStatus.Open || status === CompetitionStatus.Started);

/** The role of a user without a team. */
export function standingOf({ userTeam, userParticipant: own }: Competition) {
  if (userTeam) return undefined;
  if (own?.role === Role.Spectator) return 'spectator';
  return own?.role === Role.FreeAgent && own.isApproved ? 'freeAgent' : undefined;
}

export function joinableTeams(competition: Competition) {
  const teams = competition.teams.filter(({ status }) => status === Confirmed || status === Pending);
  const invited = teams.filter((team) => isInvitation(ownMembership(competition, team)));
  return { invited, others: teams.filter((team) => !invited.includes(team)) };
}

export type CardAction = 'full' | 'accept' | 'declined' | 'requested' | 'join';

export interface TeamCardView {
  action: CardAction;
  faces: Face[];
  /** Players missing to the minimum size, or else to the maximum. */
  vacancy?: { kind: 'needed' | 'open'; num: number };
}

const ACTIONS: Partial<Record<Status, CardAction>> = {
  [Status.Invited]: 'accept',
  [Status.Declined]: 'declined',
  [Status.Requested]: 'requested',
};

export function teamCardView(competition: Competition, team: CompetitionTeam): TeamCardView {
  const { participantMinSize: min, participantMaxSize: max } = competition;
  const members = competition
    .getApprovedMembers(team.id)
    .toSorted((a, b) => Number(b.isCaptain) - Number(a.isCaptain));
  const count = members.length;
  // A newcomer can take over a reserved spot.
  const hasRoom = !max || count < max || members.some(({ participant }) => participant?.isUser === false);
  const own = ownMembership(competition, team);
  const action = hasRoom ? ((own && ACTIONS[own.status]) ?? 'join') : 'full';

  const faces = members.flatMap(({ id, participant }): Face[] => {
    if (!participant) return [];
    const { referenceType, referenceId, isUser } = participant;
    return [{ id, referenceType, referenceId: isUser ? referenceId : null }];
  });
  if (count > MAX_FACES && hasRoom) {
    const shown = MAX_FACES - 1;
    faces.splice(shown, count, { id: 'count-left', referenceType: 'count-left', count: count - shown });
  }

  if (count < min) return { action, faces, vacancy: { kind: 'needed', num: min - count } };
  return { action, faces, vacancy: max && count < max ? { kind: 'open', num: max - count } : undefined };
}
