import { MEET_PARTICIPANT_TEAMS, MeetParticipantTeam, type RandomBelow } from '../../../contract/index.ts';

const { RedTeam, BlueTeam } = MeetParticipantTeam;
/** Red and blue come first. */
const TEAMS = [...new Set([RedTeam, BlueTeam, ...MEET_PARTICIPANT_TEAMS])];

/** Assigns players at random to `count` teams whose sizes differ by at most one. */
export function assignRandomTeams<T>(
  players: readonly T[],
  count: number,
  random: RandomBelow,
): Map<T, MeetParticipantTeam> {
  const left = [...players];
  const teams = new Map<T, MeetParticipantTeam>();
  for (let turn = 0; left.length; turn++) {
    const [player] = left.splice(random(left.length), 1) as [T];
    teams.set(player, TEAMS[turn % count]!);
  }
  return teams;
}
