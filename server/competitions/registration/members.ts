import {
  ADD_COMPETITION_TEAM_MEMBERS_OPERATION,
  CompetitionParticipantReferenceType as Reference,
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
  CompetitionStatus,
  MOST_TEAM_INVITATIONS,
  type Id,
} from '../../../contract/index.ts';
import type { Call } from '../../core/http/call.ts';
import { conflict, invalid, notFound } from '../../core/http/errors.ts';
import { Input, oneOf, orNull } from '../../core/http/input.ts';
import { isActive, type User } from '../../core/data/users.ts';
import { areBlocked, isLinkRevoked, need } from '../../core/auth/permissions.ts';
import { given } from '../../core/objects.ts';
import { isDoneSince } from '../../core/seen.ts';
import { existingCompetition, requireVisibleCompetition, visibleCompetition, teamIn } from '../access.ts';
import { checkEntry } from './admission.ts';
import { addParticipant, changeParticipant, dropParticipant, peopleChanged } from './participantChanges.ts';
import {
  membersIn,
  isAdminOf,
  isApproved,
  isCaptainOf,
  isForSingles,
  isUser,
  membershipsOf,
  needsInvitation,
  participantOf,
} from '../people.ts';
import { notifyOfMembership, notifyOfRefusal } from '../notifications/decisions.ts';
import { notifyOfLeaving, notifyOfWithdrawal } from '../notifications/leavingNotices.ts';
import { addToRoster, handOver, isLastInTeam, leave, memberIn, saveMember } from './roster.ts';
import {
  COMPETITION,
  competitions,
  members,
  participants,
  teams,
  type Competition,
  type Member,
  type Participant,
  type Team,
} from '../stored.ts';

const { Approved, Declined, Invited, Requested } = Status;

interface TeamAccess {
  competition: Competition;
  team: Team;
  viewer: User;
  isAdmin: boolean;
  isCaptain: boolean;
}

function teamAccess(call: Call, competition = visibleCompetition(call)): TeamAccess {
  const team = teamIn(call, competition);
  const { viewer } = call;
  return {
    competition,
    team,
    viewer,
    isAdmin: isAdminOf(competition, viewer),
    isCaptain: isCaptainOf(team, viewer),
  };
}

function sentParticipant({ competition }: TeamAccess, sent: Input): Participant | null {
  const id = sent.text('competition_participant_id') ?? sent.text('competitionParticipantId');
  const held = id ? participants.get(id) : null;
  return held?.competition_id === competition.id ? held : null;
}

/** Resolves the participant, sent as a participant id or, if there is none yet, as a user id. */
function personIn(access: TeamAccess, sent: Input, status: Status): Participant {
  const { competition, viewer } = access;
  const held = sentParticipant(access, sent);
  if (held) return held;
  const userId: Id | null = sent.integer('player_id');
  if (userId == null || !isActive(userId) || areBlocked(viewer.id, userId)) throw invalid();
  return (
    participantOf(competition.id, userId) ?? addParticipant(competition, { reference_id: userId, status })
  );
}

/** Only admins add members directly. Otherwise both the player and the captain must agree. */
function statusFor(access: TeamAccess, participant: Participant, wanted: Status): Status {
  const { competition, team, viewer, isAdmin, isCaptain } = access;
  const member = memberIn(team, participant.id);
  const held = member?.status;
  // An invitation may arrive after they have joined.
  if (isAdmin) return held === Approved ? held : wanted;
  const isSelf = isUser(participant) && participant.reference_id === viewer.id;
  need(isSelf || isCaptain);
  if (held === Approved) return Approved;
  if (!isUser(participant)) need(participant.reserved_by === viewer.id);
  if (isSelf) {
    const isAccepted = held === Invited || (held === Declined && member?.is_invited === true);
    checkEntry(competition, viewer, Role.Player, isAccepted ? team : null);
    return isAccepted ? Approved : Requested;
  }
  if (!participant.is_eligible) throw conflict('not_eligible');
  if (competition.status !== CompetitionStatus.Open) throw conflict('registration_closed');
  return held === Requested || !isUser(participant) ? Approved : Invited;
}

