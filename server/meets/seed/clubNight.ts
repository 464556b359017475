/*
 * Schedules one crowded meet: Marcus creates it about four days ago, people answer over the
 * following days, and he settles the requests 36 hours ago. The steps are tied together by `KEY`,
 * under which the new id is remembered, so the creation has to run before anything that calls
 * `meetOf` or `decide`.
 */
import {
  MeetFeeType,
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetParticipantType,
  type MeetParticipantRecord,
} from '../../../contract/index.ts';
import { users } from '../../core/data/users.ts';
import { clubs, isClubAdmin } from '../../groups/index.ts';
import type { Person, World } from '../../world/World.ts';
import { answers, crowdOf, DAY, decide, HOUR, LOS_ANGELES, meetOf, Sports } from './gathering.ts';

const { Approved, Declined, Hold, Invited, Maybe, Requested, Waitlist } = MeetParticipantStatus;
const { Cash, Membership, Paid, Unpaid } = MeetParticipantTag;

const KEY = 'club night';
const TEAMS = ['red_team', 'blue_team', 'yellow_team', 'green_team'] as const;
const PAYMENTS = [[Paid], [Paid, Cash], [Unpaid], [Membership], [], [Paid], []];

/** Marcus's big club meet, with roles, hidden teams, courts, payment tags and people of every status. */
export function clubNight(world: World): void {
  const marcus = world.person('marcus');
  const crowd = crowdOf(world, LOS_ANGELES, Sports.pickleball, world.now - 4 * DAY);
  const players = [world.person('omar'), ...crowd.slice(0, 16)];
  // These nine roles come after the 16 players, so the crowd must have at least 25 people.
  const [coach, referee, waiting, alsoWaiting, asking, held, unsure, away, invited] = crowd.slice(16);
  const set = (person: Person, change: Partial<MeetParticipantRecord>) =>
    decide(world, KEY, marcus, person, change);

  world.at(world.daytime(LOS_ANGELES, world.now - 4 * DAY), async () => {
    const club = clubs
      .where({ community_id: LOS_ANGELES })
      .find((each) => each.sport_id === Sports.pickleball && isClubAdmin(users.get(marcus.id)!, each))!;
    const { id } = await world.as(marcus).post<{ id: number }>('/meets', {
      name: 'Club team night',
      notes: 'Four teams, five courts. The venue follows once the booking is confirmed.',
      community_id: LOS_ANGELES,
      sport_id: Sports.pickleball,
      groups: [{ groupId: club.id, groupTagIds: [] }],
      start_datetime: world.on(LOS_ANGELES, 8, 18),
      duration: 3 * HOUR,
      num_players: 20,
      host_status: Approved,
      auto_approval: false,
      allow_plus_one: true,
      cancellation_threshold: 24 * HOUR,
      fee_type: MeetFeeType.PerPax,
      fee_amount: 12,
    });
    world.remember(`meet ${KEY}`, id);
  });
  // `decide` looks up an existing entry, so whoever Marcus changes later must ask first. The 23
  // askers start two hours apart, the last about 51 hours ago, well before he decides. `invited`
  // is left out because the host adds that entry himself.
  const askers = [...players, coach!, referee!, waiting!, alsoWaiting!, held!, asking!];
  answers(world, KEY, askers, world.now - 4 * DAY + HOUR, { status: Requested });
  answers(world, KEY, [unsure!], world.now - 40 * HOUR, { status: Maybe });
  answers(world, KEY, [away!], world.now - 38 * HOUR, { status: Declined });

  world.at(world.now - 36 * HOUR, async () => {
    const path = `/meets/${meetOf(world, KEY).id}`;
    // Every group of four shares a court and has one player of each team: index 5 is on the blue
    // team on court 2. The 17th player is approved too, but gets neither team nor court. Payment
    // tags repeat after seven players.
    for (const [index, player] of players.entries())
      await set(player, {
        status: Approved,
        tags: PAYMENTS[index % PAYMENTS.length],
        ...(index < 16 && { team_id: TEAMS[index % 4], sublocation: Math.floor(index / 4) + 1 }),
      });
    await set(coach!, { is_coach: true, status: MeetParticipantStatus.Spectator });
    await set(referee!, { is_referee: true, status: MeetParticipantStatus.Spectator });
    await set(waiting!, { status: Waitlist });
    await set(alsoWaiting!, { status: Waitlist });
    await set(held!, { status: Hold });
    const invitation = { ref_type: MeetParticipantType.User, ref_id: invited!.id, status: Invited };
    await world.as(marcus).post(`${path}/participants`, invitation);
    await world.as(marcus).put(`${path}/teams`, { blind_teams: 2 * HOUR });
  });
}
