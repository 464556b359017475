import {
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionTeamStatus,
  type Id,
} from '../../../contract/index.ts';
import type { User } from '../../core/data/users.ts';
import { notify, type Notice } from '../../core/live/notify.ts';
import { captainsOf, nameOfPlayer, playersOf, userIdsOf } from '../matches/sides.ts';
import { adminsOf, isApproved, isConfirmed, isForSingles, isOut, isUser } from '../people.ts';
import {
  competitions,
  teams,
  type Competition,
  type Member,
  type Participant,
  type Team,
} from '../stored.ts';
import { inviteTo, withdrawInvitations, withdrawTeamInvitation } from './invitations.ts';
import {
  aboutCompetition,
  askedToJoinTeamNotice,
  confirmedTeamNotice,
  declinedRequestNotice,
  eligibleNotice,
  joinedPendingTeamNotice,
  joinedTeamNotice,
  letIntoCompetitionNotice,
  newStaffNotice,
  newTeammateNotice,
  noLongerStaffNotice,
  notEligibleNotice,
  notInCompetitionNotice,
  notOnTeamNotice,
  teamOutNotice,
  unconfirmedTeamNotice,
} from './notices.ts';

const { Approved, Declined, Invited, Requested } = CompetitionParticipantStatus;
const { Confirmed, Pending } = CompetitionTeamStatus;

export const notifyAdmins = <D>(competition: Competition, kind: Notice<D>, data: D, by: Id | null): void =>
  notify(
    adminsOf(competition.id).map(({ reference_id }) => reference_id!),
    kind,
    data,
    by,
  );

const isStaff = ({ is_admin, is_referee }: Participant) => is_admin || is_referee;

/** Tells a participant what an admin has decided about them. */
export function notifyOfDecision(
  competition: Competition,
  before: Participant,
  now: Participant,
  by: User,
): void {
  if (!isUser(now)) return;
  const tell = (kind: Notice<ReturnType<typeof aboutCompetition>>) =>
    notify([now.reference_id!], kind, aboutCompetition(competition), by.id);
  if (now.status === Declined) {
    if (before.status === Invited) withdrawInvitations(competition, now.reference_id!);
    else if (before.status === Requested) tell(declinedRequestNotice);
    else if (isApproved(before)) tell(notInCompetitionNotice);
    return;
  }
  if (before.is_eligible && !now.is_eligible) return tell(notEligibleNotice);
  if (!isApproved(now)) return;
  // Whoever is moved to the spectators loses the mark, but doesn't play.
  if (now.is_eligible && !before.is_eligible && now.role !== CompetitionParticipantRole.Spectator)
    return tell(eligibleNotice);
  if (isStaff(now) !== isStaff(before)) tell(isStaff(now) ? newStaffNotice : noLongerStaffNotice);
  else if (!isApproved(before)) tell(letIntoCompetitionNotice);
}

/** Tells a team's players what an admin has decided about it. */
export function notifyOfTeamDecision(
  competition: Competition,
  before: Team,
  now: Pick<Team, 'status'>,
  by: User,
): void {
  const about = aboutCompetition(competition);
  const people = userIdsOf(playersOf(before));
  const isSingle = isForSingles(competition);
  const team = before.name ?? '';
  if (now.status === Confirmed && before.status === Pending)
    if (isSingle) notify(people, letIntoCompetitionNotice, about, by.id);
    else notify(people, confirmedTeamNotice, { ...about, team }, by.id);
  else if (now.status === Pending && before.status === Confirmed)
    notify(people, unconfirmedTeamNotice, about, by.id);
  else if (isOut(now) && !isOut(before))
    if (isSingle)
      notify(
        people,
        before.status === Pending ? declinedRequestNotice : notInCompetitionNotice,
        about,
        by.id,
      );
    else notify(people, teamOutNotice, { ...about, team }, by.id);
}

export function notifyOfMembership(
  { competition, team, viewer }: { competition: Competition; team: Team; viewer: User },
  person: Participant,
  status: CompetitionParticipantStatus,
): void {
  const { reference_id } = person;
  const about = { ...aboutCompetition(competition), by: viewer.name, team: team.name ?? '' };
  if (status === Invited) inviteTo(competition, reference_id!, viewer, team);
  // With them, the team may have got its spot back.
  const hasSpot = isConfirmed(teams.get(team.id)!);
  if (status === Approved)
    notify([reference_id!], hasSpot ? joinedTeamNotice : joinedPendingTeamNotice, about, viewer.id);
  const captains = userIdsOf(captainsOf(team.id)).filter((id) => id !== reference_id);
  if (status === Requested)
    if (captains.length) notify(captains, askedToJoinTeamNotice, about, viewer.id);
    // Organizers have reserved the team.
    else notifyAdmins(competition, askedToJoinTeamNotice, { ...about, isOther: true }, viewer.id);
  // The captain may still be looking for somebody. Organizers also enter whole teams.
  if (status === Approved && (hasSpot || viewer.id === reference_id))
    notify(captains, newTeammateNotice, { ...about, by: nameOfPlayer(person) ?? '' }, viewer.id);
}

/** Tells whoever was in the team, or asked to be, that a captain or admin has decided otherwise. */
export function notifyOfRefusal(team: Team, person: Participant, { status }: Member, viewer: User): void {
  if (!isUser(person)) return;
  const competition = competitions.get(team.competition_id)!;
  if (status === Invited && person.reference_id !== viewer.id) withdrawTeamInvitation(competition, person);
  if (status !== Approved && status !== Requested) return;
  const about = aboutCompetition(competition);
  const people = [person.reference_id!];
  if (isForSingles(competition)) notify(people, notInCompetitionNotice, about, viewer.id);
  else notify(people, notOnTeamNotice, { ...about, team: team.name ?? '' }, viewer.id);
}
