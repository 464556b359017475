import {
  CompetitionParticipantReferenceType as Reference,
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
  CompetitionStatus,
  CompetitionTeamStatus,
  PlayerAgeGroup,
  PlayerGender,
  UserPermissions,
  MAX_LENGTH,
  type ExternalReferenceRecord,
  type Id,
} from '../../../contract/index.ts';
import type { Call } from '../../core/http/call.ts';
import { sportOfLevel } from '../../core/catalogue.ts';
import { conflict, forbidden, invalid } from '../../core/http/errors.ts';
import { Input, oneOf, orNull, recordIn, shortLine, shortText } from '../../core/http/input.ts';
import { notify } from '../../core/live/notify.ts';
import { isActive, users, type User } from '../../core/data/users.ts';
import { areBlocked, may, need, revokeLink } from '../../core/auth/permissions.ts';
import { given } from '../../core/objects.ts';
import { isDoneSince } from '../../core/seen.ts';
import { administeredCompetition, participantIn, visibleCompetition } from '../access.ts';
import { checkEntry } from './admission.ts';
import { matchChanged } from '../hooks.ts';
import { addParticipant, changeParticipant, dropParticipant, peopleChanged } from './participantChanges.ts';
import {
  aboutCompetition,
  askedToWatchNotice,
  joinedCompetitionNotice,
  letIntoCompetitionNotice,
} from '../notifications/notices.ts';
import {
  membersIn,
  isAdminOf,
  isApproved,
  isConfirmed,
  isForSingles,
  isUser,
  membershipsOf,
  ownTeam,
  participantOf,
  maxTeamSize,
} from '../people.ts';
import {
  notifyAdmins,
  notifyOfDecision,
  notifyOfMembership,
  notifyOfRefusal,
} from '../notifications/decisions.ts';
import { notifyOfLeavingReferee } from '../notifications/leavingNotices.ts';
import { inviteTo } from '../notifications/invitations.ts';
import { leaveTeam } from './members.ts';
import { handOver, takeSpotBack } from './roster.ts';
import { outcomeOf } from './rules.ts';
import {
  COMPETITION,
  matchesOf,
  participants,
  participantsOf,
  teams,
  type Competition,
  type Member,
  type Participant,
} from '../stored.ts';

const { Approved, Declined, Invited, Requested } = Status;

/** Reads the person for whom a spot is reserved, sent as a JSON string. */
function externalIn(input: Input): ExternalReferenceRecord | null | undefined {
  const sent = input.raw.external_reference;
  if (sent === undefined) return undefined;
  if (sent === null || sent === '') return null;
  const about = new Input(typeof sent === 'string' ? recordIn(sent) : input.record('external_reference')!);
  const level = about.integer('level');
  return given({
    name: shortLine(about.text('name'), MAX_LENGTH.name) ?? undefined,
    gender: orNull(PlayerGender, about.text('gender')) ?? undefined,
    age: orNull(PlayerAgeGroup, about.text('age')) ?? undefined,
    level: level != null && sportOfLevel(level) ? level : undefined,
  });
}

const notesIn = (input: Input) =>
  input.has('notes') ? shortText(input.text('notes'), MAX_LENGTH.playerNotes) : undefined;

const answerIn = (input: Input) => ({
  role: input.integer('role') == null ? undefined : oneOf(Role, input.integer('role')),
  status: input.integer('status') == null ? undefined : oneOf(Status, input.integer('status')),
  notes: notesIn(input),
});
type Answer = ReturnType<typeof answerIn>;

const isPlaying = (member: Member) =>
  isApproved(member) && teams.get(member.team_id)!.status !== CompetitionTeamStatus.Withdrawn;

/**
 * A former player leaves their team, and their open requests and invitations end. Only users who join as free
 * agents keep those, because they are still looking for a team.
 */
