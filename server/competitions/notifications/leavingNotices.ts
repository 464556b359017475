import { CompetitionStatus, CompetitionTeamMemberStatus, type Id } from '../../../contract/index.ts';
import { users, type User } from '../../core/data/users.ts';
import { notify } from '../../core/live/notify.ts';
import { playersOf, sideOf, userIdsOf } from '../matches/sides.ts';
import { notifyAdmins } from './decisions.ts';
import { isOpen, isToCome, refereesOf } from './matchPlans.ts';
import {
  aboutCompetition,
  confirmedTeamNotice,
  leftTeamNotice,
  letIntoCompetitionNotice,
  lostRefereeNotice,
  withdrawnTeamNotice,
} from './notices.ts';
import { adminsOf, isApproved, isConfirmed, isForSingles, isOut, isUser, membersIn } from '../people.ts';
import {
  competitions,
  matchesOf,
  participants,
  teams,
  type Competition,
  type Match,
  type Member,
  type Participant,
  type Team,
} from '../stored.ts';
import { isInDraw } from '../registration/roster.ts';

const { Approved, Invited } = CompetitionTeamMemberStatus;

/**
 * Call after players have left their teams or declined invitations, or somebody else has taken them out. Tells the
 * captains, and the organizers if nobody is left or once the team is in the draw, as only they can still add somebody else.
 */
export function notifyOfLeaving({ reference_id }: Participant, left: readonly Member[], by: User): void {
  const person = users.get(reference_id ?? 0);
  const isOwnAnswer = person?.id === by.id;
  for (const { team_id, status } of person ? left : []) {
    const team = teams.get(team_id);
    if (!team || (status !== Approved && !(isOwnAnswer && status === Invited))) continue;
    const competition = competitions.get(team.competition_id)!;
    const captains = membersIn(team_id).filter((member) => member.is_captain);
    const isForAdmins =
      isOwnAnswer && status === Approved && (!captains.length || isInDraw(competition, team));
    const people = [
      ...participants.all(captains.map((member) => member.competition_participant_id)),
      ...(isForAdmins ? adminsOf(competition.id) : []),
    ];
    const about = { ...aboutCompetition(competition), by: person!.name, team: team.name ?? '' };
    notify(userIdsOf(people), leftTeamNotice, about, by.id);
  }
}

/** Tells the organizers that a referee leaves the competition. Call before. */
export function notifyOfLeavingReferee(competition: Competition, own: Participant, by: User): void {
  const isNamed = (match: Match) =>
    match.participants.some((row) => row.is_referee && row.competition_participant_id === own.id);
  const isReferee =
    own.is_referee || matchesOf(competition.id).some((match) => isOpen(match) && isNamed(match));
  if (isReferee && isApproved(own))
    notifyAdmins(competition, lostRefereeNotice, { ...aboutCompetition(competition), by: by.name }, by.id);
}

/** The opponents and referees who have planned to come to the matches of this team. */
function peopleWaitingFor({ id, competition_id }: Team): Id[] {
  if (competitions.get(competition_id)!.status !== CompetitionStatus.Started) return [];
  const own = matchesOf(competition_id).filter(
    (match) => [match.team1_id, match.team2_id].includes(id) && isOpen(match) && isToCome(match),
  );
  const opponents = own
    .flatMap((match) => [sideOf(match, 1), sideOf(match, 2)])
    .filter((team) => team != null && team.id !== id && !isOut(team));
  return [
    ...userIdsOf([...new Set(opponents)].flatMap((team) => playersOf(team!))),
    ...own.flatMap(refereesOf),
  ];
}

/**
 * Tells the other players that their team has withdrawn, the organizers if it had a spot, and whoever would come in vain.
 * Call before deleting it, and after updating the draw, which may give its place to another team.
 */
export function notifyOfWithdrawal(competition: Competition, before: Team, by: User): void {
  const players = userIdsOf(playersOf(before));
  const admins = isConfirmed(before) ? userIdsOf(adminsOf(competition.id).filter(isUser)) : [];
  const about = { ...aboutCompetition(competition), team: before.name ?? by.name };
  notify([...players, ...admins, ...peopleWaitingFor(before)], withdrawnTeamNotice, about, by.id);
}

/** Tells whoever would come in vain to the matches of a team that the organizers have taken off the list. */
export function notifyOfRemovedTeam(competition: Competition, before: Team, by: User): void {
  const players = new Set(userIdsOf(playersOf(before)));
  const about = { ...aboutCompetition(competition), team: before.name ?? '' };
  notify(new Set(peopleWaitingFor(before)).difference(players), withdrawnTeamNotice, about, by.id);
}

/** Tells all of them that it plays again. Call after updating the draw. */
export function notifyOfReturn(competition: Competition, team: Team, by: User): void {
  const players = new Set(userIdsOf(playersOf(team)));
  const others = new Set([...userIdsOf(adminsOf(competition.id)), ...peopleWaitingFor(team)]);
  const about = { ...aboutCompetition(competition), team: team.name ?? '' };
  if (isForSingles(competition)) notify(players, letIntoCompetitionNotice, about, by.id);
  else notify(players, confirmedTeamNotice, about, by.id);
  notify(others.difference(players), confirmedTeamNotice, { ...about, isOther: true }, by.id);
}

/** In singles, a team goes with its player. Call before they leave it, or somebody else takes them out. */
export function notifyOfSinglesPlayer({ reference_id }: Participant, { team_id }: Member, by: User): void {
  const team = teams.get(team_id)!;
  const competition = competitions.get(team.competition_id)!;
  if (!isForSingles(competition)) return;
  if (reference_id === by.id) notifyOfWithdrawal(competition, team, by);
  // A reserved spot may have no name.
  else if (team.name && !isOut(team)) notifyOfRemovedTeam(competition, team, by);
}
