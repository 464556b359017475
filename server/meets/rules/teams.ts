import { MEET_PARTICIPANT_TEAMS, MeetParticipantTeam, type RandomBelow } from '../../../contract/index.ts';

const { RedTeam, BlueTeam } = MeetParticipantTeam;
/** The two that everybody knows come first. */
const TEAMS = [...new Set([RedTeam, BlueTeam, ...MEET_PARTICIPANT_TEAMS])];

/** Everybody into one of so many teams, none larger than another by more than one. */
export function dealt<T>(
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