export function leaveTeams(
  before: Participant,
  { id, role, status }: Participant,
  admin: User | null = null,
): void {
  if (role === Role.Player && status !== Declined) return;
  const all = membershipsOf(id);
  const hasMoved = role !== before.role && (admin != null || role === Role.Spectator || all.some(isPlaying));
  const own = all.find(isApproved);
  const by = admin ?? users.get(before.reference_id!)!;
  const isOwn = by.id === before.reference_id;
  const isRemoved = admin != null && !(isOwn && status === Declined);
  // Whoever is declined reads that instead.
  if (own && admin && status !== Declined) notifyOfRefusal(teams.get(own.team_id)!, before, own, admin);
  for (const member of all)
    if (isApproved(member) || hasMoved || status === Declined) leaveTeam(before, member, by, isRemoved);
}

/**
 * Throws if the participant has got in, left or joined another team since the user saw them, and the request would undo
 * that. Only users' own requests name the team.
 */
function checkSeen(participant: Participant | null, { input }: Call): void {
  const { role, status = Approved } = answerIn(input);
  const seen = orNull(Status, input.integer('seen_status'));
  if (participant) isDoneSince({ seen, now: participant.status, wanted: status }, [Approved]);
  const team = participant && membershipsOf(participant.id).find(isApproved)?.team_id;
  const leaves = status === Declined || (role !== undefined && role !== Role.Player);
  if (leaves && input.has('seen_team_id') && input.text('seen_team_id') !== (team ?? null))
    throw conflict('changed_since');
}

/** For a user who leaves by themselves. They are still approved afterwards if they have to stay on their team. */
export function leaveCompetition(
  competition: Competition,
  own: Participant,
  user: User,
  change: Partial<Participant> = {},
): Participant {
  notifyOfLeavingReferee(competition, own, user);
  leaveTeams(own, changeParticipant(own, { ...change, status: Declined }));
  return participants.get(own.id)!;
}

/** Applies a user's change to their own participation. */
function changeOwnEntry(competition: Competition, viewer: User, { notes, ...asked }: Answer): Participant {
  const before = participantOf(competition.id, viewer.id);
  const { role = before?.role ?? Role.Player, status = before?.status ?? Approved } = asked;
  const said = notes === undefined ? {} : { notes };
  if (status === Declined)
    return before
      ? leaveCompetition(competition, before, viewer, said)
      : addParticipant(competition, { reference_id: viewer.id, ...said, status });

  const mayWatch = competition.auto_approve_spectators || isAdminOf(competition, viewer);
  const outcome = outcomeOf(before, { role, status }, mayWatch);
  if (outcome.isEntry) checkEntry(competition, viewer, role);
  const change = { ...said, role, status: outcome.status };
  if (!before) return addParticipant(competition, { reference_id: viewer.id, ...change });
  // A single player still needs it to create their team, and a free agent to join the team that invited them.
  const keepsInvitation =
    role === Role.Player ||
    (role === Role.FreeAgent && membershipsOf(before.id).some((member) => member.status === Invited));
  const changed = changeParticipant(before, {
    ...change,
    is_invited_by_admin: before.is_invited_by_admin && keepsInvitation,
  });
  leaveTeams(before, changed);
  return participants.get(before.id)!;
}

function notifyOfAnswer(
  competition: Competition,
  before: Participant | null,
  now: Participant,
  by: User,
): void {
  if (before?.status === now.status && before.role === now.role) return;
  const about = { ...aboutCompetition(competition), by: by.name };
  // A single player's team of one follows, for the organizers to confirm.
  if (isForSingles(competition) && now.role === Role.Player) return;
  if (now.status === Requested) notifyAdmins(competition, askedToWatchNotice, about, by.id);
  else if (now.status === Approved && now.role !== Role.Spectator)
    notifyAdmins(
      competition,
      joinedCompetitionNotice,
      { ...about, isFreeAgent: now.role === Role.FreeAgent },
      by.id,
    );
}

