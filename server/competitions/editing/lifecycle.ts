import {
  ChannelSystemEvent,
  ChannelType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionStatus as Status,
  CompetitionTeamMemberStatus,
  CompetitionTeamStatus,
  isAbandoned,
  mayChangeStatus,
  NotificationReferenceType,
  startObstacle,
  UserRole,
  MAX_LENGTH,
} from '../../../contract/index.ts';
import { forgetAwards } from '../../awards/index.ts';
import { forgetCompetition, postInChat } from '../../channels/index.ts';
import { forgetCompetitionFeed } from '../../content/index.ts';
import type { Call } from '../../core/http/call.ts';
import { clock } from '../../core/clock.ts';
import { conflict } from '../../core/http/errors.ts';
import { oneOf, shortText } from '../../core/http/input.ts';
import { links } from '../../core/data/links.ts';
import { forgetNotices, notify } from '../../core/live/notify.ts';
import type { User } from '../../core/data/users.ts';
import { need } from '../../core/auth/permissions.ts';
import { clubs } from '../../groups/index.ts';
import { administeredCompetition } from '../access.ts';
import { competitionSaved, matchChanged } from '../hooks.ts';
import { grantPodiumAwards } from '../integrations/awards.ts';
import {
  aboutCompetition,
  cancelledCompetitionNotice,
  endedCompetitionNotice,
  publishedCompetitionNotice,
  restartedCompetitionNotice,
  startedCompetitionNotice,
  startedMatchesNotice,
  startedWithoutYouNotice,
} from '../notifications/notices.ts';
import {
  isAdminOf,
  isApproved,
  isConfirmed,
  isUser,
  membershipsOf,
  membersReachedBy,
  peopleIn,
} from '../people.ts';
import { sendInvitations } from '../notifications/invitations.ts';
import { playersInDraw, playersOf, userIdsOf } from '../matches/sides.ts';
import { resetMatches } from '../matches/changes.ts';
import { updateDraw } from '../matches/updateDraw.ts';
import {
  COMPETITION,
  competitions,
  deleteMatch,
  matchesOf,
  members,
  membersOf,
  indexClubsOf,
  participants,
  participantsOf,
  teams,
  teamsOf,
  type Competition,
  type Participant,
} from '../stored.ts';
import { publishCompetition, publishDeleted } from '../live.ts';

/** Changes the status, records it in the status history and publishes the update. */
function moveTo(competition: Competition, status: Status, more: Partial<Competition> = {}): Competition {
  const entry = { id: crypto.randomUUID(), competition_id: competition.id, status, created_at: clock.now() };
  const moved = competitions.patch(competition.id, {
    ...more,
    status,
    status_history: [entry, ...competition.status_history],
  });
  if (moved.end_datetime !== competition.end_datetime)
    for (const each of participantsOf(moved.id).filter(isUser))
      links.set(each.reference_id!, COMPETITION, moved.id, each.status, moved.end_datetime);
  return moved;
}

/** Registration that opens after its deadline is open until the start, and the page has to say so. */
const openDeadline = ({ registration_deadline: deadline, start_datetime }: Competition) => ({
  registration_deadline: deadline <= clock.now() ? start_datetime : deadline,
});

function openRegistration(competition: Competition, by: User): void {
  if (competition.draw_format == null) throw conflict('no_format');
  moveTo(competition, Status.Open, openDeadline(competition));
  const chat = { type: ChannelType.CompetitionGeneral, id: competition.id };
  postInChat(chat, ChannelSystemEvent.CompetitionPublished, null, by.id);
  sendInvitations(competition, by);
  const club = clubs.get(competition.references[0]?.reference_id ?? 0);
  const about = { ...aboutCompetition(competition), club: club?.name ?? '' };
  const others = new Set(membersReachedBy(by, competition)).difference(new Set(peopleIn(competition)));
  if (club) notify(others, publishedCompetitionNotice, about, by.id);
}

