import {
  MeetMatchGeneratorScheme,
  MeetParticipantStatus,
  sportsById,
  type Id,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { users } from '../../core/data/users.ts';
import type { Person, World } from '../../world/World.ts';
import { createMeet } from '../editing/create.ts';
import { saveLocation } from '../../core/locations.ts';
import {
  answers,
  crowdOf,
  DAY,
  decide,
  HO_CHI_MINH_CITY,
  HOUR,
  LOS_ANGELES,
  meetOf,
  plan,
  playRounds,
  Sports,
  venueFor,
  weekdayAt,
} from './gathering.ts';
import { notesFor } from './notes.ts';

const { Approved } = MeetParticipantStatus;
const { LadderRun, PresetTeams, RotatingPartners } = MeetMatchGeneratorScheme;
const { badminton, basketball, pickleball } = Sports;

interface Played {
  key: string;
  host: Person;
  players: Person[];
  community: number;
  sport: number;
  start: number;
  name: string;
  more?: object;
}

const TWO_HOURS = 2 * HOUR;

/** Creates the meet three days in advance, with its players' RSVPs. */
export function gather(
  world: World,
  { key, host, players, community, sport, start, name, more }: Played,
): void {
  const planned = start - 3 * DAY;
  plan(world, key, host, planned, {
    name,
    notes: notesFor(name, sport, name.length),
    start_datetime: start,
    duration: TWO_HOURS,
    community_id: community,
    sport_id: sport,
    num_players: players.length + 1,
    host_status: Approved,
    location: venueFor(community, sport, players.length),
    ...more,
  });
  answers(world, key, players, planned + HOUR, {}, HOUR);
}

/** Recent meets, with kudos to give, match results, teams and a fee to pay. */
export function lately(world: World): void {
  const [linh, hanh] = [world.person('linh'), world.person('hanh')];
  const friends = crowdOf(world, HO_CHI_MINH_CITY, badminton);
  const recent = [
    ['kudos today', 5 * HOUR, 'Cầu lông giao lưu'],
    ['kudos yesterday', 26 * HOUR, 'Đánh đôi cùng Hạnh'],
    ['four days ago', 4 * DAY, 'Đôi nam nữ'],
  ] as const;
  for (const [turn, [key, ended, name]] of recent.entries()) {
    const start = world.lastSlot(HO_CHI_MINH_CITY, world.now - ended - TWO_HOURS, 6, 20);
    const players = [linh, ...friends.slice(turn * 5, turn * 5 + 6)];
    gather(world, { key, start, name, players, host: hanh, community: HO_CHI_MINH_CITY, sport: badminton });
    world.at(start + HOUR, () =>
      playRounds(world, key, hanh, { scheme: RotatingPartners, courts: 2, rounds: 4 }),
    );
  }
  ratedRounds(world);
  ladderNights(world);
  redsAgainstBlues(world);
}

export const ratedMorningStart = (world: World) => world.lastSlot(LOS_ANGELES, world.now - 3 * HOUR, 7, 11);
export const teamGameStart = (world: World) => world.on(LOS_ANGELES, -2, 19);
/** A start time for a meet that is in progress now or, at night, was the evening's last. */
export const liveMeetStart = (world: World, community: number) =>
  world.lastSlot(community, world.now - HOUR / 4, 7, 20.5);

/** A meet that submits to DUPR, with two matches still unscored. */
function ratedRounds(world: World): void {
  const [marcus, omar] = [world.person('marcus'), world.person('omar')];
  const players = [omar, ...crowdOf(world, LOS_ANGELES, pickleball).slice(0, 6)];
  const start = ratedMorningStart(world);
  const more = {
    notes: 'A full round robin, games to 11. Enter your own scores and I will submit them.',
    sport_config: { dupr_submit: true, dupr_account: 1 },
    allow_player_scoring: true,
  };
  const about = { key: 'rated rounds', name: 'Rated morning', host: marcus, players, start, more };
  gather(world, { ...about, community: LOS_ANGELES, sport: pickleball });
  world.at(start - DAY, async () => {
    for (const player of players) await decide(world, 'rated rounds', marcus, player, { status: Approved });
  });
  const rounds = { scheme: RotatingPartners, courts: 2, played: 12 };
  world.at(start + HOUR, () => playRounds(world, 'rated rounds', marcus, rounds));
}

/** Ida was there each time: six evenings of seven matches, and one of three. */
function ladderNights(world: World): void {
  const [marcus, omar, ida] = ['marcus', 'omar', 'ida'].map((key) => world.person(key)) as [
    Person,
    Person,
    Person,
  ];
  const crowd = crowdOf(world, LOS_ANGELES, pickleball, world.now - 60 * DAY);
  for (let week = 1; week <= 7; week++) {
    const key = `ladder night ${week}`;
    const start = weekdayAt(world, LOS_ANGELES, 3, 19, week);
    const players = [ida, omar, ...(week < 7 ? crowd.slice(week, week + 5) : crowd.slice(0, 1))];
    const about = { key, name: 'Wednesday ladder', host: marcus, players, start };
    gather(world, { ...about, community: LOS_ANGELES, sport: pickleball });
    world.at(start + HOUR, () => playRounds(world, key, marcus, { scheme: RotatingPartners, courts: 2 }));
  }
  // A ladder in progress: the first round is over, and the next can be generated.
  world.at(liveMeetStart(world, LOS_ANGELES) + HOUR / 6, () =>
    playRounds(world, 'going on', marcus, { scheme: LadderRun, courts: 2 }),
  );
}

function redsAgainstBlues(world: World): void {
  const [marcus, omar] = [world.person('marcus'), world.person('omar')];
  const key = 'teams';
  const start = teamGameStart(world);
  const players = [marcus, ...crowdOf(world, LOS_ANGELES, basketball).slice(8, 16)];
  const about = { key, name: 'Reds against blues', host: omar, players, start };
  gather(world, { ...about, community: LOS_ANGELES, sport: basketball });
  const { positions } = sportsById.get(basketball)!;
  world.at(start - HOUR, () => {
    const { id, participants } = meetOf(world, key);
    const teams = participants.map((entry, turn) => ({
      id: entry.id,
      tid: turn % 2 ? 'red_team' : 'blue_team',
      pid: positions[Math.floor(turn / 2) % positions.length]!.id,
    }));
    return world.as(omar).put(`/meets/${id}/teams`, { teams, blind_teams: 0 });
  });
  const teams = ['red_team', 'blue_team'];
  world.at(start + HOUR, () => playRounds(world, key, omar, { scheme: PresetTeams, courts: 1, teams }));
}

/** A meet from years before the rest of the demo world. */
export function longAgo(world: World): void {
  const start = Date.parse('2023-03-11T10:00:00-08:00') / 1000;
  world.at(world.beginning + 8 * DAY, () =>
    clock.during((start - 2 * DAY) * 1000, () => {
      const [marcus, ...others] = ['marcus', 'omar', 'ida'].map((key) => world.person(key).id) as [
        Id,
        ...Id[],
      ];
      const host = { reference_id: marcus, status: Approved, is_host: true };
      const { id } = createMeet(
        {
          name: 'The very first one',
          start_datetime: start,
          community_id: LOS_ANGELES,
          sport_id: basketball,
          num_players: 10,
          location_id: saveLocation(venueFor(LOS_ANGELES, basketball, 0)),
          participants: [host, ...others.map((reference_id) => ({ reference_id, status: Approved }))],
        },
        { by: users.get(marcus)!, silent: true, haveAgreed: true },
      );
      world.remember('meet long ago', id);
    }),
  );
}
