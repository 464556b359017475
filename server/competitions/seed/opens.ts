import {
  CompetitionDrawFormatType as Draw,
  CompetitionMediaType,
  CompetitionParticipantType,
  CompetitionStatus,
  KudoReferenceType,
  sportsById,
} from '../../../contract/index.ts';
import { crowdOf, DAY, HOUR, LOS_ANGELES, Sports } from '../../meets/seed/gathering.ts';
import type { World } from '../../world/World.ts';
import { teamsOf } from '../stored.ts';
import { addPicture, announce, contestOf, enter, inPools, pathOf, reserveSpot, sidesOf } from './contest.ts';
import { COURTS, doubles, pools, RULES } from './pairs.ts';
import { start } from './playing.ts';

const { pickleball, tennis } = Sports;

/** Pool play with a consolation bracket. It ended two days ago, so Ida can still give kudos. */
export function lakesideOpen(world: World): void {
  const [omar, ida] = [world.person('omar'), world.person('ida')];
  const key = 'lakeside';
  const begins = world.on(LOS_ANGELES, -2, 9);
  const crowd = crowdOf(world, LOS_ANGELES, pickleball, begins - 20 * DAY).slice(2, 17);
  announce(world, {
    key,
    by: omar,
    at: begins - 15 * DAY,
    about: {
      ...doubles('Lakeside open', begins, pickleball, 1),
      notes: 'Everybody plays all day: the top two of each pool go for the cup, the others for the plate.',
    },
    format: { ...pools, consolation_bracket: true },
    courts: COURTS,
  });
  const names = [
    'Soft Hands',
    'Swan Boats',
    'Drop Shop',
    'Zero Zero Two',
    'Big Dill',
    'Lotus Eaters',
    'Side Out',
    'Late Bloomers',
  ];
  enter(world, key, omar, inPools(sidesOf(names, [ida, ...crowd], 2), 'AB'), begins - 14 * DAY);
  start(world, key, { by: omar, from: begins });
  world.at(begins + 8 * HOUR, async () => {
    await world.as(omar).put(`${pathOf(world, key)}/status`, { status: CompetitionStatus.Ended });
    await addPicture(world, key, omar, CompetitionMediaType.PrimaryCover);
    for (let photo = 0; photo < 3; photo++) await addPicture(world, key, omar, CompetitionMediaType.Media);
    const dimensions = sportsById.get(pickleball)!.kudo_dimensions;
    for (const [index, giver] of crowd.slice(0, 5).entries())
      await world.as(giver).post('/kudos', {
        reference_type: KudoReferenceType.Competition,
        reference_id: contestOf(world, key).id,
        kudos: [ida, crowd[5 + (index % 3)]!].map(({ id }, turn) => ({
          user_id: id,
          kudo_dimension_id: dimensions[(index + turn) % 2]!.id,
        })),
      });
  });
}

/** Twenty singles players in a bracket of 32 that Marcus seeded manually, played over two weeks. */
export function singlesChampionship(world: World): void {
  const [marcus, sofia] = [world.person('marcus'), world.person('sofia')];
  const key = 'singles championship';
  const begins = world.on(LOS_ANGELES, -4, 9);
  announce(world, {
    key,
    by: marcus,
    at: begins - 15 * DAY,
    about: {
      ...doubles('Griffith Park singles', begins, tennis, 1),
      participant_type: CompetitionParticipantType.SinglePlayer,
      participant_max_count: 20,
      duration: 14 * DAY + 8 * HOUR,
      notes: 'Arrange each match with your opponent and send me the score. Seeds follow last year’s results.',
    },
    format: { draw_format: Draw.SingleElimination, rules: 'One set to six. The winner brings new balls.' },
    courts: COURTS,
  });
  const players = crowdOf(world, LOS_ANGELES, tennis, begins - 20 * DAY).slice(0, 19);
  const entrants = players.toSpliced(5, 0, sofia).map((player) => ({ name: player.name, players: [player] }));
  enter(world, key, marcus, entrants, begins - 14 * DAY);
  world.at(begins - DAY, async () => {
    const ids = teamsOf(contestOf(world, key).id).map(({ id }) => id);
    const seeded = [...ids.slice(0, 4).toReversed(), ...ids.slice(4)];
    const seeds = seeded.map((team_id, index) => ({ team_id, seed: index + 1 }));
    await world.as(marcus).put(`${pathOf(world, key)}/matches/manual-seeding`, { manual_seeding: true });
    await world.as(marcus).put(`${pathOf(world, key)}/teams/seeds`, seeds);
  });
  start(world, key, { by: marcus, from: begins, rounds: 1 });
}

/** Sofia may add anybody from the community, so her reserved spots can be swapped for players. */
export function charityDoubles(world: World): void {
  const sofia = world.person('sofia');
  const key = 'charity';
  announce(world, {
    key,
    by: sofia,
    at: world.now - 7 * DAY,
    about: {
      ...doubles('Doubles for the food bank', world.on(LOS_ANGELES, 20, 10), pickleball, 2),
      notes: 'No entry fee: bring a bag of groceries instead. I am holding a few spots for our sponsors.',
    },
    format: { draw_format: Draw.SingleRoundRobin, rules: RULES },
    courts: COURTS.slice(0, 2),
  });
  const crowd = crowdOf(world, LOS_ANGELES, pickleball, world.now - 20 * DAY).slice(24);
  // The last two teams have one player each.
  const entrants = [
    ...sidesOf(['Can Do', 'Soup Spoons'], crowd, 2),
    ...sidesOf(['Corner Bakery', 'Second Helpings'], crowd.slice(4), 1),
  ];
  enter(world, key, sofia, entrants, world.now - 6 * DAY);
  world.at(world.now - 3 * DAY, async () => {
    await reserveSpot(world, key, sofia, { name: 'Rosa from the bakery', gender: 'F' }, 'Corner Bakery');
    await reserveSpot(world, key, sofia, { name: 'Coach Daniels', gender: 'M' });
  });
}