function start(competition: Competition, by: User): void {
  const all = teamsOf(competition.id);
  const confirmed = all.filter(isConfirmed);
  const obstacle = startObstacle(competition, confirmed);
  if (obstacle) throw conflict(obstacle);
  // Unconfirmed teams are left out of the draw.
  for (const team of all)
    if (!isConfirmed(team)) {
      const hasGivenUp = team.status === CompetitionTeamStatus.Forfeit;
      const status = hasGivenUp ? CompetitionTeamStatus.Withdrawn : team.status;
      teams.patch(team.id, { status, group: null, seed: 0, keeps_spot: false });
    }
  // A draw that has started isn't made anew.
  updateDraw(competition.id);
  moveTo(competition, Status.Started);
  // The first matches may have moved since the competition was announced.
  const toPlay = matchesOf(competition.id).filter(
    ({ is_removed, team1_id, team2_id }) => !is_removed && team1_id != null && team2_id != null,
  );
  const times = toPlay.map((match) => match.start_datetime ?? competition.start_datetime);
  const start = times.length ? Math.min(...times) : competition.start_datetime;
  const about = { ...aboutCompetition(competition), start };
  const entries = participantsOf(competition.id);
  const people = entries.filter(isApproved);
  const playing = playersInDraw(competition);
  const isInvited = ({ id }: Participant) =>
    membershipsOf(id).some(
      ({ status, team_id }) =>
        status === CompetitionTeamMemberStatus.Invited && confirmed.some((team) => team.id === team_id),
    );
  const leftOut = userIdsOf([
    ...all.filter(({ status }) => status === CompetitionTeamStatus.Pending).flatMap(playersOf),
    // The invitation of a team in the draw can still be accepted.
    ...people.filter((each) => each.role === CompetitionParticipantRole.FreeAgent && !isInvited(each)),
    // No team has answered them.
    ...entries.filter(
      ({ role, status }) =>
        role === CompetitionParticipantRole.Player && status === CompetitionParticipantStatus.Requested,
    ),
  ]);
  const watching = people.filter(
    ({ is_admin, is_referee, role }) =>
      is_admin || is_referee || role === CompetitionParticipantRole.Spectator,
  );
  const informed = new Set([...playing, ...leftOut]);
  notify(playing, startedCompetitionNotice, about, by.id);
  notify(leftOut, startedWithoutYouNotice, about, by.id);
  const others = userIdsOf(watching).filter((id) => !informed.has(id));
  notify(others, startedMatchesNotice, about, by.id);
}

function end(competition: Competition, by: User): void {
  moveTo(competition, Status.Ended, { end_datetime: clock.now() });
  notify(playersInDraw(competition), endedCompetitionNotice, aboutCompetition(competition), by.id);
}

function cancel(competition: Competition, by: User, message: string): void {
  moveTo(competition, Status.Cancelled);
  const about = { ...aboutCompetition(competition), message };
  notify(peopleIn(competition), cancelledCompetitionNotice, about, by.id);
}

const plannedEnd = ({ start_datetime, duration }: Competition) => start_datetime + duration;

export function changeCompetitionStatus(call: Call): void {
  const competition = administeredCompetition(call);
  const { viewer, input } = call;
  const status = oneOf(Status, input.integer('status'));
  if (status === competition.status) return;
  const { end_datetime: ends } = competition;
  if (!mayChangeStatus({ status: competition.status, ends }, status, clock.now()))
    throw conflict('not_possible_now');
  if (status === Status.Open) openRegistration(competition, viewer);
  else if (status === Status.Ended) end(competition, viewer);
  else if (status === Status.Cancelled)
    cancel(competition, viewer, shortText(input.text('message'), MAX_LENGTH.message) ?? '');
  else if (competition.status === Status.Ended)
    moveTo(competition, status, { end_datetime: Math.max(plannedEnd(competition), clock.now()) });
  else start(competition, viewer);
  afterMove(competition);
}

function afterMove(before: Competition): void {
  updateDraw(before.id);
  const moved = competitions.get(before.id)!;
  grantPodiumAwards(moved);
  competitionSaved.emit(moved, before);
  publishCompetition(moved, [], before);
}

export function cancelCompetition(competition: Competition, by: User): void {
  cancel(competition, by, '');
  afterMove(competition);
}

/** Resets all results and reopens registration. */
export function restartCompetition(call: Call): void {
  const competition = administeredCompetition(call);
  if (competition.status !== Status.Started) throw conflict('not_possible_now');
  resetMatches(competition);
  const open = moveTo(competition, Status.Open, {
    ...openDeadline(competition),
    lock_registration: false,
  });
  updateDraw(competition.id);
  notify(peopleIn(competition), restartedCompetitionNotice, aboutCompetition(competition), call.viewer.id);
  competitionSaved.emit(open, competition);
  publishCompetition(open, [], competition);
}

export function deleteCompetition(call: Call): void {
  const competition = competitions.get(call.param('id'));
  if (!competition) return;
  const { viewer } = call;
  const { id, status, start_datetime: starts } = competition;
  const isStaff = viewer.role === UserRole.Admin;
  need(isAdminOf(competition, viewer) || (isStaff && isAbandoned({ status, starts }, clock.now())));
  publishDeleted(competition);
  forgetCompetition(id);
  forgetCompetitionFeed(id);
  forgetAwards(id);
  // Some may not have read yet that it was canceled.
  const mayNotKnow = status === Status.Cancelled && starts > clock.now();
  const informed = new Set(mayNotKnow ? peopleIn(competition) : []);
  forgetNotices(NotificationReferenceType.Competition, id, informed);
  for (const match of matchesOf(id)) {
    deleteMatch(match.id);
    matchChanged.emit(match.id, id);
  }
  for (const member of membersOf(id)) members.remove(member.id);
  for (const team of teamsOf(id)) teams.remove(team.id);
  for (const participant of participantsOf(id)) participants.remove(participant.id);
  links.forgetObject(COMPETITION, id);
  indexClubsOf({ id, references: [] });
  competitions.remove(id);
}
