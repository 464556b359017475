import { readFileSync } from 'node:fs';
import { join } from 'node:path';

import {
  MeetMatchGeneratorScheme,
  MeetParticipantRequirementStatus,
  MeetSportLevelBasis,
  MeetSportLevelGateType,
} from '../index.ts';
import { computeStat } from '../rules/computedStats.ts';
import { getParticipantLevelRequirementStatus, getSelfRatingValue } from '../rules/joinGates.ts';
import { RACQUET_SPORTS } from '../sports.ts';
import { CommunitiesCatalogue } from './communities.ts';
import { SportsCatalogue } from './sports.ts';

const { sports } = SportsCatalogue;
const { communities } = CommunitiesCatalogue;

const repeated = (ids: (number | string)[]) => ids.filter((id, i) => ids.indexOf(id) !== i);

test('ids are unique across all sports', () => {
  expect(repeated(sports.map((sport) => sport.id))).toEqual([]);
  expect(repeated(sports.map((sport) => sport.key))).toEqual([]);
  for (const part of ['levels', 'positions', 'kudo_dimensions', 'stats', 'formats'] as const) {
    expect(repeated(sports.flatMap((sport) => sport[part].map(({ id }) => id)))).toEqual([]);
  }
});

test('hard-coded sport ids and keys are stable', () => {
  const idOf = (key: string) => sports.find((sport) => sport.key === key)?.id;
  expect([idOf('pickleball'), idOf('american_football')]).toEqual([36, 26]);
  expect(RACQUET_SPORTS.filter((key) => !idOf(key))).toEqual([]);
});

test('what users, kudos, statistics and meets refer to keeps its id', () => {
  const volleyball = sports.find(({ key }) => key === 'volleyball')!;
  const keyOf = (part: 'levels' | 'positions' | 'kudo_dimensions' | 'stats' | 'formats', wanted: number) =>
    volleyball[part].find(({ id }) => id === wanted)?.key;
  expect([
    keyOf('levels', 6104),
    keyOf('positions', 6205),
    keyOf('kudo_dimensions', 6302),
    keyOf('kudo_dimensions', 6356),
    keyOf('stats', 6404),
    keyOf('formats', 6503),
  ]).toEqual(['upper_intermediate', 'libero', 'passing', 'hosting', 'digs', 'beach_doubles']);
});

test('every sport, level, position, stat and format has a name in both languages', () => {
  const path = join(__dirname, '../texts/sports.json');
  const texts = JSON.parse(readFileSync(path, 'utf8')) as Record<string, Record<'en' | 'vi', string>>;
  const keys = sports.flatMap((sport) => [
    sport.key,
    `${sport.key}.sublocation`,
    ...(['levels', 'positions', 'kudo_dimensions', 'stats', 'formats'] as const).flatMap((part) =>
      sport[part].map(({ key }) => `${sport.key}.${part}.${key}`),
    ),
  ]);
  // The sport's own text, or the one that sports share.
  const textOf = (key: string) => texts[key] ?? texts[key.slice(key.indexOf('.') + 1)];
  expect(keys.filter((key) => !textOf(key)?.en || !textOf(key)?.vi)).toEqual([]);
});

test('a match that is counted in goals, runs or the like has one score, and others have sets or games', () => {
  const counted = /^(goals|points|runs|tries|touchdowns)$/;
  const found = sports.filter(({ stats, sets_term }) => {
    const isCounted = stats.some(({ key }) => counted.test(key));
    const hasServes = stats.some(({ key }) => key === 'aces');
    return (isCounted && sets_term !== 'SCORE') || (hasServes && sets_term === 'SCORE');
  });
  expect(found.map(({ key }) => key)).toEqual([]);
});

test('a new meet lasts some half hours, as a meet shows no others', () => {
  const durations = sports.flatMap(({ formats }) => formats.map(({ default_duration }) => default_duration));
  expect(durations.filter((duration) => duration % 1800)).toEqual([]);
});

test('every format of a sport with matches can generate some, and only pairs and singles rotate partners', () => {
  const { RotatingPartners } = MeetMatchGeneratorScheme;
  const formats = sports
    .filter((sport) => sport.meet_match_formats.length)
    .flatMap((sport) => sport.formats.map((format) => ({ ...format, name: `${sport.key}: ${format.key}` })));
  expect(formats.filter((format) => !format.meet_match_formats.length)).toEqual([]);
  const rotating = formats.filter((format) => format.meet_match_formats.includes(RotatingPartners));
  expect(rotating.map(({ name }) => name.replace(/^\w+: /, ''))).toEqual(
    expect.arrayContaining(['doubles', 'singles', 'beach_doubles']),
  );
  expect(rotating.filter(({ name }) => /sixes|quads|_on_|_a_side/.test(name))).toEqual([]);
});

test('computed stats refer only to recorded stats', () => {
  const stats = sports.find((sport) => sport.key === 'volleyball')!.stats;
  const idOf = (key: string) => stats.find((stat) => stat.key === key)!.id;
  const hitting = stats.find((stat) => stat.key === 'hitting_pct')!;
  const after = (kills: number, errors: number) =>
    computeStat(
      hitting,
      new Map([
        [idOf('kills'), kills],
        [idOf('errors'), errors],
      ]),
    );
  expect([after(6, 2), after(1, 3), after(0, 0)]).toEqual([0.5, 0, 0]);
});

test('communities have unique ids and names, and valid time zones and currencies', () => {
  expect(repeated(communities.map((community) => community.id))).toEqual([]);
  const names = communities.map((community) => community.name);
  expect(repeated([...names, ...new Set(communities.map((community) => community.region))])).toEqual([]);
  const currencies = Intl.supportedValuesOf('currency');
  expect(communities.filter(({ currency }) => !currencies.includes(currency))).toEqual([]);
  const useZone = () =>
    communities.map((each) => Intl.DateTimeFormat(each.locale, { timeZone: each.timezone }));
  expect(useZone).not.toThrow();
});

test('a strict pickleball meet for 3.0 to 4.0 admits the levels that are named 3.0, 3.5 and 4.0', () => {
  const pickleball = sports.find(({ key }) => key === 'pickleball')!;
  const gate = {
    minSportLevelValue: 3,
    maxSportLevelValue: 4,
    sportLevelBasis: MeetSportLevelBasis.SelfRating,
    sportLevelGateType: MeetSportLevelGateType.Strict,
    autoApproval: true,
  };
  const admitted = pickleball.levels.filter(({ id }) => {
    const ratings = {
      selfRatingValue: getSelfRatingValue(pickleball, [id]),
      duprSingles: null,
      duprDoubles: null,
    };
    return getParticipantLevelRequirementStatus(gate, ratings) === MeetParticipantRequirementStatus.Approved;
  });
  expect(admitted.map(({ key }) => key)).toEqual(['intermediate', 'upper_intermediate', 'advanced']);
});
