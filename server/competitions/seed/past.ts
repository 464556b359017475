import {
  AwardRecipientType,
  AwardType,
  CompetitionDrawFormatType as Draw,
  CompetitionMediaType,
  CompetitionReferenceType,
  CompetitionStatus,
  KudoReferenceType,
  sportsById,
} from '../../../contract/index.ts';
import { Known } from '../../groups/seed/clubs.ts';
import { crowdOf, DAY, HOUR, LOS_ANGELES, Sports } from '../../meets/seed/gathering.ts';
import type { Person, World } from '../../world/World.ts';
import { addPicture, announce, contestOf, enter, entryOf, sidesOf } from './contest.ts';
import { COURTS, doubles, NAMES, RULES } from './pairs.ts';
import { start } from './playing.ts';

const { basketball, pickleball } = Sports;

const end = (world: World, key: string, by: Person, at: number) =>
  world.at(at, () =>
    world.as(by).put(`/competitions/${contestOf(world, key).id}/status`, { status: CompetitionStatus.Ended }),
  );

/** The same four pairs, twice in summer and twice in fall. */
export function leagues(world: World): void {
  const [marcus, ida, omar] = ['marcus', 'ida', 'omar'].map((key) => world.person(key)) as [
    Person,
    Person,
    Person,
  ];
  const pairs = [ida, omar, ...crowdOf(world, LOS_ANGELES, pickleball, world.now - 200 * DAY)];
  for (const [key, name, daysAgo] of [
    ['summer league', 'Summer doubles league', 150],
    ['fall league', 'Fall doubles league', 55],
  ] as const) {
    const begins = world.on(LOS_ANGELES, -daysAgo, 9);
    announce(world, {
      key,
      by: marcus,
      at: begins - 9 * DAY,
      about: doubles(name, begins),
      format: { draw_format: Draw.DoubleRoundRobin, rules: RULES },
      courts: COURTS.slice(0, 2),
    });
    if (key === 'fall league')
      world.at(begins - 9 * DAY + HOUR, () => {
        const reference = {
          reference_type: CompetitionReferenceType.Group,
          reference_id: world.recall<number>(`club ${Known.beach}`),
        };
        return world.as(marcus).put(`/competitions/${contestOf(world, key).id}`, { references: [reference] });
      });
    enter(world, key, marcus, sidesOf(NAMES.slice(0, 4), pairs, 2), begins - 8 * DAY);
    start(world, key, { by: marcus, from: begins, hasStats: key === 'fall league' });
    end(world, key, marcus, begins + 9 * HOUR);
  }
}

/** Eleven players, all of whom have scoring stats. */
export function summerSlam(world: World): void {
  const [marcus, omar] = [world.person('marcus'), world.person('omar')];
  const key = 'slam';
  const begins = world.on(LOS_ANGELES, -12, 10);
  announce(world, {
    key,
    by: marcus,
    at: begins - 12 * DAY,
    about: {
      ...doubles('Venice 3×3 slam', begins, basketball),
      participant_max_size: 4,
      notes: 'Half court, first to 21. The bracket is on the fence by the water fountain.',
    },
    format: { draw_format: Draw.SingleRoundRobin, rules: 'Make it, take it. Check the ball. Be nice.' },
    courts: ['By the sea', 'By the street'],
  });
  const crowd = crowdOf(world, LOS_ANGELES, basketball, begins - 20 * DAY);
  const names = ['Bricklayers', 'Air Balls', 'Rim Reapers', 'Two Left Feet'];
  enter(world, key, marcus, sidesOf(names, [omar, ...crowd.slice(0, 10)], 3), begins - 11 * DAY);
  start(world, key, { by: marcus, from: begins, hasStats: true });
  end(world, key, marcus, begins + 6 * HOUR);
  world.at(begins + 7 * HOUR, async () => {
    await addPicture(world, key, marcus, CompetitionMediaType.PrimaryCover);
    for (let photo = 0; photo < 6; photo++) await addPicture(world, key, marcus, CompetitionMediaType.Media);
    await world.as(marcus).post('/awards', {
      competition_id: contestOf(world, key).id,
      type: AwardType.CompetitionGeneric,
      name: 'Loudest laugh',
      image_key: 'vote_funny',
      recipient_type: AwardRecipientType.CompetitionParticipant,
      recipient_id: entryOf(world, key, omar),
    });
    const [first, second] = sportsById.get(basketball)!.kudo_dimensions;
    for (const [index, giver] of crowd.slice(0, 7).entries())
      await world.as(giver).post('/kudos', {
        reference_type: KudoReferenceType.Competition,
        reference_id: contestOf(world, key).id,
        kudos: [
          { user_id: omar.id, kudo_dimension_id: first!.id },
          { user_id: crowd[index + 1]!.id, kudo_dimension_id: second!.id },
        ],
      });
  });
}
