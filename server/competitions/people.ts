import {
  CompetitionParticipantReferenceType,
  CompetitionParticipantStatus,
  CompetitionParticipantType,
  CompetitionPrivacy,
  CompetitionStatus,
  CompetitionTeamStatus,
  UserPermissions,
  type Id,
  type Uuid,
} from '../../contract/index.ts';
import { links } from '../core/data/links.ts';
import type { User } from '../core/data/users.ts';
import { isLinkRevoked, may, mayOpen, wasRemoved } from '../core/auth/permissions.ts';
import { CLUB, isIn, isMemberWith, membersOf as membersOfClub, membershipOf } from '../groups/index.ts';
import {
  COMPETITION,
  members,
  participants,
  participantsOf,
  teams,
  type Competition,
  type Match,
  type Member,
  type Participant,
  type Team,
} from './stored.ts';

const { User: Person } = CompetitionParticipantReferenceType;
const { Approved, Declined, Invited, Requested } = CompetitionParticipantStatus;

/** Everybody who planned to come. */
export const peopleIn = ({ id }: Pick<Competition, 'id'>): Id[] =>
  links.people(COMPETITION, id, [Approved, Invited, Requested]);

/** The user's participant record, in any status. */
export const participantOf = (competition_id: Uuid, userId: Id): Participant | null =>
  participants
    .where({ competition_id, reference_id: userId })
    .find(({ reference_type }) => reference_type === Person) ?? null;

export const isUser = ({ reference_type }: Pick<Participant, 'reference_type'>) => reference_type === Person;
export const isApproved = ({ status }: { status: CompetitionParticipantStatus }) => status === Approved;

export const isInCharge = (participant: Participant): boolean =>
  isUser(participant) && participant.is_admin && isApproved(participant);

export function isAdminOf({ id }: Pick<Competition, 'id'>, user: Pick<User, 'id'>): boolean {
  const own = participantOf(id, user.id);
  return own != null && isInCharge(own);
}

export const adminsOf = (competitionId: Uuid): Participant[] =>
  participantsOf(competitionId).filter(isInCharge);

export const staffOf = (competitionId: Uuid): Participant[] =>
  participantsOf(competitionId).filter(
    (each) => isUser(each) && isApproved(each) && (each.is_admin || each.is_referee),
  );

export const membershipsOf = (participantId: Uuid): Member[] =>
  members.where({ competition_participant_id: participantId });

export const membersIn = (team_id: Uuid): Member[] =>
  members.where({ team_id }).toSorted((a, b) => a.place - b.place);

/** The team in which the user plays. */
export function ownTeam(competitionId: Uuid, userId: Id): { team: Team; member: Member } | null {
  const own = participantOf(competitionId, userId);
  const member = own && membershipsOf(own.id).find(isApproved);
  return member ? { team: teams.get(member.team_id)!, member } : null;
}

export const isCaptainOf = (team: Pick<Team, 'id' | 'competition_id'>, user: Pick<User, 'id'>): boolean => {
  const own = participantOf(team.competition_id, user.id);
  return (
    own != null &&
    membershipsOf(own.id).some(
      (member) => member.team_id === team.id && member.is_captain && isApproved(member),
    )
  );
};

/** Whether the user may manage the match: admins, competition referees and this match's referees. */
export function mayManageMatch(match: Match, user: User): boolean {
  const own = participantOf(match.competition_id, user.id);
  if (!own || !isApproved(own)) return false;
  if (own.is_admin || own.is_referee) return true;
  const team = ownTeam(match.competition_id, user.id)?.team.id;
  return match.participants.some(
    ({ is_referee, competition_participant_id, competition_team_id }) =>
      is_referee && (competition_participant_id === own.id || (team != null && competition_team_id === team)),
  );
}

/** The club tags to which the competition is restricted. */
const tagsOf = ({ sub_reference }: Competition['references'][number]) =>
  sub_reference.split(',').filter(Boolean);

export const isForMember = ({ references }: Pick<Competition, 'references'>, userId: Id) =>
  references.some((reference) => isMemberWith(reference.reference_id, userId, tagsOf(reference)));

/**
 * Whether an organizer can only invite the user: somebody from outside the competition's clubs who has not entered it, or
 * has declined. Whom organizers took out by mistake can be put back.
 */
export function needsInvitation({ id, references }: Competition, userId: Id, by: User): boolean {
  const own = participantOf(id, userId);
  const isKnown = own != null && (own.status !== Declined || wasRemoved(userId, COMPETITION, id));
  return (
    !isKnown &&
    userId !== by.id &&
    !references.some(({ reference_id }) => isIn(membershipOf(reference_id, userId))) &&
    !may(by, UserPermissions.AddFromCommunity)
  );
}

/** Whether entry is restricted to certain club tags. */
export const isLimited = ({ references }: Pick<Competition, 'references'>) =>
  references.some((reference) => tagsOf(reference).length > 0);

/** The members of its clubs who are eligible under the tag restrictions. */
export const membersFor = ({ references }: Pick<Competition, 'references'>): Id[] => [
  ...new Set(references.flatMap((reference) => membersOfClub(reference.reference_id, tagsOf(reference)))),
];

/** The members whom this organiser may notify: not those of a club that has removed them. */
export const membersReachedBy = (by: User, { references }: Pick<Competition, 'references'>): Id[] =>
  membersFor({
    references: references.filter(({ reference_id }) => !wasRemoved(by.id, CLUB, reference_id)),
  });

/** Whoever an admin has declined keeps their participant record, but it opens nothing. */
function opensByParticipation(id: Uuid, userId: Id): boolean {
  const own = participantOf(id, userId);
  return own != null && !(own.status === Declined && isLinkRevoked(userId, COMPETITION, id));
}

/** A draft is visible only to its participants and through its access link. */
export function maySeeCompetition(
  viewer: User,
  competition: Competition,
  token: string | null = null,
): boolean {
  const { id, access_token, privacy, status } = competition;
  // The cheapest check comes first, for lists.
  const isOpen =
    (status !== CompetitionStatus.Draft &&
      (privacy === CompetitionPrivacy.Public || isForMember(competition, viewer.id))) ||
    opensByParticipation(id, viewer.id);
  const clubs = competition.references.map(({ reference_id }) => reference_id);
  return mayOpen(viewer, { kind: COMPETITION, id, access_token, isOpen, clubs }, token);
}

/** In singles, each player is a team of one. */
export const isForSingles = ({ participant_type }: Pick<Competition, 'participant_type'>) =>
  participant_type === CompetitionParticipantType.SinglePlayer;

export const maxTeamSize = (competition: Competition): number =>
  isForSingles(competition) ? 1 : competition.participant_max_size;

export const isOver = ({ status }: Pick<Competition, 'status'>) =>
  status === CompetitionStatus.Ended || status === CompetitionStatus.Cancelled;

/** Whether the team was in the draw, even if it forfeited later. */
export const tookPart = ({ status }: Pick<Team, 'status'>) =>
  status === CompetitionTeamStatus.Confirmed || status === CompetitionTeamStatus.Forfeit;

/** Whoever's team has withdrawn wasn't there, unless they ran the competition. */
export function wasThere(competition: Competition, userId: Id): boolean {
  const own = ownTeam(competition.id, userId);
  return !own || tookPart(own.team) || isAdminOf(competition, { id: userId });
}

export const isConfirmed = ({ status }: Pick<Team, 'status'>) => status === CompetitionTeamStatus.Confirmed;

export const isOut = ({ status }: Pick<Team, 'status'>) =>
  status === CompetitionTeamStatus.Withdrawn || status === CompetitionTeamStatus.Forfeit;
