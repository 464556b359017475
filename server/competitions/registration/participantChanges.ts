import {
  CompetitionMatchStatus,
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  DenormalizedCompetitionScope as Scope,
  hasPoints,
  type Id,
  type Uuid,
} from '../../../contract/index.ts';
import { settleAwards } from '../../awards/index.ts';
import { followCompetition } from '../../channels/index.ts';
import { clock } from '../../core/clock.ts';
import { conflict } from '../../core/http/errors.ts';
import { MARKS } from '../../core/data/linkKinds.ts';
import { links } from '../../core/data/links.ts';
import { publish } from '../../core/live/publish.ts';
import { hidesRoster } from '../hiddenRoster.ts';
import { adminsOf, isInCharge, isUser, participantOf } from '../people.ts';
import {
  COMPETITION,
  competitions,
  matchesOf,
  members,
  nextPlace,
  participants,
  saveMatch,
  type Match,
  type Competition,
  type Member,
  type Participant,
} from '../stored.ts';
import { publishMatch, publishScopes } from '../live.ts';
import { restoreLink } from '../../core/auth/permissions.ts';

function saveParticipant(wanted: Participant): Participant {
  const participant = participants.add(wanted);
  const { competition_id, reference_id, status } = participant;
  if (isUser(participant) && status !== CompetitionParticipantStatus.Declined)
    restoreLink(reference_id!, COMPETITION, competition_id);
  if (isUser(participant))
    links.set(
      reference_id!,
      COMPETITION,
      competition_id,
      status,
      competitions.get(competition_id)!.end_datetime,
    );
  return participant;
}

/** Including spectators. Everybody who opens the competition downloads them all. */
const MOST_PARTICIPANTS = 5000;

const INELIGIBLE = MARKS.competition.ineligible;

/** Whether a former participant was eligible when they left. The mark returns with them. */
export const wasEligible = (competitionId: Uuid, userId: Id | null): boolean =>
  userId == null || links.get(userId, INELIGIBLE, competitionId) == null;

type New = Pick<Participant, 'reference_id'> & Partial<Participant>;

export function addParticipant(competition: Competition, about: New): Participant {
  if (participants.count({ competition_id: competition.id }) >= MOST_PARTICIPANTS)
    throw conflict('registration_closed');
  return saveParticipant({
    id: crypto.randomUUID(),
    competition_id: competition.id,
    reference_type: CompetitionParticipantReferenceType.User,
    role: CompetitionParticipantRole.Player,
    status: CompetitionParticipantStatus.Approved,
    is_admin: false,
    is_referee: false,
    is_eligible: wasEligible(competition.id, about.reference_id),
    is_paid: false,
    reserved_by: null,
    external_reference: null,
    notes: null,
    created_at: clock.now(),
    updated_at: null,
    place: nextPlace(),
    ...about,
  });
}

/** Throws if this is the last admin. */
function checkNotLastAdmin(admin: Participant): void {
  const isLast = isInCharge(admin) && adminsOf(admin.competition_id).length === 1;
  if (isLast) throw conflict('last_admin');
}

/** Drops who referees or can come to a match. Completed matches still show who did. */
export function dropMatchRows(
  competitionId: Uuid,
  isGone: (row: Match['participants'][number]) => boolean,
): void {
  for (const match of matchesOf(competitionId)) {
    if (match.status === CompetitionMatchStatus.Completed) continue;
    const others = match.participants.filter((row) => !isGone(row));
    if (others.length === match.participants.length) continue;
    saveMatch({ ...match, participants: others });
    publishMatch('load_match', match);
  }
}

/**
 * Ends a membership. Whoever leaves a team plays no match for it that is still to come, so the line-ups that name them are
 * emptied, and the team names its players again.
 */
export function removeMember({ id, competition_id, competition_participant_id: leaver }: Member): void {
  members.remove(id);
  for (const match of matchesOf(competition_id)) {
    if (match.status === CompetitionMatchStatus.Completed || hasPoints(match)) continue;
    const scores = match.scores.map((set) => {
      const named = set.participants.find((each) => each.competition_participant_id === leaver);
      const others = set.participants.filter(({ team_number }) => team_number !== named?.team_number);
      return named ? { ...set, participants: others } : set;
    });
    if (scores.some((set, index) => set !== match.scores[index]))
      publishMatch('load_match', saveMatch({ ...match, scores }));
  }
}

/** Call when a person or team leaves, or no longer referees. */
export const dropRefereeRows = (competitionId: Uuid, id: Uuid): void =>
  dropMatchRows(
    competitionId,
    (row) => row.is_referee && [row.competition_participant_id, row.competition_team_id].includes(id),
  );

/** What remains of somebody who declined or was declined. A role would come back with them when they sign up again. */
const NO_ROLE = {
  role: CompetitionParticipantRole.Player,
  is_admin: false,
  is_referee: false,
  is_invited_by_admin: false,
};

export function changeParticipant(participant: Participant, change: Partial<Participant>): Participant {
  const changed = {
    ...participant,
    ...change,
    ...(change.status === CompetitionParticipantStatus.Declined && NO_ROLE),
    updated_at: clock.now(),
  };
  if (!isInCharge(changed)) checkNotLastAdmin(participant);
  const hasLeft = changed.status === CompetitionParticipantStatus.Declined;
  const hasLostRole = participant.is_referee && !changed.is_referee;
  if (isUser(changed) && (hasLeft || hasLostRole)) dropRefereeRows(changed.competition_id, changed.id);
  return saveParticipant(changed);
}

/** Somebody who was not in the competition is added without a team. */
export function makeAdmin(competition: Competition, userId: Id): void {
  const own = participantOf(competition.id, userId);
  if (own) changeParticipant(own, { is_admin: true, status: CompetitionParticipantStatus.Approved });
  else
    addParticipant(competition, {
      reference_id: userId,
      role: CompetitionParticipantRole.Spectator,
      is_admin: true,
    });
}

/** Whoever has paid only declines, so that organizers see whom to pay back until they clear the mark. */
export function dropParticipant(participant: Participant): void {
  const { id, competition_id, reference_id } = participant;
  checkNotLastAdmin(participant);
  for (const member of members.where({ competition_participant_id: id })) removeMember(member);
  if (participant.is_paid && isUser(participant))
    return void changeParticipant(participant, { status: CompetitionParticipantStatus.Declined });
  participants.remove(id);
  dropMatchRows(competition_id, (row) => row.competition_participant_id === id);
  if (reference_id == null) return;
  links.drop(reference_id, COMPETITION, competition_id);
  if (participant.is_eligible) links.drop(reference_id, INELIGIBLE, competition_id);
  else links.set(reference_id, INELIGIBLE, competition_id, 1, clock.now());
  // They are no longer in the audience, but the page of a private competition must close.
  publish('load_competition', { competition_id, scopes: [] }, { users: [reference_id] });
  const { former_user_ids } = competitions.get(competition_id)!;
  const wasOnlyInvited = participant.status === CompetitionParticipantStatus.Invited;
  if (!wasOnlyInvited && !former_user_ids.includes(reference_id))
    competitions.patch(competition_id, { former_user_ids: [...former_user_ids, reference_id] });
}

/** Call after every change of participants. Updates chats and awards, and publishes the change. */
export function peopleChanged(competitionId: Uuid): void {
  followCompetition(competitionId);
  settleAwards(competitionId);
  // In a hidden roster, matches refer to new teammates by other ids than before.
  const isHidden = hidesRoster(competitions.get(competitionId)!);
  publishScopes(competitionId, Scope.Teams, Scope.TeamMembers, ...(isHidden ? [Scope.Matches] : []));
}
