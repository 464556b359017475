import {
  CompetitionDrawFormatType as Draw,
  CompetitionMatchParticipantStatus,
  CompetitionMediaType,
  CompetitionStage,
} from '../../../contract/index.ts';
import { crowdOf, DAY, HOUR, LOS_ANGELES, Sports, weekdayAt } from '../../meets/seed/gathering.ts';
import type { Person, World } from '../../world/World.ts';
import { matchesOf } from '../stored.ts';
import {
  addPicture,
  announce,
  contestOf,
  enter,
  inPools,
  schedulePools,
  sidesOf,
  teamOf,
} from './contest.ts';
import { COURTS, doubles, knockout, NAMES, pools, RULES } from './pairs.ts';
import { start } from './playing.ts';

const { pickleball, tennis } = Sports;

/** Lasts two days, so that it is in progress at any hour. */
const twoDays = (name: string, begins: number, notes: string, sport?: number) => ({
  ...doubles(name, begins, sport),
  duration: DAY + 6 * HOUR,
  notes,
});

/**
 * Today: pools with one match left, a bracket of eight after round one, a bracket of six, and a finished
 * league.
 */
export function goingOn(world: World): void {
  const [marcus, ida, omar] = ['marcus', 'ida', 'omar'].map((key) => world.person(key)) as [
    Person,
    Person,
    Person,
  ];
  const { now } = world;
  const crowd = crowdOf(world, LOS_ANGELES, pickleball, now - 20 * DAY);
  const planned = now - 16 * DAY;
  const opened = planned + HOUR;

  const today = 'pools today';
  const begins = world.lastSlot(LOS_ANGELES, now - 3.5 * HOUR, 8, 14);
  announce(world, {
    key: today,
    by: marcus,
    at: planned,
    about: twoDays(
      'Golden State doubles',
      begins,
      'Pools on the first day, playoffs on the second. Check in at the tent by court 1.',
    ),
    format: pools,
    courts: COURTS,
  });
  world.at(opened, () => addPicture(world, today, marcus, CompetitionMediaType.PrimaryCover));
  enter(world, today, marcus, inPools(sidesOf(NAMES, [ida, ...crowd], 2), 'AB'), opened);
  start(world, today, { by: marcus, from: begins, leave: 1 });
  world.at(begins + 60, () => schedulePools(world, today, marcus));
  world.at(begins + 3 * HOUR, async () => {
    const { id } = contestOf(world, today);
    const [one, two] = [teamOf(world, today, NAMES[0]!).id, teamOf(world, today, NAMES[1]!).id];
    const extra = { competition_id: id, stage: CompetitionStage.Playoff, name: 'Exhibition for the crowd' };
    await world
      .as(marcus)
      .post('/competitions/matches', { ...extra, team1: { id: one }, team2: { id: two } });
    const open = matchesOf(id).findLast(
      ({ stage, scores }) => stage === CompetitionStage.Regular && scores[0]!.team1_score == null,
    )!;
    const playing = [open.team1_id, open.team2_id];
    const idle = NAMES.map((name) => teamOf(world, today, name).id).find((team) => !playing.includes(team));
    const { Available } = CompetitionMatchParticipantStatus;
    await world.as(marcus).post(`/competitions/${id}/matches/${open.id}/participants`, {
      participants: [{ competition_team_id: idle, is_referee: true, status: Available }],
    });
  });

  const eight = 'eight';
  const morning = world.lastSlot(LOS_ANGELES, now - HOUR, 9, 9);
  announce(world, {
    key: eight,
    by: marcus,
    at: planned,
    about: twoDays(
      'Canyon knockout',
      morning,
      'Best of three sets. Quarterfinals on day one, the rest on day two.',
      tennis,
    ),
    format: {
      ...knockout,
      rules: 'No-ad scoring, tiebreak at six all.',
      set_configurations: [{ label: 'Set 1' }, { label: 'Set 2' }, { label: 'Set 3' }],
    },
    courts: COURTS,
  });
  enter(world, eight, marcus, sidesOf(NAMES, [omar, ...crowd.slice(15, 30)], 2), opened + HOUR);
  start(world, eight, { by: marcus, from: morning, rounds: 1 });

  const six = 'six';
  const evening = world.lastSlot(LOS_ANGELES, now - HOUR, 17, 17);
  announce(world, {
    key: six,
    by: marcus,
    at: planned,
    about: {
      ...doubles('Sunset six-pack', evening, pickleball, 2),
      duration: DAY + 4 * HOUR,
      notes: 'Six pairs, two evenings. The top two seeds skip the first round.',
    },
    format: { ...knockout, third_place_match: false },
  });
  enter(world, six, marcus, sidesOf(NAMES.slice(1, 7), crowd.slice(30, 42), 2), opened + 2 * HOUR);
  start(world, six, { by: marcus, from: evening, leave: 1, rounds: 1 });

  const social = 'social';
  const thisSunday = weekdayAt(world, LOS_ANGELES, 7, 10, 0);
  const sunday = thisSunday < now - 3 * HOUR ? thisSunday : weekdayAt(world, LOS_ANGELES, 7, 10, 1);
  announce(world, {
    key: social,
    by: marcus,
    at: planned,
    about: doubles('Sunday social', sunday, pickleball, 3),
    format: { draw_format: Draw.SingleRoundRobin, rules: RULES },
  });
  enter(world, social, marcus, sidesOf(NAMES.slice(3, 7), crowd.slice(10, 18), 2), opened);
  start(world, social, { by: marcus, from: sunday });
}
