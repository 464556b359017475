import { SportsCatalogue } from '../../../contract/index.ts';
import { TOWNS } from '../../world/towns.ts';
import type { World } from '../../world/World.ts';
import {
  answers,
  crowdOf,
  DAY,
  HO_CHI_MINH_CITY,
  HOUR,
  LOS_ANGELES,
  plan,
  Sports,
  venueFor,
} from './gathering.ts';
import { feeFor, notesFor } from './notes.ts';

const { badminton, basketball, football, pickleball, tennis, volleyball } = Sports;

/** Days from today and time of day; four begin at the same time. */
type Entry = [days: number, hour: number, sport: number, name: string, spots: number];

const WEEK: Record<number, Entry[]> = {
  [HO_CHI_MINH_CITY]: [
    [1, 6, tennis, 'Tennis sớm trước giờ làm', 4],
    [1, 12, badminton, 'Nghỉ trưa làm vài séc', 4],
    [1, 17, basketball, 'Bóng rổ tan tầm', 10],
    [3, 6, pickleball, 'Pickleball bình minh', 4],
    [4, 20, tennis, 'Tennis đèn khuya', 4],
    [5, 17, badminton, 'Đánh xong đi ăn', 8],
    [6, 18, pickleball, 'Newbies and coffee', 8],
    [1, 19, pickleball, 'Pickleball cho người mới', 8],
    [2, 19, badminton, 'Đôi nam nữ vui vẻ', 8],
    [2, 19, pickleball, 'Dink and drink', 8],
    [2, 19, football, 'Đá phủi sân 7', 14],
    [2, 19, tennis, 'Evening doubles, all welcome', 4],
    [3, 12, badminton, 'Cầu lông giờ trưa', 4],
    [3, 20, basketball, 'Bóng rổ 3x3', 6],
    [4, 17.5, badminton, 'Trình khá trở lên', 8],
    [5, 7, pickleball, 'Early warm-up', 12],
    [5, 9, football, 'Bóng đá buổi sáng', 14],
    [6, 8, tennis, 'Tennis đôi buổi sáng', 4],
    [6, 15, badminton, 'Giao lưu các CLB', 12],
    [0, 18, pickleball, 'Pickleball chiều mát', 8],
    [0, 20, badminton, 'Đánh đôi sau bữa tối', 8],
  ],
  [LOS_ANGELES]: [
    [1, 7, tennis, 'Sunrise singles', 2],
    [1, 19, volleyball, 'Gym sixes', 12],
    [3, 12, basketball, 'Lunch hoops', 10],
    [3, 20, tennis, 'Night court', 4],
    [4, 6.5, tennis, 'Before the traffic', 4],
    [4, 12, pickleball, 'Dinks at noon', 8],
    [5, 11, volleyball, 'Coed quads', 8],
    [5, 19, pickleball, 'Glow ball', 12],
    [6, 8, pickleball, 'Coffee and courts', 8],
    [6, 13, basketball, 'Threes only', 6],
    [1, 12, pickleball, 'Lunch break pickleball', 4],
    [2, 18, pickleball, 'Beginners welcome', 8],
    [2, 18, volleyball, 'Sixes on the sand', 12],
    [2, 18, basketball, 'Pick-up, full court', 10],
    [2, 18, tennis, 'Doubles, 3.5 and up', 4],
    [3, 6.5, pickleball, 'Dawn patrol', 8],
    [4, 17, volleyball, 'After-work volley', 12],
    [5, 9, pickleball, 'Mixed doubles morning', 12],
    [5, 16, basketball, 'Half court, full effort', 6],
    [6, 10, tennis, 'Round robin and brunch', 8],
    [6, 16, volleyball, 'Sunset quads', 8],
    [0, 15, tennis, 'Hit and a set', 4],
    [0, 17.5, pickleball, 'Golden hour doubles', 8],
    [0, 20, basketball, 'Open gym', 10],
  ],
};

const NAMES = [
  '{} with friends',
  'Easy-going {}',
  '{} after work',
  'Late morning {}',
  '{} for everyone',
  'Social {}',
  '{} and coffee',
];

/** One meet a day in the smaller towns. */
function plainWeek(sports: readonly number[]): Entry[] {
  return NAMES.map((name, day) => {
    const sport = SportsCatalogue.sports.find(({ id }) => id === sports[day % sports.length])!;
    const word = sport.key.replaceAll('_', ' ');
    const title = name.replace('{}', word);
    return [day + 1, day < 3 ? 18.5 : 10, sport.id, title.charAt(0).toUpperCase() + title.slice(1), 6];
  });
}

/** Upcoming meets in every town, so that discovery lists are never empty. */
export function theWeekAhead(world: World): void {
  for (const { community, sports } of TOWNS)
    for (const [turn, [days, hour, sport, name, spots]] of (WEEK[community] ?? plainWeek(sports)).entries()) {
      const start = world.on(community, days, hour);
      const created = Math.min(start - 2 * DAY, world.now - (turn + 1) * 3 * HOUR);
      const crowd = crowdOf(world, community, sport, created);
      const host = crowd[turn % crowd.length]!;
      const others = crowd.filter((person) => person !== host);
      const key = `${community} ${name}`;
      plan(world, key, host, created, {
        name,
        notes: notesFor(name, sport, turn),
        ...feeFor(community, turn),
        start_datetime: start,
        community_id: community,
        sport_id: sport,
        num_players: spots,
        host_status: 1,
        location: venueFor(community, sport, turn),
      });
      const free = Math.floor((world.now - created) / (0.5 * HOUR));
      answers(
        world,
        key,
        world.random.some(others, Math.min(free, world.random.below(spots))),
        created + HOUR / 2,
        {},
        HOUR / 4,
      );
    }
}
