import {
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
} from '../../../contract/index.ts';
import type { Call } from '../../core/http/call.ts';
import { invalid } from '../../core/http/errors.ts';
import { oneOf } from '../../core/http/input.ts';
import { notify } from '../../core/live/notify.ts';
import { isActive, users } from '../../core/data/users.ts';
import { areBlocked, need } from '../../core/auth/permissions.ts';
import { administeredCompetition } from '../access.ts';
import { addParticipant, changeParticipant, peopleChanged } from './participantChanges.ts';
import { aboutCompetition, letIntoCompetitionNotice, newStaffNotice } from '../notifications/notices.ts';
import {
  isApproved,
  isConfirmed,
  isForSingles,
  membershipsOf,
  needsInvitation,
  participantOf,
} from '../people.ts';
import { notifyOfMembership } from '../notifications/decisions.ts';
import { addToRoster, memberIn, saveMember } from './roster.ts';
import { teams, type Team } from '../stored.ts';
import { newTeamOf } from './teams.ts';

/** An organiser adds a club member as staff, to a team, or as a singles player. */
export function resolveParticipant(call: Call): void {
  const competition = administeredCompetition(call);
  const { input, viewer } = call;
  const user = users.get(input.integer('user_id') ?? 0);
  if (!user || !isActive(user.id) || areBlocked(viewer.id, user.id)) throw invalid();
  const held = participantOf(competition.id, user.id);
  need(!needsInvitation(competition, user.id, viewer));

  const [role, status, isAdmin] = [
    input.integer('participant_role'),
    input.integer('participant_status'),
    input.flag('participant_admin'),
  ];
  const change = {
    ...(role != null && { role: oneOf(Role, role) }),
    status: status == null ? Status.Approved : oneOf(Status, status),
    ...(isAdmin != null && { is_admin: isAdmin }),
  };
  const memberStatus = input.integer('team_member_status');
  // A player without a team is in no list, so new staff start as spectators.
  const defaultRole = memberStatus == null ? Role.Spectator : Role.Player;
  const participant = held
    ? changeParticipant(held, change)
    : addParticipant(competition, { reference_id: user.id, role: defaultRole, ...change });

  const isPlaying = membershipsOf(participant.id).some(isApproved);
  let joined: Team | null = null;
  if (memberStatus != null && !(isPlaying && isForSingles(competition))) {
    const named = teams.get(input.text('team_id') ?? '');
    if (input.text('team_id') && named?.competition_id !== competition.id) throw invalid();
    const team = named ?? newTeamOf(competition, { name: user.name });
    const wanted = oneOf(Status, memberStatus);
    // They may still be on another team, which has withdrawn.
    if (memberIn(team, participant.id)?.status !== Status.Approved) joined = team;
    if (wanted === Status.Approved) addToRoster(team, participant, { isAdmin: true });
    else saveMember(team, participant.id, { status: wanted });
  }
  const about = aboutCompetition(competition);
  if (isAdmin) notify([user.id], newStaffNotice, about, viewer.id);
  else if (joined && !isForSingles(competition))
    notifyOfMembership({ competition, team: joined, viewer }, participant, Status.Approved);
  // A single player hears once they are confirmed.
  else if (joined ? isConfirmed(joined) : !held || !isApproved(held))
    notify([user.id], letIntoCompetitionNotice, about, viewer.id);
  peopleChanged(competition.id);
}
