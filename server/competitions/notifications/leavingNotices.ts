import { CompetitionMatchStatus, CompetitionTeamMemberStatus } from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { users, type User } from '../../core/data/users.ts';
import { notify } from '../../core/live/notify.ts';
import { captainsOf, playersOf, userIdsOf } from '../matches/sides.ts';
import { notifyAdmins } from './decisions.ts';
import {
  aboutCompetition,
  confirmedTeamNotice,
  leftTeamNotice,
  letIntoCompetitionNotice,
  lostRefereeNotice,
  withdrawnTeamNotice,
} from './notices.ts';
import { adminsOf, isAdminOf, isApproved, isConfirmed, isForSingles, isUser, tookPart } from '../people.ts';
import {
  competitions,
  matchesOf,
  teams,
  type Competition,
  type Match,
  type Member,
  type Participant,
  type Team,
} from '../stored.ts';
import { hasStarted } from '../matches/updateDraw.ts';

const DAY = 86400;
const { Approved, Invited } = CompetitionTeamMemberStatus;

/**
 * Call after somebody has left a team or declined an invitation, or somebody else has taken them out. Tells the captains,
 * and the organizers if nobody is left, or little time to find somebody else. Of those who decline, organizers read only if
 * one of them has invited them.
 */
export function notifyOfLeaving(
  { reference_id, is_invited_by_admin }: Participant,
  { team_id, status }: Member,
  by: User,
): void {
  const person = users.get(reference_id ?? 0);
  const isOwnAnswer = person?.id === by.id;
  const team = teams.get(team_id);
  if (!person || !team || (status !== Approved && !(isOwnAnswer && status === Invited))) return;
  const competition = competitions.get(team.competition_id)!;
  const captains = captainsOf(team_id);
  // Organizers know what one of them has done.
  const isByPlayer = isOwnAnswer || !isAdminOf(competition, by);
  const isSoon = competition.start_datetime < clock.now() + DAY;
  const isFixed = tookPart(team) && (isSoon || competition.lock_registration || hasStarted(competition));
  const isMissed = status === Approved || is_invited_by_admin;
  const isForAdmins = isByPlayer && isMissed && (!captains.length || isFixed);
  const people = isForAdmins ? [...captains, ...adminsOf(competition.id)] : captains;
  const about = { ...aboutCompetition(competition), by: person.name, team: team.name ?? '' };
  const others = userIdsOf(people).filter((id) => id !== person.id);
  notify(others, leftTeamNotice, about, by.id);
}

const isOpen = ({ status, is_removed }: Match) => status !== CompetitionMatchStatus.Completed && !is_removed;

/** Tells the organizers that a referee leaves the competition. Call before. */
export function notifyOfLeavingReferee(competition: Competition, own: Participant, by: User): void {
  const isNamed = (match: Match) =>
    match.participants.some((row) => row.is_referee && row.competition_participant_id === own.id);
  const isReferee = own.is_referee || matchesOf(competition.id).filter(isOpen).some(isNamed);
  if (isReferee && isApproved(own))
    notifyAdmins(competition, lostRefereeNotice, { ...aboutCompetition(competition), by: by.name }, by.id);
}

/** Tells the other players that their team has withdrawn, and the organizers if it had a spot. Call before deleting it. */
export function notifyOfWithdrawal(competition: Competition, before: Team, by: User): void {
  const players = userIdsOf(playersOf(before));
  const admins = isConfirmed(before) ? userIdsOf(adminsOf(competition.id).filter(isUser)) : [];
  const about = { ...aboutCompetition(competition), team: before.name ?? by.name };
  notify([...players, ...admins], withdrawnTeamNotice, about, by.id);
}

/** Tells all of them that it plays again. */
export function notifyOfReturn(competition: Competition, team: Team, by: User): void {
  const players = new Set(userIdsOf(playersOf(team)));
  const others = new Set(userIdsOf(adminsOf(competition.id)));
  const about = { ...aboutCompetition(competition), team: team.name ?? '' };
  if (isForSingles(competition)) notify(players, letIntoCompetitionNotice, about, by.id);
  else notify(players, confirmedTeamNotice, about, by.id);
  notify(others.difference(players), confirmedTeamNotice, { ...about, isOther: true }, by.id);
}
