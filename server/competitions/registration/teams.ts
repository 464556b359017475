import {
  comebackOf,
  CompetitionMatchParticipantStatus,
  CompetitionParticipantRole as Role,
  CompetitionTeamIsPaid,
  CompetitionTeamStatus as Status,
  hasPoints,
  MAX_LENGTH,
  takesTeams,
} from '../../../contract/index.ts';
import type { Call } from '../../core/http/call.ts';
import { clock } from '../../core/clock.ts';
import { conflict, notFound } from '../../core/http/errors.ts';
import { Input, oneOf, orNull, shortLine } from '../../core/http/input.ts';
import { pictureIn, removePicture, storePicture, type Picture } from '../../core/pictures.ts';
import { need } from '../../core/auth/permissions.ts';
import type { User } from '../../core/data/users.ts';
import { given } from '../../core/objects.ts';
import { isDoneSince } from '../../core/seen.ts';
import { visibleCompetition, teamIn } from '../access.ts';
import { poolsOf } from '../engine/index.ts';
import { checkEntry } from './admission.ts';
import { notifyOfReturn, notifyOfWithdrawal } from '../notifications/leavingNotices.ts';
import { addParticipant, dropMatchRows, peopleChanged } from './participantChanges.ts';
import { addMembers, refuseAll } from './members.ts';
import { aboutCompetition, newTeamNotice } from '../notifications/notices.ts';
import { notifyAdmins, notifyOfTeamDecision } from '../notifications/decisions.ts';
import {
  isAdminOf,
  isApproved,
  isCaptainOf,
  isConfirmed,
  isForSingles,
  isOut,
  isOver,
  membersIn,
  membershipsOf,
  participantOf,
} from '../people.ts';
import { addToRoster, isInDraw, removeTeam } from './roster.ts';
import { updateDraw } from '../matches/updateDraw.ts';
import { matchesOf, MOST_TEAMS, nextPlace, teams, type Competition, type Team } from '../stored.ts';

const { Confirmed, Forfeit, Pending, Withdrawn } = Status;
const LONGEST = { name: MAX_LENGTH.name, description: MAX_LENGTH.teamDescription };

const textsIn = (input: Input) => {
  const { name, description } = input.fields({ name: 'text', description: 'text' });
  const cut = (text: string | null | undefined, longest: number) =>
    text === undefined ? undefined : shortLine(text, longest);
  return given({ name: cut(name, LONGEST.name), description: cut(description, LONGEST.description) });
};

/** Creates an unconfirmed team. */
export function newTeamOf(competition: Competition, texts: ReturnType<typeof textsIn>): Team {
  // Teams that wait or have withdrawn take no spots, but everybody downloads them.
  if (teams.count({ competition_id: competition.id }) >= 2 * MOST_TEAMS)
    throw conflict('registration_closed');
  return teams.add({
    competition_id: competition.id,
    name: null,
    description: null,
    image_id: null,
    seed: 0,
    group: null,
    status: Pending,
    is_paid: CompetitionTeamIsPaid.NA,
    last_status_at: clock.now(),
    created_at: clock.now(),
    updated_at: null,
    place: nextPlace(),
    ...texts,
  });
}

/** Finds a singles player's existing team, which makes the app's request to create it idempotent. */
function teamOfOne({ id }: Competition, sent: readonly Record<string, unknown>[]): Team | null {
  const player = new Input(sent[0] ?? {}).text('competitionParticipantId') ?? '';
  const member = membershipsOf(player).find(isApproved);
  const team = member && teams.get(member.team_id);
  return team?.competition_id === id ? team : null;
}

/** Asks the organizers to confirm it. */
function notifyOfNewTeam(competition: Competition, { name }: Team, by: User): void {
  const about = { ...aboutCompetition(competition), by: by.name, team: name ?? by.name };
  notifyAdmins(competition, newTeamNotice, about, by.id);
}

export function create(call: Call): Team {
  const competition = visibleCompetition(call);
  const { viewer, input } = call;
  const sent = input.records('members');
  const held = isForSingles(competition) ? teamOfOne(competition, sent) : null;
  if (held) return held;
  const isAdmin = isAdminOf(competition, viewer);
  const own = participantOf(competition.id, viewer.id);
  checkEntry(competition, viewer, Role.Player);

  const team = newTeamOf(competition, textsIn(input));
  if (!isAdmin) {
    addToRoster(team, own ?? addParticipant(competition, { reference_id: viewer.id }), { isAdmin });
    notifyOfNewTeam(competition, team, viewer);
  }
  addMembers({ competition, team, viewer, isAdmin, isCaptain: !isAdmin }, sent);
  peopleChanged(competition.id);
  return teams.get(team.id)!;
}

/** Whether the status change is allowed. Captains may withdraw, re-enter, and forfeit once confirmed. */
function mayChangeStatus(
  competition: Competition,
  { status }: Team,
  wanted: Status,
  isAdmin: boolean,
): boolean {
  if (isOver(competition)) return false;
  if (isInDraw(competition, { status })) return wanted === Confirmed || wanted === Forfeit;
  if (wanted !== Withdrawn && !takesTeams(competition)) return false;
  if (isInDraw(competition, { status: wanted })) return isAdmin && wanted === Confirmed;
  if (isAdmin) return true;
  return (
    wanted === Withdrawn ||
    wanted === Pending ||
    (status === Confirmed && wanted === Forfeit) ||
    (status === Forfeit && wanted === Confirmed)
  );
}

