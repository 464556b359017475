import {
  comebackOf,
  CompetitionParticipantRole,
  CompetitionStatus,
  CompetitionTeamIsPaid,
  CompetitionTeamMemberStatus,
  CompetitionTeamStatus,
  hasPoints,
  type Uuid,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { conflict } from '../../core/http/errors.ts';
import { isActive } from '../../core/data/users.ts';
import { removePicture } from '../../core/pictures.ts';
import { changeParticipant, dropParticipant, dropRefereeRows, removeMember } from './participantChanges.ts';
import {
  membersIn,
  isApproved,
  isConfirmed,
  isForSingles,
  isOut,
  isOver,
  isUser,
  membershipsOf,
  maxTeamSize,
  tookPart,
} from '../people.ts';
import { hasStarted, updateDraw } from '../matches/updateDraw.ts';
import {
  competitions,
  matchesOf,
  members,
  nextPlace,
  participants,
  teams,
  type Competition,
  type Member,
  type Participant,
  type Team,
} from '../stored.ts';

const { Player, Spectator } = CompetitionParticipantRole;
const { Confirmed, Forfeit, Pending, Withdrawn } = CompetitionTeamStatus;

export const memberIn = (team: Team, participantId: Uuid): Member | null =>
  membershipsOf(participantId).find((member) => member.team_id === team.id) ?? null;

const playersIn = (teamId: Uuid) => membersIn(teamId).filter(isApproved);

/** Such a team can forfeit, but can't be deleted. */
export const isInDraw = (competition: Competition, { status }: Pick<Team, 'status'>): boolean =>
  hasStarted(competition) && tookPart({ status });

/** Guests can't bring a withdrawn team back, so the last of its users is its last player. */
export function isLastInTeam({ id, team_id }: Member): boolean {
  const others = playersIn(team_id).filter((member) => member.id !== id);
  if (teams.get(team_id)!.status !== Withdrawn) return !others.length;
  return !participants.all(others.map((member) => member.competition_participant_id)).some(isUser);
}

/** Upserts the membership: a participant has at most one per team, in any status. */
export function saveMember(team: Team, participantId: Uuid, change: Partial<Member>): Member {
  const held = memberIn(team, participantId);
  if (held) return members.patch(held.id, change);
  return members.add({
    competition_id: team.competition_id,
    competition_participant_id: participantId,
    team_id: team.id,
    status: CompetitionTeamMemberStatus.Approved,
    is_captain: false,
    position_id: null,
    created_at: clock.now(),
    place: nextPlace(),
    ...change,
  });
}

interface RosterAccess {
  /** Admins may exceed the team size. */
  isAdmin: boolean;
}

/** Adds the participant to the team, replacing a reserved spot if the team is full. */
export function addToRoster(
  team: Team,
  participant: Participant,
  { isAdmin }: RosterAccess,
  change: Partial<Member> = {},
): void {
  const competition = competitions.get(team.competition_id)!;
  const isForOne = isForSingles(competition);
  for (const other of membershipsOf(participant.id).filter(isApproved)) {
    if (other.team_id === team.id) continue;
    if (teams.get(other.team_id)!.status !== Withdrawn) throw conflict('in_another_team');
    leave(other);
  }
  const others = playersIn(team.id).filter((member) => member.competition_participant_id !== participant.id);
  const isFull = others.length >= maxTeamSize(competition);
  if (isFull && (isForOne || !isAdmin)) {
    const spot = participants
      .all(others.map((member) => member.competition_participant_id))
      .find((other) => !isUser(other));
    if (!spot || !isUser(participant)) throw conflict('team_full');
    dropParticipant(spot);
  }
  const hasCaptain = playersIn(team.id).some((member) => member.is_captain);
  saveMember(team, participant.id, {
    ...(!hasCaptain && isUser(participant) && { is_captain: true }),
    ...change,
    status: CompetitionTeamMemberStatus.Approved,
  });
  changeParticipant(participants.get(participant.id)!, {
    role: Player,
    status: CompetitionTeamMemberStatus.Approved,
    is_invited_by_admin: false,
  });
  takeSpotBack(teams.get(team.id)!);
}

/** If the team has no captain left, promotes the member who joined first. */
export function handOver(teamId: Uuid): void {
  const players = playersIn(teamId);
  if (!players.length || players.some((member) => member.is_captain)) return;
  const next = players.find((member) => {
    const player = participants.get(member.competition_participant_id)!;
    return isUser(player) && isActive(player.reference_id!);
  });
  if (next) members.patch(next.id, { is_captain: true });
}

/** Only organizers take such a team off the list, which tells them whom to pay back. */
export const hasPaid = ({ is_paid }: Team) => is_paid === CompetitionTeamIsPaid.Paid;

/** For a team that leaves, but stays on the list. `keeps_spot` if organizers have emptied it. */
export function giveUp(team: Team, keeps_spot = false): void {
  const competition = competitions.get(team.competition_id)!;
  const status = isInDraw(competition, team) ? Forfeit : Withdrawn;
  // The first forfeit of a match decides, so it keeps its date.
  if (team.status === status || competition.status === CompetitionStatus.Ended) return;
  const now = clock.now();
  teams.patch(team.id, { status, keeps_spot, last_status_at: now, updated_at: now });
  updateDraw(team.competition_id);
}

/** For a team that organizers have emptied before the start. */
function reserve(team: Team): void {
  teams.patch(team.id, { status: Pending, keeps_spot: isConfirmed(team) });
  updateDraw(team.competition_id);
}

/** Once organizers have filled a team that they have emptied, it is as if it had never lost its spot. */
function takeSpotBack({ id, competition_id, keeps_spot }: Team): void {
  const competition = competitions.get(competition_id)!;
  if (!keeps_spot || isOver(competition)) return;
  const { later, locking } = comebackOf(id, matchesOf(competition_id), competition);
  // Its opponents have played on.
  if (locking.length || later.some(hasPoints)) return;
  teams.patch(id, { status: Confirmed, keeps_spot: false });
  updateDraw(competition_id);
}

/** Call when the last player has left: nobody waits for a team that nobody is on. */
function endTeam(competition: Competition, team: Team, isOwn: boolean): void {
  if (isForSingles(competition)) removeTeam(team);
  else if (isInDraw(competition, team)) giveUp(team, true);
  else if (isOwn || isOut(team)) removeTeam(team);
  else reserve(team);
}

/** Takes a player out of their team, whichever way they go. `isOwn` is for those who go by themselves. */
export function leave(member: Member, isOwn = false): void {
  const team = teams.get(member.team_id)!;
  const competition = competitions.get(team.competition_id)!;
  const person = participants.get(member.competition_participant_id)!;
  const isLast = isLastInTeam(member);
  const isPayer = isLast && hasPaid(team);
  const hasLeft = person.status === CompetitionTeamMemberStatus.Declined;
  // The last player stays on a team that gives up: opponents keep their results, and organizers see whom to pay back.
  if (isOwn && ((isLast && isInDraw(competition, team)) || (isPayer && hasLeft))) {
    giveUp(team);
    changeParticipant(person, { role: Player, status: CompetitionTeamMemberStatus.Approved });
    return;
  }
  removeMember(member);
  handOver(team.id);
  // Whoever is still in the competition takes the mark along.
  if (isPayer) changeParticipant(person, { is_paid: true });
  if (isLast) endTeam(competition, team, isOwn);

  const participant = participants.get(person.id);
  if (!participant || !isApproved(participant) || participant.role !== Player) return;
  // A reserved spot exists only within its team.
  if (!isUser(participant)) return dropParticipant(participant);
  // Without another team they become a spectator, unless they are staff.
  const isStaff = participant.is_admin || participant.is_referee;
  if (!isStaff && !membershipsOf(participant.id).some(isApproved))
    changeParticipant(participant, { role: Spectator });
}

/** Deletes the team and removes its players from the competition, except for staff. */
export function removeTeam(team: Team): void {
  const { status } = competitions.get(team.competition_id)!;
  if (status === CompetitionStatus.Ended && tookPart(team)) throw conflict('over');
  const players = playersIn(team.id).map((member) => member.competition_participant_id);
  for (const member of membersIn(team.id)) members.remove(member.id);
  for (const participant of participants.all(players))
    if (!participant.is_admin && !participant.is_referee) dropParticipant(participant);
  dropRefereeRows(team.competition_id, team.id);
  if (team.image_id) removePicture(team.image_id);
  teams.remove(team.id);
  updateDraw(team.competition_id, { gone: team.id });
}
