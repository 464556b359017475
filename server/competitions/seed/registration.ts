import {
  CompetitionDrawFormatType as Draw,
  CompetitionFeeType,
  CompetitionMediaType,
  CompetitionParticipantRole,
  CompetitionPrivacy,
  CompetitionStatus,
} from '../../../contract/index.ts';
import { crowdOf, DAY, HOUR, LOS_ANGELES, Sports } from '../../meets/seed/gathering.ts';
import type { Person, World } from '../../world/World.ts';
import {
  addPicture,
  announce,
  contestOf,
  enter,
  entryOf,
  inPools,
  schedulePools,
  sidesOf,
} from './contest.ts';
import { COURTS, doubles, knockout, NAMES, pools } from './pairs.ts';

const { pickleball, tennis } = Sports;

/** Marcus's draft competitions. */
export function drafts(world: World): void {
  const marcus = world.person('marcus');
  const later = (days: number) => world.on(LOS_ANGELES, days, 9);
  announce(world, {
    key: 'an idea',
    by: marcus,
    at: world.now - 2 * DAY,
    about: { ...doubles('New neighbors cup', later(45)), location: null },
    isDraft: true,
  });
  announce(world, {
    key: 'almost ready',
    by: marcus,
    at: world.now - 6 * DAY,
    about: { ...doubles('Spring doubles open', later(60)), notes: 'Lemonade is on the house.' },
    format: pools,
    courts: COURTS,
    isDraft: true,
  });
}

/** Competitions in their registration phase. */
export function openForEntries(world: World): void {
  const [marcus, ida, omar] = ['marcus', 'ida', 'omar'].map((key) => world.person(key)) as [
    Person,
    Person,
    Person,
  ];
  const { now } = world;
  const crowd = crowdOf(world, LOS_ANGELES, pickleball, now - 20 * DAY);
  const on = (days: number) => world.on(LOS_ANGELES, days, 9);

  const harbor = 'harbor';
  const fees = { fee_amount: 40, fee_early_bird_amount: 30, fee_free_agent_amount: 20 };
  announce(world, {
    key: harbor,
    by: marcus,
    at: now - 12 * DAY,
    about: {
      ...doubles('Harbor doubles cup', on(9)),
      ...fees,
      fee_type: CompetitionFeeType.PerParticipant,
      registration_start: on(-13),
      registration_early_bird_deadline: on(-3),
      notes: 'Two pools in the morning, playoffs after lunch. Bring a hat and somebody who cheers.',
    },
    format: pools,
    courts: COURTS,
  });
  world.at(now - 12 * DAY + HOUR, () => addPicture(world, harbor, marcus, CompetitionMediaType.PrimaryCover));
  world.at(now - 11 * DAY, () => addPicture(world, harbor, marcus, CompetitionMediaType.Cover, 2));
  const sides = sidesOf(NAMES, [ida, ...crowd], 2);
  enter(world, harbor, marcus, inPools(sides.slice(0, 6), 'AB'), now - 11 * DAY);
  // The seventh team has no pool yet, and the eighth is pending approval.
  enter(world, harbor, marcus, [sides[6]!, { ...sides[7]!, isPending: true }], now - 4 * DAY);
  const freeAgents = [omar, ...crowd.slice(15, 18)];
  for (const [turn, person] of freeAgents.entries())
    world.at(now - 3 * DAY + turn * HOUR, () =>
      world.as(person).post(`/competitions/${contestOf(world, harbor).id}/participants`, {
        role: CompetitionParticipantRole.FreeAgent,
        notes: turn ? null : 'Left side, please',
      }),
    );
  world.at(now - 2 * DAY, async () => {
    const path = `/competitions/${contestOf(world, harbor).id}`;
    await schedulePools(world, harbor, marcus);
    const marked = entryOf(world, harbor, freeAgents[3]!);
    await world.as(marcus).put(`${path}/participants/${marked}`, { is_eligible: false });
    const watching = { role: CompetitionParticipantRole.Spectator };
    for (const person of crowd.slice(18, 20)) await world.as(person).post(`${path}/participants`, watching);
  });

  announce(world, {
    key: 'sunset',
    by: ida,
    at: now - DAY,
    about: {
      ...doubles('Sunset doubles classic', on(24)),
      registration_start: on(5),
      notes: 'Sixteen pairs, first come, first served. Find your partner now.',
    },
    format: knockout,
    courts: COURTS,
  });

  const mystery = 'mystery';
  announce(world, {
    key: mystery,
    by: marcus,
    at: now - 8 * DAY,
    about: doubles('Mystery partner night', on(16), pickleball, 1),
    format: knockout,
    courts: COURTS.slice(0, 2),
  });
  enter(world, mystery, marcus, sidesOf(NAMES.slice(0, 5), [omar, ...crowd.slice(20)], 2), now - 7 * DAY);
  world.at(now - 6 * DAY, () =>
    world.as(marcus).put(`/competitions/${contestOf(world, mystery).id}/hide-roster`, { hide_roster: true }),
  );

  const company = 'company';
  announce(world, {
    key: company,
    by: marcus,
    at: now - 5 * DAY,
    about: { ...doubles('Company picnic cup', on(23)), privacy: CompetitionPrivacy.Private },
    format: pools,
  });
  world.at(now - 5 * DAY + HOUR, async () => {
    const path = `/competitions/${contestOf(world, company).id}/participants`;
    for (const guest of [ida, omar, ...crowd.slice(0, 6)])
      await world.as(marcus).post(path, { reference_id: guest.id });
  });

  announce(world, {
    key: 'bare',
    by: omar,
    at: now - 3 * DAY,
    about: { ...doubles('Pop-up round robin', on(12)), location: null },
    format: { draw_format: Draw.SingleRoundRobin },
  });

  const rooftop = 'rooftop';
  announce(world, {
    key: rooftop,
    by: marcus,
    at: now - 15 * DAY,
    about: doubles('Rooftop classic', on(4), tennis),
    format: knockout,
  });
  enter(world, rooftop, marcus, sidesOf(NAMES.slice(2, 5), crowd.slice(8), 2), now - 14 * DAY);
  world.at(now - 30 * HOUR, () =>
    world.as(marcus).put(`/competitions/${contestOf(world, rooftop).id}/status`, {
      status: CompetitionStatus.Cancelled,
      message: 'The roof is being mended. We will be back in spring.',
    }),
  );
}
