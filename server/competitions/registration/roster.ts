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
  isForSingles,
  isOut,
  isOver,
  isUser,
  membershipsOf,
  maxTeamSize,
  tookPart,
} from '../people.ts';
import { captainsOf, playersOf } from '../matches/sides.ts';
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

const othersOn = ({ team_id, competition_participant_id }: Member) =>
  playersOf(teams.get(team_id)!).filter(({ id }) => id !== competition_participant_id);

/** Guests can't bring back a team that is out, so the last of its users is its last player. */
export const isLastInTeam = (member: Member): boolean =>
  !othersOn(member).some((other) => isUser(other) || !isOut(teams.get(member.team_id)!));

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
  const others = playersOf(team).filter(({ id }) => id !== participant.id);
  const isFull = others.length >= maxTeamSize(competition);
  if (isFull && (isForOne || !isAdmin)) {
    const spot = others.find((other) => !isUser(other));
    if (!spot || !isUser(participant)) throw conflict('team_full');
    dropParticipant(spot);
  }
  saveMember(team, participant.id, {
    ...(!hasCaptain(team.id) && isUser(participant) && { is_captain: true }),
    ...change,
    status: CompetitionTeamMemberStatus.Approved,
  });
  const held = participants.get(participant.id)!;
  // A single player's payment is marked on their team of one.
  if (isForOne && held.is_paid) teams.patch(team.id, { is_paid: CompetitionTeamIsPaid.Paid });
  changeParticipant(held, {
    role: Player,
    status: CompetitionTeamMemberStatus.Approved,
    is_invited_by_admin: false,
    is_paid: held.is_paid && !isForOne,
  });
  // Others may have been invited before organizers gave the spot away.
  if (isAdmin || participant.is_invited_by_admin) takeSpotBack(team.id);
}

const hasCaptain = (teamId: Uuid) => playersIn(teamId).some((member) => member.is_captain);

/** If the team has no captain left, promotes the member who joined first. */
export function handOver(teamId: Uuid): void {
  if (hasCaptain(teamId)) return;
  const next = playersIn(teamId).find((member) => {
    const player = participants.get(member.competition_participant_id)!;
    return isUser(player) && isActive(player.reference_id!);
  });
  if (next) members.patch(next.id, { is_captain: true });
}

const hasPaid = ({ is_paid }: Team) => is_paid === CompetitionTeamIsPaid.Paid;

/** For a team that loses its spot, but stays on the list. Without a captain, organizers can fill it again. */
function setAside(team: Team, status: CompetitionTeamStatus): void {
  const competition = competitions.get(team.competition_id)!;
  // The first forfeit of a match decides, so it keeps its date.
  if (team.status === status || competition.status === CompetitionStatus.Ended) return;
  const now = clock.now();
  teams.patch(team.id, { status, keeps_spot: !hasCaptain(team.id), last_status_at: now, updated_at: now });
  updateDraw(team.competition_id);
}

/** Once organizers have filled a team that was set aside, it is as if it had never lost its spot. */
export function takeSpotBack(id: Uuid): void {
  const { competition_id, keeps_spot } = teams.get(id)!;
  const competition = competitions.get(competition_id)!;
  if (!keeps_spot || isOver(competition)) return;
  const { later, locking } = comebackOf(id, matchesOf(competition_id), competition);
  // Its opponents have played on.
  if (locking.length || later.some(hasPoints)) return;
  teams.patch(id, { status: Confirmed, keeps_spot: false });
  updateDraw(competition_id);
}

/** What becomes of a team when a player goes, so that nobody waits for a team that nobody is on. */
function statusWithout(member: Member, isRemoved: boolean): CompetitionTeamStatus | 'deleted' {
  const team = teams.get(member.team_id)!;
  const competition = competitions.get(team.competition_id)!;
  const isDrawn = isInDraw(competition, team);
  if (!isLastInTeam(member)) {
    // Only organizers know whether guests still come without the others.
    const isInDoubt = !isRemoved && !isDrawn && !othersOn(member).some(isUser);
    return isInDoubt ? Pending : team.status;
  }
  if (isRemoved && isForSingles(competition)) return 'deleted';
  if (isDrawn) return Forfeit;
  // Organizers fill it again, or delete it.
  return isRemoved && !isOut(team) ? Pending : 'deleted';
}

/** Takes a player out of their team, and the team out of the competition if nobody is left. */
export function leave(member: Member, isRemoved = false): void {
  const team = teams.get(member.team_id)!;
  const person = participants.get(member.competition_participant_id)!;
  const isLast = isLastInTeam(member);
  const status = statusWithout(member, isRemoved);
  // The last player stays on a team that gives up, so its results keep their names.
  if (isLast && !isRemoved && status !== 'deleted')
    changeParticipant(person, { role: Player, status: CompetitionTeamMemberStatus.Approved });
  else {
    removeMember(member);
    handOver(team.id);
    if (isLast && hasPaid(team)) changeParticipant(person, { is_paid: true });
  }
  if (status === 'deleted') removeTeam(team);
  else setAside(team, status);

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
  if (hasPaid(team)) for (const captain of captainsOf(team.id)) changeParticipant(captain, { is_paid: true });
  const players = playersOf(team);
  for (const member of membersIn(team.id)) members.remove(member.id);
  for (const participant of players)
    if (!participant.is_admin && !participant.is_referee) dropParticipant(participant);
  dropRefereeRows(team.competition_id, team.id);
  if (team.image_id) removePicture(team.image_id);
  teams.remove(team.id);
  updateDraw(team.competition_id, { gone: team.id });
}
