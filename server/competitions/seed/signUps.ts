import {
  CompetitionDrawFormatType as Draw,
  CompetitionParticipantStatus as Status,
  CompetitionTeamStatus,
} from '../../../contract/index.ts';
import { crowdOf, DAY, LOS_ANGELES, Sports } from '../../meets/seed/gathering.ts';
import type { World } from '../../world/World.ts';
import { addStaff, announce, enter, pathOf, sidesOf, teamOf } from './contest.ts';
import { doubles } from './pairs.ts';

/** Competitions in every registration state: not yet open, open and closed. */
export function signUps(world: World): void {
  const [omar, ida] = [world.person('omar'), world.person('ida')];
  const { now } = world;
  const crowd = crowdOf(world, LOS_ANGELES, Sports.pickleball, now - 20 * DAY);
  const on = (days: number) => world.on(LOS_ANGELES, days, 9);
  const roundRobin = { draw_format: Draw.SingleRoundRobin, rules: 'One game to 15, win by two.' };

  announce(world, {
    key: 'lantern',
    by: omar,
    at: now - 2 * DAY,
    about: { ...doubles('Lantern night doubles', on(33)), registration_start: on(5) },
    format: roundRobin,
  });

  const relay = 'relay';
  announce(world, {
    key: relay,
    by: omar,
    at: now - 9 * DAY,
    about: {
      ...doubles('Westside team relay', on(19)),
      registration_start: on(-10),
      participant_min_size: 3,
      participant_max_size: 4,
      notes: 'Teams of three or four. Partners change after every game.',
    },
    format: roundRobin,
  });
  const names = ['Court Jesters', 'Baseline Bandits', 'Sunday Drivers'];
  enter(world, relay, omar, sidesOf(names, crowd, 3), now - 8 * DAY);
  world.at(now - 3 * DAY, async () => {
    const path = pathOf(world, relay);
    const team = (name: string) => `${path}/teams/${teamOf(world, relay, name).id}`;
    const [captain, asking] = [crowd[0]!, crowd[9]!];
    await world
      .as(captain)
      .post(`${team(names[0]!)}/members`, { members: [{ player_id: ida.id, status: Status.Invited }] });
    await world
      .as(asking)
      .post(`${team(names[1]!)}/members`, { members: [{ player_id: asking.id, status: Status.Requested }] });
    await world.as(crowd[6]!).put(team(names[2]!), { status: CompetitionTeamStatus.Withdrawn });
    await addStaff(world, relay, omar, crowd[10]!, { is_admin: true });
    await addStaff(world, relay, omar, crowd[11]!, { is_referee: true });
  });

  const pier = 'pier';
  announce(world, {
    key: pier,
    by: omar,
    at: now - 14 * DAY,
    about: { ...doubles('Pier shootout', on(6)), registration_start: on(-15), participant_max_count: 4 },
    format: roundRobin,
  });
  enter(
    world,
    pier,
    omar,
    sidesOf(['Low Tide', 'Sea Legs', 'Boardwalkers', 'Salty Dinks'], crowd.slice(12), 2),
    now - 13 * DAY,
  );
  world.at(now - DAY, () =>
    world.as(omar).put(`${pathOf(world, pier)}/lock_registration`, { lock_registration: true }),
  );
}