/** Reserves a spot for someone without an account, or not yet known. */
function reserveSpot(competition: Competition, { viewer, input }: Call): Participant {
  const isAdmin = isAdminOf(competition, viewer);
  const own = ownTeam(competition.id, viewer.id);
  const isRegistering = competition.status === CompetitionStatus.Open && !competition.lock_registration;
  need(isAdmin || (own?.member.is_captain === true && isRegistering));
  const external_reference = externalIn(input) ?? null;
  if (!isAdmin) {
    const players = membersIn(own!.team.id).filter(isApproved);
    if (players.length >= maxTeamSize(competition)) throw conflict('team_full');
    // The request that puts a spot into the team may get lost, and nobody would see the spot.
    const left = participantsOf(competition.id).find(
      ({ id, reserved_by }) => reserved_by === viewer.id && !membershipsOf(id).length,
    );
    if (left) return changeParticipant(left, { external_reference });
  }
  return addParticipant(competition, {
    reference_type: Reference.Reserved,
    reference_id: null,
    reserved_by: viewer.id,
    external_reference,
  });
}

/**
 * Invites a user. They can be added directly if they are a former participant, or if the organiser has the
 * AddFromCommunity permission.
 */
function invite(competition: Competition, userId: Id, { viewer, input }: Call): Participant {
  need(isAdminOf(competition, viewer));
  if (!isActive(userId)) throw invalid();
  if (areBlocked(viewer.id, userId)) throw forbidden();
  const held = participantOf(competition.id, userId);
  const { role = Role.Player, status: wanted = Invited, notes } = answerIn(input);
  if (held && isApproved(held)) return held;
  const mayAdd =
    competition.former_user_ids.includes(userId) || may(viewer, UserPermissions.AddFromCommunity);
  const status = mayAdd && wanted === Approved ? Approved : Invited;
  const change = { role, status, is_invited_by_admin: status === Invited, ...(notes && { notes }) };
  if (status === Invited) inviteTo(competition, userId, viewer);
  else notify([userId], letIntoCompetitionNotice, aboutCompetition(competition), viewer.id);
  if (held) return changeParticipant(held, change);
  return addParticipant(competition, { reference_id: userId, ...change });
}

export function join(call: Call): Participant {
  const competition = visibleCompetition(call);
  const { input, viewer } = call;
  const type = oneOf(Reference, input.integer('reference_type') ?? Reference.User);
  const userId = input.integer('reference_id') ?? viewer.id;
  const before = participantOf(competition.id, userId);
  checkSeen(before, call);
  const participant =
    type === Reference.Reserved
      ? reserveSpot(competition, call)
      : userId === viewer.id
        ? changeOwnEntry(competition, viewer, answerIn(input))
        : invite(competition, userId, call);
  if (participant.reference_id === viewer.id) notifyOfAnswer(competition, before, participant, viewer);
  peopleChanged(competition.id);
  return participant;
}

/** Applies an admin's change to a participant. */
function changeEntryAsAdmin(
  competition: Competition,
  participant: Participant,
  { viewer, input }: Call,
): Participant {
  const flags = input.fields({ is_admin: 'flag', is_referee: 'flag', is_eligible: 'flag', is_paid: 'flag' });
  const asked = answerIn(input);
  // A team member is always Approved, and can't be set back to invited or pending.
  const isPlaying = membershipsOf(participant.id).some(isApproved);
  const status = isPlaying && asked.status !== Declined ? Approved : asked.status;
  const changed = changeParticipant(participant, {
    ...given({ ...asked, status }),
    ...Object.fromEntries(Object.entries(flags).filter(([, flag]) => flag != null)),
    ...(!isUser(participant) && given({ external_reference: externalIn(input) })),
  });
  leaveTeams(participant, changed, viewer);
  if (isUser(changed) && asked.status === Declined && changed.reference_id !== viewer.id)
    revokeLink(changed.reference_id!, COMPETITION, competition.id, isApproved(participant));
  notifyOfDecision(competition, participant, changed, viewer);
  // They have been paid back, and can be invited again.
  if (participant.is_paid && !changed.is_paid && changed.status === Declined) dropParticipant(changed);
  return changed;
}

