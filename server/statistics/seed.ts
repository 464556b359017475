import { MeetMatchGeneratorScheme, MeetParticipantStatus } from '../../contract/index.ts';
import { matchesOf } from '../meets/index.ts';
import { DAY, HOUR, meetOf, playRounds } from '../meets/seed/gathering.ts';
import { Random } from '../world/random.ts';
import type { Person, World } from '../world/World.ts';
import { noteStats } from './seed/noting.ts';

/** Everybody's points in every match of a meet. */
async function noteMeet(world: World, key: string, by: Person): Promise<void> {
  const random = new Random(key);
  const meet = meetOf(world, key);
  const playersOf = ({ context_id, members }: ReturnType<typeof matchesOf>[number]['team_1']) => {
    const ids = members.map((member) => member.meet_participant_id);
    return meet.participants
      .filter(({ id, team_id, status }) =>
        context_id ? team_id === context_id && status === MeetParticipantStatus.Approved : ids.includes(id),
      )
      .map(({ id }) => id);
  };
  for (const { team_1, team_2, scores } of matchesOf(meet.id))
    for (const { id, team1_score, team2_score } of scores)
      await noteStats(world, random, by, { sport: meet.sport_id, set: id }, [
        { players: playersOf(team_1), points: team1_score ?? 0 },
        { players: playersOf(team_2), points: team2_score ?? 0 },
      ]);
}

/** Two meets for basketball have a score keeper: the very first one, and the one of the day before yesterday. */
export function somebodyCounts(world: World): void {
  const [marcus, omar] = [world.person('marcus'), world.person('omar')];
  world.at(world.beginning + 8 * DAY + HOUR, async () => {
    const { Singles } = MeetMatchGeneratorScheme;
    await playRounds(world, 'long ago', marcus, { scheme: Singles, courts: 1 });
    await noteMeet(world, 'long ago', marcus);
  });
  world.at(world.now - 2 * DAY + 2 * HOUR, () => noteMeet(world, 'teams', omar));
}
