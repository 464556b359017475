import {
  CompetitionParticipantRole,
  CompetitionStatus,
  CompetitionTeamIsPaid,
  CompetitionTeamMemberStatus,
  CompetitionTeamStatus,
  type Uuid,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { actor } from '../../core/auth/actor.ts';
import { conflict } from '../../core/http/errors.ts';
import { isActive } from '../../core/data/users.ts';
import { removePicture } from '../../core/pictures.ts';
import { changeParticipant, dropParticipant, dropRefereeRows, removeMember } from './participantChanges.ts';
import {
  membersIn,
  isAdminOf,
  isApproved,
  isForSingles,
  isUser,
  membershipsOf,
  maxTeamSize,
  tookPart,
} from '../people.ts';
import { hasStarted, updateDraw } from '../matches/updateDraw.ts';
import {
  competitions,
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
const { Withdrawn } = CompetitionTeamStatus;

export const memberIn = (team: Team, participantId: Uuid): Member | null =>
  membershipsOf(participantId).find((member) => member.team_id === team.id) ?? null;

const playersIn = (teamId: Uuid) => membersIn(teamId).filter(isApproved);

/** Such a team can forfeit, but can't be deleted. */
export const isInDraw = (competition: Competition, { status }: Pick<Team, 'status'>): boolean =>
  hasStarted(competition) && tookPart({ status });

export const isLastInTeam = ({ team_id }: Member): boolean => playersIn(team_id).length === 1;

export const isLastInDraw = (competition: Competition, member: Member): boolean =>
  isInDraw(competition, teams.get(member.team_id)!) && isLastInTeam(member);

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

/** Only organizers take a team that has paid off the list, which tells them whom to pay back. */
export function mayRemove({ competition_id, is_paid }: Team): boolean {
  const by = actor();
  return (
    is_paid !== CompetitionTeamIsPaid.Paid || (by != null && isAdminOf({ id: competition_id }, { id: by }))
  );
}

/** For a team that leaves, but stays on the list. */
export function giveUp({ id, competition_id }: Team, status: CompetitionTeamStatus): void {
  const now = clock.now();
  teams.patch(id, { status, last_status_at: now, updated_at: now });
  updateDraw(competition_id);
}

/** Withdrawn, and without players who could enter it again. */
const isDeserted = ({ id, status }: Team): boolean =>
  status === Withdrawn &&
  !participants.all(playersIn(id).map((member) => member.competition_participant_id)).some(isUser);

/** Removes a team member. Without another team they become a spectator, unless they are staff. */
export function leave(member: Member): void {
  removeMember(member);
  handOver(member.team_id);
  const team = teams.get(member.team_id)!;
  const isSingle = isForSingles(competitions.get(team.competition_id)!);
  if (isSingle ? !membersIn(team.id).length : isDeserted(team) && mayRemove(team)) removeTeam(team);

  const participant = participants.get(member.competition_participant_id);
  if (!participant || !isApproved(participant) || participant.role !== Player) return;
  // A reserved spot exists only within its team.
  if (!isUser(participant)) return dropParticipant(participant);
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
