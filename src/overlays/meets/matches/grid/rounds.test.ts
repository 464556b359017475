import { CompetitionTeamContextType } from 'contract';
import type { Meet, MeetMatch } from '~/stores/meets';
import { byesOf } from './rounds';

const { MeetCustom, MeetTeam } = CompetitionTeamContextType;
const [RED, BLUE, WHITE] = [1, 2, 3];

const team = (contextId: number) => ({ contextType: MeetTeam, contextId, members: [] });
const picked = (...ids: number[]) => ({
  contextType: MeetCustom,
  contextId: null,
  members: ids.map((meetParticipantId) => ({ meetParticipantId })),
});

test.each([
  ['between teams', team(RED), team(BLUE), [WHITE], []],
  ['between hand-picked players', picked(1), picked(3), [], [2, 4, 5]],
  ['of a team against hand-picked players', team(RED), picked(3, 5), [], [4]],
])('whoever plays in a round %s is not listed as sitting out', (_name, team1, team2, teams, players) => {
  const approvedParticipants = [RED, RED, BLUE, BLUE, WHITE].map((teamId, at) => ({ id: at + 1, teamId }));
  const byes = byesOf({ approvedParticipants } as unknown as Meet, [
    { team1, team2 } as unknown as MeetMatch,
  ]);
  expect([byes.teams, byes.players.map(({ id }) => id)]).toEqual([teams, players]);
});
