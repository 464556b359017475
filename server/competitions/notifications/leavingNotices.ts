import { CompetitionTeamMemberStatus } from '../../../contract/index.ts';
import { users, type User } from '../../core/data/users.ts';
import { notify } from '../../core/live/notify.ts';
import { playersOf, userIdsOf } from '../matches/sides.ts';
import { aboutCompetition, leftTeamNotice, withdrawnTeamNotice } from './notices.ts';
import { adminsOf, isConfirmed, isForSingles, isUser, membersIn } from '../people.ts';
import {
  competitions,
  participants,
  teams,
  type Competition,
  type Member,
  type Participant,
  type Team,
} from '../stored.ts';
import { isInDraw } from '../registration/roster.ts';

const { Approved, Invited } = CompetitionTeamMemberStatus;

/**
 * Call after players have left their teams or declined invitations. Tells the captains, and the organizers if nobody is
 * left or once the team is in the draw, as only they can still add somebody else.
 */
export function notifyOfLeaving({ reference_id }: Participant, left: readonly Member[]): void {
  const by = users.get(reference_id ?? 0);
  for (const { team_id, status } of by ? left : []) {
    const team = teams.get(team_id);
    if (!team || (status !== Approved && status !== Invited)) continue;
    const competition = competitions.get(team.competition_id)!;
    const captains = membersIn(team_id).filter((member) => member.is_captain);
    const isForAdmins = status === Approved && (!captains.length || isInDraw(competition, team));
    const people = [
      ...participants.all(captains.map((member) => member.competition_participant_id)),
      ...(isForAdmins ? adminsOf(competition.id) : []),
    ];
    const about = { ...aboutCompetition(competition), by: by!.name, team: team.name ?? '' };
    notify(userIdsOf(people), leftTeamNotice, about, by!.id);
  }
}

/** Tells the other players that their team has withdrawn, and the organizers if it had a spot. Call before deleting it. */
export function notifyOfWithdrawal(competition: Competition, before: Team, by: User): void {
  const players = userIdsOf(playersOf(before));
  const admins = isConfirmed(before) ? userIdsOf(adminsOf(competition.id).filter(isUser)) : [];
  const about = { ...aboutCompetition(competition), team: before.name ?? by.name };
  notify([...players, ...admins], withdrawnTeamNotice, about, by.id);
}

/** In singles, a team goes with its player. Call before they leave it. */
export function notifyOfSinglesPlayer({ team_id }: Member, by: User): void {
  const team = teams.get(team_id)!;
  const competition = competitions.get(team.competition_id)!;
  if (isForSingles(competition)) notifyOfWithdrawal(competition, team, by);
}