/** Throws if the return of a team that has left would change matches that have been played since. */
function checkComeback(competition: Competition, { id }: Team, isAdmin: boolean): void {
  const { later, locking } = comebackOf(id, matchesOf(competition.id), competition);
  if (!isAdmin && (locking.length || later.some(hasPoints))) throw conflict('later_match_begun');
  if (locking.length) throw conflict('later_match_completed');
}

export function change(call: Call): Team {
  const competition = visibleCompetition(call);
  const team = teamIn(call, competition);
  const { viewer, input } = call;
  const isAdmin = isAdminOf(competition, viewer);
  need(isAdmin || isCaptainOf(team, viewer));
  const asked = input.integer('status') == null ? team.status : oneOf(Status, input.integer('status'));
  const seen = orNull(Status, input.integer('seen_status'));
  // Whoever else has brought the team back may have confirmed it.
  const isDone = isDoneSince({ seen, now: team.status, wanted: asked }, [Pending, Confirmed]);
  // A team can't leave a running draw, so withdrawing counts as a forfeit.
  const wanted = asked === Withdrawn && isInDraw(competition, team) ? Forfeit : asked;
  const status = isDone && wanted !== Confirmed ? team.status : wanted;
  if (status !== team.status && !mayChangeStatus(competition, team, status, isAdmin))
    throw conflict(takesTeams(competition) ? 'not_possible_now' : 'registration_closed');
  if (team.status === Forfeit && status === Confirmed && isInDraw(competition, team))
    checkComeback(competition, team, isAdmin);
  // A team can't change pools after the start.
  const mayMove = isAdmin && input.has('group') && !(isInDraw(competition, team) && team.group != null);
  const group = mayMove ? orNull(poolNames(competition), input.text('group')) : team.group;
  const is_paid = orNull(CompetitionTeamIsPaid, input.integer('is_paid')) ?? team.is_paid;

  const changed = teams.patch(team.id, {
    ...textsIn(input),
    status,
    group,
    ...(isAdmin && { is_paid }),
    ...(status !== team.status && { last_status_at: clock.now(), keeps_spot: false }),
    updated_at: clock.now(),
  });
  if (changed.status !== team.status || changed.group !== team.group) {
    updateDraw(competition.id, {
      hasNewcomer: isInDraw(competition, changed) && !isInDraw(competition, team),
    });
  }
  if (isOut(team) && isConfirmed(changed)) {
    if (isForSingles(competition)) askAbsentPlayerAgain(changed);
    notifyOfReturn(competition, changed, viewer);
  } else if (isAdmin) notifyOfTeamDecision(competition, team, changed, viewer);
  else if (isOut(changed) && !isOut(team)) notifyOfWithdrawal(competition, team, viewer);
  else if (isOut(team) && changed.status === Pending) notifyOfNewTeam(competition, changed, viewer);
  peopleChanged(competition.id);
  return teams.get(team.id)!;
}

/** Whoever couldn't come to a match may have come back for it. */
function askAbsentPlayerAgain({ id, competition_id }: Team): void {
  const players = membersIn(id).map((member) => member.competition_participant_id);
  dropMatchRows(
    competition_id,
    ({ competition_participant_id: player, is_referee, status }) =>
      !is_referee && status === CompetitionMatchParticipantStatus.Unavailable && players.includes(player!),
  );
}

const poolNames = (competition: Competition) =>
  Object.fromEntries(poolsOf(competition).map((letter) => [letter, letter]));

export const prepareAvatar = ({ input }: Call) => pictureIn(input, 'data');

export function changeAvatar(call: Call, pictures: Picture[] | null): Team {
  const competition = visibleCompetition(call);
  const team = teamIn(call, competition);
  need(isAdminOf(competition, call.viewer) || isCaptainOf(team, call.viewer));
  if (team.image_id) removePicture(team.image_id);
  const image_id = pictures && crypto.randomUUID();
  if (pictures) storePicture(image_id!, pictures);
  const changed = teams.patch(team.id, { image_id, updated_at: clock.now() });
  peopleChanged(competition.id);
  return changed;
}

export function remove(call: Call): void {
  const competition = visibleCompetition(call);
  const team = teams.get(call.param('team'));
  if (team?.competition_id !== competition.id) return;
  const isAdmin = isAdminOf(competition, call.viewer);
  need(isAdmin || isCaptainOf(team, call.viewer));
  if (!isAdmin && isInDraw(competition, team)) throw conflict('started');
  if (isAdmin) notifyOfTeamDecision(competition, team, { status: Withdrawn }, call.viewer);
  else if (!isOut(team)) notifyOfWithdrawal(competition, team, call.viewer);
  refuseAll(team, call.viewer);
  removeTeam(team);
  peopleChanged(competition.id);
}

export function existingTeam(call: Call): Team {
  const team = teams.get(call.param('team'));
  if (!team) throw notFound();
  return team;
}
