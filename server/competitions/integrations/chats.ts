import { ChannelType, ChannelUserRole, type Id } from '../../../contract/index.ts';
import { competitionChat } from '../../channels/index.ts';
import { isApproved, isForSingles, isInCharge, isUser, staffOf } from '../people.ts';
import {
  competitions,
  members,
  membersOf,
  participants,
  participantsOf,
  teams,
  type Competition,
  type Member,
  type Participant,
} from '../stored.ts';

const usersIn = (people: readonly Participant[]): Id[] =>
  people.filter(isUser).map(({ reference_id }) => reference_id!);
const playersBehind = (team: readonly Member[]) =>
  usersIn(participants.all(team.filter(isApproved).map((member) => member.competition_participant_id)));

/**
 * The members of a competition's chat of this type. Competition admins also administer all but team chats.
 */
function peopleOf(competition: Competition, type: ChannelType): Id[] {
  const { id } = competition;
  if (type === ChannelType.CompetitionGeneral) return usersIn(participantsOf(id).filter(isApproved));
  const captains =
    type === ChannelType.CompetitionCaptains
      ? playersBehind(membersOf(id).filter((member) => member.is_captain))
      : [];
  return [...new Set([...usersIn(staffOf(id)), ...captains])];
}

competitionChat.implement(({ type, id, team: teamId }) => {
  const competition = competitions.get(id);
  if (!competition) return null;
  if (type === ChannelType.CompetitionTeam) {
    const team = teams.get(teamId ?? '');
    if (team?.competition_id !== id || isForSingles(competition)) return null;
    const players = members.where({ team_id: team.id });
    const captains = new Set(playersBehind(players.filter((member) => member.is_captain)));
    const roleOf = (user_id: Id) => (captains.has(user_id) ? ChannelUserRole.Admin : ChannelUserRole.Regular);
    return {
      name: team.name ?? competition.name,
      people: playersBehind(players).map((user_id) => ({ user_id, role: roleOf(user_id) })),
    };
  }
  if (type === ChannelType.CompetitionCaptains && isForSingles(competition)) return null;
  const admins = new Set(usersIn(participantsOf(id).filter(isInCharge)));
  const people = peopleOf(competition, type).map((user_id) => ({
    user_id,
    role: admins.has(user_id) ? ChannelUserRole.Admin : ChannelUserRole.Regular,
  }));
  return { name: competition.name, people };
});