/** A captain manages the team's reserved spots, and those that they have just reserved and will put into it. */
function isSpotOfCaptain(competition: Competition, spot: Participant, viewer: User): boolean {
  const own = ownTeam(competition.id, viewer.id);
  if (isUser(spot) || !own?.member.is_captain) return false;
  const held = membershipsOf(spot.id);
  return held.length
    ? held.every((member) => member.team_id === own.team.id)
    : spot.reserved_by === viewer.id;
}

export function change(call: Call): Participant {
  const competition = visibleCompetition(call);
  const { viewer, input } = call;
  const participant = participantIn(call, competition);
  const isOwn = isUser(participant) && participant.reference_id === viewer.id;
  const isAdmin = isAdminOf(competition, viewer);
  if (!isAdmin && isSpotOfCaptain(competition, participant, viewer)) {
    const spot = changeParticipant(participant, given({ external_reference: externalIn(input) }));
    peopleChanged(competition.id);
    return spot;
  }
  need(isAdmin || isOwn);
  checkSeen(participant, call);
  const changed = isAdmin
    ? changeEntryAsAdmin(competition, participant, call)
    : changeOwnEntry(competition, viewer, answerIn(input));
  if (!isAdmin) notifyOfAnswer(competition, participant, changed, viewer);
  peopleChanged(competition.id);
  return changed;
}

export function remove(call: Call): void {
  const competition = visibleCompetition(call);
  const { viewer } = call;
  const participant = participants.get(call.param('participant'));
  if (participant?.competition_id !== competition.id) return;
  const isAdmin = isAdminOf(competition, viewer);
  const isOwn = isUser(participant) && participant.reference_id === viewer.id;
  need(isAdmin || isOwn || isSpotOfCaptain(competition, participant, viewer));
  const seen = orNull(Status, call.input.integer('status'));
  if (isDoneSince({ seen, now: participant.status, wanted: null }, [Approved])) return;
  const member = membershipsOf(participant.id).find(isApproved);
  if (isOwn) leaveCompetition(competition, participant, viewer);
  else if (member) leaveTeam(participant, member, viewer);
  const left = participants.get(participant.id);
  const isKept = membershipsOf(participant.id).some(isApproved);
  // Whoever was only invited is no former participant.
  if (left && !isKept) dropParticipant({ ...left, status: participant.status });
  if (isUser(participant) && !isOwn) {
    revokeLink(participant.reference_id!, COMPETITION, competition.id);
    notifyOfDecision(competition, participant, { ...participant, status: Declined }, viewer);
  }
  peopleChanged(competition.id);
}

/** Assigns a reserved spot to a user, along with its team, matches and scores. */
export function swap(call: Call): Participant {
  const competition = administeredCompetition(call);
  need(may(call.viewer, UserPermissions.AddFromCommunity));
  const spot = participantIn(call, competition);
  const user = users.get(call.input.integer('user_id') ?? 0);
  if (!user || !isActive(user.id) || isUser(spot)) throw invalid();
  const held = participantOf(competition.id, user.id);
  if (held && membershipsOf(held.id).some(isApproved)) throw conflict('in_another_team');
  if (held) dropParticipant({ ...held, is_paid: false });
  const taken = changeParticipant(spot, {
    reference_type: Reference.User,
    reference_id: user.id,
    reserved_by: null,
    external_reference: null,
    is_paid: held?.is_paid ?? false,
  });
  const team = ownTeam(competition.id, user.id)?.team;
  if (team) {
    if (isForSingles(competition)) teams.patch(team.id, { name: user.name });
    handOver(team.id);
    takeSpotBack(team.id);
    for (const match of matchesOf(competition.id))
      if ([match.team1_id, match.team2_id].includes(team.id)) matchChanged.emit(match.id, competition.id);
  }
  if (team && !isForSingles(competition))
    notifyOfMembership({ competition, team, viewer: call.viewer }, taken, Approved);
  // A single player hears once they are confirmed.
  else if (!team || isConfirmed(team))
    notify([user.id], letIntoCompetitionNotice, aboutCompetition(competition), call.viewer.id);
  peopleChanged(competition.id);
  return taken;
}
