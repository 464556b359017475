import { MeetParticipantStatus, MeetParticipantTag, type Id } from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { users } from '../../core/data/users.ts';
import { membersOf, type Club } from '../../groups/index.ts';
import type { Person, World } from '../../world/World.ts';
import { createMeet } from '../editing/create.ts';
import { saveLocation } from '../../core/locations.ts';
import type { EntryChange } from '../rules/entries.ts';
import {
  clubFor,
  crowdOf,
  DAY,
  formatFor,
  HOUR,
  HO_CHI_MINH_CITY,
  LOS_ANGELES,
  Sports,
  venueFor,
  weekdayAt,
} from './gathering.ts';
import { notesFor } from './notes.ts';

interface Habit {
  community: number;
  sport: number;
  /** Monday 1 to Sunday 7. */
  weekday: number;
  hour: number;
  name: string;
  spots: number;
  /** A demo account that attends, and for how many recent weeks. */
  regular?: [key: string, weeks: number];
}

const { badminton, basketball, football, pickleball, tennis, volleyball } = Sports;

const HABITS: Habit[] = [
  {
    community: HO_CHI_MINH_CITY,
    sport: badminton,
    weekday: 3,
    hour: 18.5,
    name: 'Cầu lông sau giờ làm',
    spots: 8,
    regular: ['linh', 9],
  },
  {
    community: HO_CHI_MINH_CITY,
    sport: badminton,
    weekday: 7,
    hour: 8,
    name: 'Cầu lông sáng Chủ nhật',
    spots: 12,
  },
  {
    community: HO_CHI_MINH_CITY,
    sport: pickleball,
    weekday: 6,
    hour: 16,
    name: 'Saturday pickleball, all levels',
    spots: 8,
    regular: ['linh', 9],
  },
  {
    community: HO_CHI_MINH_CITY,
    sport: football,
    weekday: 5,
    hour: 20,
    name: 'Bóng đá 7 người tối thứ Sáu',
    spots: 14,
  },
  {
    community: LOS_ANGELES,
    sport: pickleball,
    weekday: 2,
    hour: 18.5,
    name: 'Tuesday open play',
    spots: 12,
    regular: ['ida', 6],
  },
  { community: LOS_ANGELES, sport: tennis, weekday: 6, hour: 9, name: 'Saturday doubles', spots: 8 },
  {
    community: LOS_ANGELES,
    sport: basketball,
    weekday: 4,
    hour: 19.5,
    name: 'Thursday night hoops',
    spots: 10,
    regular: ['omar', 12],
  },
  {
    community: LOS_ANGELES,
    sport: volleyball,
    weekday: 7,
    hour: 10,
    name: 'Beach volleyball and coffee',
    spots: 12,
  },
];

const WEEKS = 48;
const { Approved, Spectator } = MeetParticipantStatus;
const { CheckedIn, Late, NoShow } = MeetParticipantTag;

/** The attendees: from the club if there is one, otherwise from the town. */
function whoComes(
  world: World,
  { community, sport, spots }: Habit,
  club: Club | undefined,
  host: Id,
  regular: Person | null,
): EntryChange[] {
  const { random } = world;
  const members = club ? membersOf(club.id) : [];
  const people =
    members.length > spots
      ? members
      : crowdOf(world, community, sport, clock.now())
          .slice(0, spots * 2)
          .map(({ id }) => id);
  const own = new Set(world.people.filter(({ key }) => key != null).map(({ id }) => id));
  const free = people.filter((id) => id > 0 && id !== host && !own.has(id));
  const count = random.between(Math.ceil(spots * 0.6), spots) - (regular ? 1 : 0);
  const coming = [...(regular ? [regular.id] : []), ...random.some(free, count)];
  return coming.map((reference_id) => ({
    reference_id,
    status: Approved,
    tags: [
      reference_id !== regular?.id && random.chance(0.04) ? NoShow : random.chance(0.05) ? Late : CheckedIn,
    ],
  }));
}

/** The regular of the first weekly meet missed it once, so that a demo account has a no-show. */
const MISSED_WEEK = 6;

function meetAgain(world: World, habit: Habit, week: number, turn: number): void {
  const { community, sport, hour, name, spots } = habit;
  const start = weekdayAt(world, community, habit.weekday, hour, week);
  const isAhead = start > world.now;
  const created = Math.min(start - 5 * DAY, world.now - HOUR);
  world.at(created, () => {
    const host = crowdOf(world, community, sport, created)[turn]!;
    const isRegular = habit.regular != null && (isAhead || week <= habit.regular[1]);
    const regular = isRegular ? world.person(habit.regular![0]) : null;
    const club = clubFor(community, sport);
    const players = whoComes(world, habit, club, host.id, regular);
    if (regular && turn === 0 && week === MISSED_WEEK) players[0]!.tags = [NoShow];
    createMeet(
      {
        name,
        notes: notesFor(name, sport, turn),
        sport_format_id: formatFor(sport, spots),
        community_id: community,
        sport_id: sport,
        start_datetime: start,
        num_players: spots,
        auto_approval: true,
        allow_plus_one: true,
        location_id: saveLocation(venueFor(community, sport, turn)),
        groups: club ? [{ groupId: club.id, groupTagIds: [] }] : [],
        participants: [
          { reference_id: host.id, status: week % 3 ? Spectator : Approved, is_host: true },
          ...players.slice(0, spots - 1).map((player) => (isAhead ? { ...player, tags: [] } : player)),
        ],
      },
      { by: users.get(host.id)!, silent: true, haveAgreed: true },
    );
  });
}

/** Weekly meets over the past year, which give clubs, players and leaderboards a history. */
export function aYearOfPlaying(world: World): void {
  for (const [turn, habit] of HABITS.entries()) {
    // Once today's meet has started, next week's is listed, so that each series always has an upcoming meet.
    const hasStarted = weekdayAt(world, habit.community, habit.weekday, habit.hour, 0) <= world.now;
    for (let week = hasStarted ? -1 : 0; week <= WEEKS; week++) meetAgain(world, habit, week, turn);
  }
}
