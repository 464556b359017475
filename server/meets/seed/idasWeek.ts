/*
 * Schedules a week of meets around Ida, most of them at the same club-sized scale of eight spots.
 * `host` and `signUp` fix the common timing: a meet is created four days ago and the first answer
 * follows an hour later. People come from one sorted crowd, cut into slices by index, so changing
 * a slice can put somebody into two meets.
 */
import {
  MeetFeeType,
  MeetMatchGeneratorScheme,
  MeetParticipantStatus,
  MeetParticipantType,
} from '../../../contract/index.ts';
import type { Person, World } from '../../world/World.ts';
import {
  answers,
  crowdOf,
  DAY,
  decide,
  HOUR,
  LOS_ANGELES,
  meetOf,
  plan,
  playRounds,
  Sports,
  venueFor,
  weekdayAt,
} from './gathering.ts';
import { gather } from './played.ts';

const { Approved, Invited, Requested } = MeetParticipantStatus;
const { pickleball, volleyball } = Sports;
const community = LOS_ANGELES;
const WEDNESDAY = 3;

/** Ida, the README's first account, has a past meet, one tonight, one that she hosts, and an invitation. */
export function idasWeek(world: World): void {
  const [ida, marcus, omar] = [world.person('ida'), world.person('marcus'), world.person('omar')];
  const { now } = world;
  const players = crowdOf(world, community, pickleball, now - 10 * DAY);
  // `meet` comes last, so a single meet can change the sport or turn off automatic approval, as
  // Ida's volleyball practice does.
  const host = (key: string, by: Person, start_datetime: number, meet: object) =>
    plan(world, key, by, now - 4 * DAY, {
      community_id: community,
      sport_id: pickleball,
      start_datetime,
      duration: 2 * HOUR,
      num_players: 8,
      host_status: Approved,
      ...meet,
    });
  const signUp = (key: string, people: Person[], answer = {}) =>
    answers(world, key, people, now - 4 * DAY + HOUR, answer);

  const played = world.lastSlot(community, now - 3 * HOUR, 7, 7.5);
  gather(world, {
    key: 'ida played',
    name: 'Early bird doubles',
    host: players[3]!,
    players: [ida, ...players.slice(4, 6)],
    community,
    sport: pickleball,
    start: played,
  });
  // Neither `rounds` nor `played` is set, so the number of rounds is not limited and every
  // generated match gets a score.
  const rounds = { scheme: MeetMatchGeneratorScheme.RotatingPartners, courts: 1 };
  world.at(played + HOUR, () => playRounds(world, 'ida played', players[3]!, rounds));

  host('ida tonight', players[6]!, world.lastSlot(community, now + DAY + HOUR, 19, 19), {
    name: 'Doubles under the lights',
    notes:
      'Courts 3 and 4 are ours until nine. Games to 11, new partner every game.\n\nThe gate code is in the chat. The fee covers the lights and the balls.',
    fee_type: MeetFeeType.PerPax,
    fee_amount: 6,
    location: venueFor(community, pickleball, 2),
  });
  // Six sign-ups and the host make seven, which leaves one of the eight spots open.
  signUp('ida tonight', [players[7]!, ida, ...players.slice(8, 12)]);

  host('ida hosts', ida, world.on(community, 2, 7.5), {
    name: 'Serve and pass practice',
    notes:
      'An hour of serving and passing, then fours until our legs give up. I bring the balls and the lines.',
    sport_id: volleyball,
    auto_approval: false,
    location: venueFor(community, volleyball, 0),
  });
  // Five of these six ask early and are approved two days ago. The sixth asks only three hours
  // ago, after that step, so Ida still has a request to answer.
  const passers = crowdOf(world, community, volleyball, now - 10 * DAY).slice(1, 7);
  signUp('ida hosts', passers.slice(0, 5), { status: Requested });
  world.at(now - 2 * DAY, async () => {
    for (const person of passers.slice(0, 5))
      await decide(world, 'ida hosts', ida, person, { status: Approved });
  });
  answers(world, 'ida hosts', passers.slice(5), now - 3 * HOUR, { status: Requested });

  host('ida is invited', omar, world.on(community, 6, 17.5), {
    name: 'Dinks and tacos',
    notes: 'Two hours of doubles, then the taco truck across the street. The last team buys the horchata.',
    location: venueFor(community, pickleball, 1),
  });
  // Five players and Omar leave two spots, so there is room for Ida when he invites her.
  signUp('ida is invited', players.slice(12, 17));
  world.at(world.daytime(community, now - 5 * HOUR), () =>
    world.as(omar).post(`/meets/${meetOf(world, 'ida is invited').id}/participants`, {
      ref_type: MeetParticipantType.User,
      ref_id: ida.id,
      status: Invited,
    }),
  );

  // `weekdayAt` counts today, so on a Wednesday after 19:00 it gives a time that has passed. In
  // that case -1 weeks ago moves the ladder to the following Wednesday.
  const wednesday = weekdayAt(world, community, WEDNESDAY, 19, 0);
  host('next ladder', marcus, wednesday > now ? wednesday : weekdayAt(world, community, WEDNESDAY, 19, -1), {
    name: 'Wednesday ladder',
    notes: 'Seven rounds, a new partner in each. We draw the first round at 6:50, so come a little early.',
    location: venueFor(community, pickleball, 7),
  });
  // These seven and Marcus fill the ladder's eight spots.
  signUp('next ladder', [ida, omar, ...players.slice(0, 5)]);
  // `seedMarcusMeets` plans this meet for two days ago, so its id is known by the time they
  // answer.
  answers(world, 'rated', [ida, omar], now - DAY);
}
