import { seeded } from '../../../../../test/fuzz';
import { type BalanceOptions, type DealtTeam, generate, type PlayerInput, totalSkill } from './TeamGenerator';

const OFF: BalanceOptions = {
  teamIds: ['red_team', 'blue_team'],
  balanceGender: false,
  balanceSkill: false,
  balancePositions: false,
};
const SKILLS = ['newbie', 'beginner', 'intermediate', 'upper_intermediate', 'advanced', 'expert'];

type Traits = Partial<PlayerInput>;
const times = (count: number, traits: Traits = {}): Traits[] => Array.from({ length: count }, () => traits);
const playersOf = (all: Traits[]): PlayerInput[] =>
  all.map((traits, id) => ({ id, teamId: null, gender: null, skill: null, position: null, ...traits }));
const sizes = (teams: DealtTeam[]) => teams.map(({ players }) => players.length);

test.each<[string, Traits[], Partial<BalanceOptions>, number[]]>([
  ['no players', [], {}, [0, 0]],
  ['an odd number', times(7), {}, [4, 3]],
  ['forced players count toward the size', [...times(3, { teamId: 'red_team' }), ...times(2)], {}, [3, 2]],
  [
    'one position does not lift the size limit',
    [{ skill: 'expert', position: 1 }, ...times(6, { skill: 'newbie', position: 1 })],
    { balanceSkill: true, balancePositions: true },
    [3, 4],
  ],
  [
    'one position without genders',
    times(10, { position: 1 }),
    { balanceGender: true, balancePositions: true },
    [5, 5],
  ],
  [
    'a missing position is filled despite the size',
    [
      ...times(3, { teamId: 'red_team', skill: 'newbie' }),
      { teamId: 'blue_team', skill: 'expert' },
      { position: 1 },
    ],
    { balanceSkill: true, balancePositions: true },
    [4, 1],
  ],
  [
    "a forced player's position counts as filled",
    [{ teamId: 'red_team', position: 1 }, ...times(2, { teamId: 'blue_team' }), { position: 1 }],
    { balancePositions: true },
    [1, 3],
  ],
])('team sizes: %s', (_, players, options, expected) => {
  expect(sizes(generate(playersOf(players), { ...OFF, ...options }, () => 0))).toEqual(expected);
});

test('genders are spread over the teams, and a missing one counts as the majority', () => {
  const deal = (genders: (string | null)[]) =>
    generate(playersOf(genders.map((gender) => ({ gender }))), { ...OFF, balanceGender: true }, seeded(1));
  const genders = deal(['F', 'F', 'F', 'M', 'M']).map(({ players }) =>
    players.map(({ gender }) => gender).join(''),
  );
  expect(genders).toEqual(['FMF', 'FM']);
  const unknownValue = (all: string[]) =>
    deal([...all, null])
      .flatMap(({ players }) => players)
      .find(({ gender }) => !gender)?.genderValue;
  expect([['M', 'M', 'F'], ['M', 'F'], ['N']].map(unknownValue)).toEqual([-1, 1, 0]);
});

test('over many draws everybody plays once, sizes are even, and balancing narrows the skill gap', () => {
  const random = seeded(7);
  const spread = (values: number[]) => Math.max(...values) - Math.min(...values);
  const gaps = { balanced: 0, unbalanced: 0 };
  for (let draw = 0; draw < 400; draw++) {
    const players = playersOf(
      times(6 + (draw % 19)).map(() => ({
        skill: SKILLS[Math.floor(random() * 6)],
        gender: random() < 0.4 ? 'F' : 'M',
      })),
    );
    const teamIds = (['red_team', 'blue_team', 'green_team'] as const).slice(0, 2 + (draw % 2));
    const teams = generate(
      players,
      { ...OFF, teamIds, balanceSkill: true, balanceGender: draw % 3 === 0 },
      random,
    );
    const ids = teams.flatMap((team) => team.players.map(({ id }) => id));
    expect(ids.toSorted((a, b) => a - b)).toEqual(players.map(({ id }) => id));
    expect(spread(sizes(teams))).toBeLessThanOrEqual(1);
    gaps.balanced += spread(teams.map(totalSkill));
    gaps.unbalanced += spread(generate(players, { ...OFF, teamIds }, random).map(totalSkill));
  }
  expect(gaps.balanced).toBeLessThan(gaps.unbalanced * 0.8);
});
