import {
  CompetitionParticipantRole as Role,
  CompetitionTeamMemberStatus as Status,
  CompetitionTeamStatus,
} from 'contract';
import type { Competition, CompetitionTeam, CompetitionTeamMember } from '~/stores/competitions';
import { facesOf, hasRoom, vacancyOf } from '../participants/teamRoster';
import { entryRefusal, mayAcceptTeam } from '../detail/joining';

const { Confirmed, Pending, Withdrawn } = CompetitionTeamStatus;

/** The user's membership of this team, in any status. */
export const ownMembership = (competition: Competition, team: CompetitionTeam) =>
  competition
    .getTeamMembers(team.id)
    .find((member) => member.competitionParticipantId === competition.userParticipant?.id);

/** A declined invitation counts, because it can still be accepted. */
export const isInvitation = (member: CompetitionTeamMember | undefined) =>
  member?.status === Status.Invited || (member?.status === Status.Declined && member.isInvited);

export const activeTeamOf = ({ userTeam }: Competition) =>
  userTeam?.status === Withdrawn ? undefined : userTeam;

/** The role of a user without a team. */
export function roleWithoutTeam({ userTeam, userParticipant: own }: Competition) {
  if (userTeam) return undefined;
  if (own?.role === Role.Spectator) return 'spectator';
  return own?.role === Role.FreeAgent && own.isApproved ? 'freeAgent' : undefined;
}

/** The ways in that the server would accept. */
export function joinChoices(competition: Competition) {
  const role = roleWithoutTeam(competition);
  const { now } = competition.states.app;
  const mayBe = (wanted: Role) => entryRefusal(competition, now, { role: wanted }) === null;
  return {
    /** Why the user can't join or create a team, or null. */
    teamRefusal: entryRefusal(competition, now),
    asFreeAgent: role !== 'freeAgent' && mayBe(Role.FreeAgent),
    asSpectator: role !== 'spectator' && mayBe(Role.Spectator),
  };
}

export function joinableTeams(competition: Competition) {
  const teams = competition.teams.filter(({ status }) => status === Confirmed || status === Pending);
  const { now } = competition.states.app;
  const invited = teams.filter(
    (team) => isInvitation(ownMembership(competition, team)) && mayAcceptTeam(competition, now, team),
  );
  const requested = teams.filter((team) => ownMembership(competition, team)?.status === Status.Requested);
  return { invited, requested, others: teams.filter((team) => !invited.includes(team)) };
}

export type CardAction = 'full' | 'accept' | 'declined' | 'requested' | 'join';

const ACTIONS: Partial<Record<Status, CardAction>> = {
  [Status.Invited]: 'accept',
  [Status.Declined]: 'declined',
  [Status.Requested]: 'requested',
};

/** Faces before the count, on the card of a team that can be joined. */
const MAX_FACES = 5;

export function teamCardView(competition: Competition, team: CompetitionTeam) {
  const vacancy = vacancyOf(competition, team);
  const isJoinable = hasRoom(competition, team.id);
  const own = ownMembership(competition, team);
  const hasAnswer = own && (!own.isDeclined || isInvitation(own));
  const answer: CardAction = (hasAnswer && ACTIONS[own.status]) || 'join';
  const action = isJoinable || answer === 'requested' ? answer : 'full';
  return { action, vacancy, faces: facesOf(competition, team, isJoinable ? MAX_FACES : Infinity) };
}