function checkInvitationsLeft({ team }: TeamAccess): void {
  const open = membersIn(team.id).filter(({ status }) => status === Invited).length;
  if (open >= MOST_TEAM_INVITATIONS) throw conflict('too_many_invitations');
}

/**
 * Whoever has declined hears of the competition again once a team invites them or they ask to join one. Whom the
 * organizers have declined, only they invite again.
 */
function bringBack({ competition, isAdmin }: TeamAccess, participant: Participant, status: Status): void {
  const isRefused = !isAdmin && isLinkRevoked(participant.reference_id!, COMPETITION, competition.id);
  if (participant.status === Declined && !isRefused) changeParticipant(participant, { status });
}

function saveStatus(
  access: TeamAccess,
  participant: Participant,
  status: Status,
  change: Partial<Member> = {},
): void {
  const before = memberIn(access.team, participant.id)?.status;
  if (status === Invited && before !== Invited) checkInvitationsLeft(access);
  if (status === Invited || status === Requested) bringBack(access, participant, status);
  if (status === Invited && access.isAdmin) participants.patch(participant.id, { is_invited_by_admin: true });
  if (status === Approved) addToRoster(access.team, participant, access, change);
  else saveMember(access.team, participant.id, { ...change, status, is_invited: status === Invited });
  if (before !== status && isUser(participant)) notifyOfMembership(access, participant, status);
}

export function addMembers(access: TeamAccess, sent: readonly Record<string, unknown>[]): void {
  for (const record of sent) {
    const entry = new Input(record);
    const wanted = oneOf(Status, entry.integer('status') ?? Requested);
    const playerId = sentParticipant(access, entry)?.reference_id ?? entry.integer('player_id');
    const isStranger = playerId != null && needsInvitation(access.competition, playerId, access.viewer);
    const participant = personIn(access, entry, playerId === access.viewer.id ? Requested : Invited);
    if (isStranger && isForSingles(access.competition) && membersIn(access.team.id).some(isApproved))
      throw conflict('team_full');
    saveStatus(access, participant, statusFor(access, participant, isStranger ? Invited : wanted));
  }
}

export function add(call: Call): Team {
  const access = teamAccess(call);
  addMembers(access, call.input.records('members'));
  peopleChanged(access.competition.id);
  return teams.get(access.team.id)!;
}

/** Replaces or extends a team's member list. */
export function saveMany(call: Call): Member[] {
  const team = teams.get(call.param('team'));
  if (!team) throw notFound();
  const access = teamAccess(call, requireVisibleCompetition(call, existingCompetition(team.competition_id)));
  need(access.isAdmin || access.isCaptain);
  const operation = oneOf(ADD_COMPETITION_TEAM_MEMBERS_OPERATION, call.input.text('operation') ?? 'INSERT');
  const before = new Set(membersIn(team.id).map(({ id }) => id));
  const sent = call.input.records('members');
  addMembers(access, sent);
  if (operation === ADD_COMPETITION_TEAM_MEMBERS_OPERATION.Replace) {
    const named = new Set(sent.map((entry) => entry.competition_participant_id));
    for (const member of membersIn(team.id))
      // A withdrawn team is deleted with the last of its users, and with it the others.
      if (before.has(member.id) && !named.has(member.competition_participant_id) && members.get(member.id)) {
        const person = participants.get(member.competition_participant_id)!;
        notifyOfRefusal(team, person, member, access.viewer);
        leaveTeam(person, member, access.viewer);
      }
  }
  peopleChanged(team.competition_id);
  return membersIn(team.id);
}

/**
 * Takes somebody out of a team, or ends their invitation or request, and tells those who counted on them. Organizers who
 * play remove themselves, unless they leave the competition.
 */
export function leaveTeam(
  person: Participant,
  member: Member,
  by: User,
  isRemoved = isAdminOf({ id: member.competition_id }, by),
): void {
  const competition = competitions.get(member.competition_id)!;
  const team = teams.get(member.team_id)!;
  const isByPlayer = isApproved(member) && !isRemoved;
  // Their results would be gone from their history.
  if (isByPlayer && competition.status === CompetitionStatus.Ended) throw conflict('over');
  const isLast = isByPlayer && isLastInTeam(member);
  if (isLast) {
    notifyOfWithdrawal(competition, team, by);
    refuseAll(team, by);
  }
  if (isApproved(member)) leave(member, isRemoved);
  else members.remove(member.id);
  if (!isLast) notifyOfLeaving(person, member, by);
}

