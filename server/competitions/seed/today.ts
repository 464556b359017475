import {
  CompetitionDrawFormatType as Draw,
  CompetitionMatchParticipantStatus,
  CompetitionMediaType,
  CompetitionStage,
} from '../../../contract/index.ts';
import { crowdOf, DAY, HOUR, LOS_ANGELES, Sports } from '../../meets/seed/gathering.ts';
import type { Person, World } from '../../world/World.ts';
import { matchesOf } from '../stored.ts';
import { addPicture, announce, contestOf, enter, inPools, sidesOf, teamOf } from './contest.ts';
import { COURTS, doubles, knockout, NAMES, pools, RULES } from './pairs.ts';
import { start } from './playing.ts';

const { pickleball, tennis } = Sports;

/** Today: pools with one match to go, a bracket of eight after its first round, one of six, and a league that is over. */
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
  const begins = now - 5 * HOUR;
  announce(world, {
    key: today,
    by: marcus,
    at: planned,
    about: doubles('Golden State doubles', begins),
    format: pools,
    courts: COURTS,
  });
  world.at(opened, () => addPicture(world, today, marcus, CompetitionMediaType.PrimaryCover));
  enter(world, today, marcus, inPools(sidesOf(NAMES, [ida, ...crowd], 2), 'AB'), opened);
  start(world, today, { by: marcus, from: begins, leave: 1 });
  world.at(begins + 60, async () => {
    const { id } = contestOf(world, today);
    const drawn = matchesOf(id).filter(({ stage }) => stage === CompetitionStage.Regular);
    for (const [place, match] of drawn.entries()) {
      const plan = {
        start_datetime: begins + Math.floor(place / 4) * (HOUR / 2),
        sublocation_idx: place % 4,
      };
      await world.as(marcus).put(`/competitions/${id}/matches/${match.id}`, plan);
    }
  });
  world.at(now - 2 * HOUR, async () => {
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
  announce(world, {
    key: eight,
    by: marcus,
    at: planned,
    about: doubles('Canyon knockout', now - 3 * HOUR, tennis),
    format: { ...knockout, set_configurations: [{ label: 'Set 1' }, { label: 'Set 2' }, { label: 'Set 3' }] },
    courts: COURTS,
  });
  enter(world, eight, marcus, sidesOf(NAMES, [omar, ...crowd.slice(15, 30)], 2), opened + HOUR);
  start(world, eight, { by: marcus, from: now - 3 * HOUR, rounds: 1 });

  const six = 'six';
  announce(world, {
    key: six,
    by: marcus,
    at: planned,
    about: doubles('Sunset six-pack', now - HOUR, pickleball, 2),
    format: { ...knockout, third_place_match: false },
  });
  enter(world, six, marcus, sidesOf(NAMES.slice(1, 7), crowd.slice(30, 42), 2), opened + 2 * HOUR);
  start(world, six, { by: marcus, from: now - HOUR, leave: 1, rounds: 1 });

  const social = 'social';
  announce(world, {
    key: social,
    by: marcus,
    at: planned,
    about: doubles('Sunday social', now - 12 * HOUR, pickleball, 3),
    format: { draw_format: Draw.SingleRoundRobin, rules: RULES },
  });
  enter(world, social, marcus, sidesOf(NAMES.slice(3, 7), crowd.slice(10, 18), 2), opened);
  start(world, social, { by: marcus, from: now - 12 * HOUR });
}