function memberInPath(call: Call, { team }: TeamAccess): Member | null {
  return memberIn(team, call.param('participant'));
}

/**
 * Call when a team's invitation or a request to a team has ended. Whoever has nothing else in the competition is deleted,
 * or has declined if they had done so before. An invitation by the organizers stays, unless they have canceled it.
 */
function stopWaiting(participantId: string, isCanceledByAdmin = false): void {
  const participant = participants.get(participantId);
  const hasWaited =
    participant?.reference_type === Reference.User &&
    (participant.status === Requested || participant.status === Invited) &&
    participant.role === Role.Player &&
    (isCanceledByAdmin || !participant.is_invited_by_admin);
  if (!hasWaited) return;
  const others = membershipsOf(participant.id);
  const isUnchanged = participant.updated_at == null;
  if (!others.length && isUnchanged) dropParticipant(participant);
  else if (others.every(({ status }) => status === Declined))
    changeParticipant(participant, { status: Declined });
}

/** For a team that is deleted: whom it has invited, and who has asked to join it, would wait in vain. */
export function refuseAll(team: Team, viewer: User): void {
  for (const member of membersIn(team.id)) {
    if (member.status !== Invited && member.status !== Requested) continue;
    const participant = participants.get(member.competition_participant_id)!;
    notifyOfRefusal(team, participant, member, viewer);
    members.remove(member.id);
    stopWaiting(participant.id);
  }
}

export function change(call: Call): void {
  const access = teamAccess(call);
  const { competition, viewer, isAdmin, isCaptain, team } = access;
  const member = memberInPath(call, access);
  if (!member) throw notFound();
  const participant = participants.get(member.competition_participant_id)!;
  const isSelf = isUser(participant) && participant.reference_id === viewer.id;
  need(isSelf || isAdmin || isCaptain);
  const { input } = call;
  const asked = input.integer('status') == null ? member.status : oneOf(Status, input.integer('status'));
  const seen = orNull(Status, input.integer('seen_status'));
  const isDone = isDoneSince({ seen, now: member.status, wanted: asked }, [Approved]);
  const wanted = isDone ? member.status : asked;
  const { is_captain, position_id } = input.fields({ is_captain: 'flag', position_id: 'integer' });
  const more = isAdmin || isCaptain ? given({ is_captain: is_captain ?? undefined, position_id }) : {};

  if (wanted === Declined) notifyOfRefusal(team, participant, member, viewer);
  if (wanted === Declined && isApproved(member)) {
    leaveTeam(participant, member, viewer);
    // Leaving may have deleted the team or the participant (a reserved spot), and the last player may have to stay.
    if (teams.get(team.id) && participants.get(participant.id) && !members.get(member.id))
      saveMember(team, participant.id, { status: Declined });
  } else if (wanted === Declined) {
    const is_invited = isSelf && (member.status === Invited || member.is_invited === true);
    saveMember(team, participant.id, { status: Declined, is_invited });
    stopWaiting(participant.id);
    notifyOfLeaving(participant, member, viewer);
  } else if (wanted !== member.status)
    saveStatus(access, participant, statusFor(access, participant, wanted), more);
  else saveMember(team, participant.id, more);
  handOver(team.id);
  peopleChanged(competition.id);
}

export function remove(call: Call): void {
  const access = teamAccess(call);
  const member = memberInPath(call, access);
  if (!member) return;
  const participant = participants.get(member.competition_participant_id)!;
  const isSelf = isUser(participant) && participant.reference_id === access.viewer.id;
  need(isSelf || access.isAdmin || access.isCaptain);
  const seen = orNull(Status, call.input.integer('status'));
  if (isDoneSince({ seen, now: member.status, wanted: null }, [Approved])) return;
  notifyOfRefusal(access.team, participant, member, access.viewer);
  leaveTeam(participant, member, access.viewer);
  stopWaiting(participant.id, access.isAdmin && member.status === Invited);
  peopleChanged(access.competition.id);
}
