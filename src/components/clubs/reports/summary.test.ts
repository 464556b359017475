/*
 * Checks how raw statistics become number cards, tiles for active members and an order of leaders.
 * The cases sit on the boundaries: rounding against exact rates, zero against missing values, and
 * ties.
 */
import { GroupStatisticsDimensions as Dimensions } from 'contract';
import { leaders, mostActive, numberCards } from './summary';

const [GREEN, YELLOW, RED] = ['#D4FDE5', '#FFF7E2', '#FFE9E2'];

const numbers = (rate: number, activities: number, active: number) => [
  { dimension: Dimensions.FillRate, referenceId: null, value: rate },
  { dimension: Dimensions.ActivitiesCount, referenceId: null, value: activities },
  { dimension: Dimensions.ActiveMembersCount, referenceId: null, value: active },
];
/**
 * User ids follow the given order from 1, and the values are not sorted.
 */
const ranked = (values: number[]) => values.map((value, index) => ({ user_id: index + 1, value }));

// 0.796 rounds to 80% but is below 0.8, so it stays yellow; 0.499 reads 50% and is red.
test.each([
  [0.8, '80%', GREEN],
  [0.796, '80%', YELLOW],
  [0.5, '50%', YELLOW],
  [0.499, '50%', RED],
])('a fill rate of %s reads %s and is colored by its exact value', (rate, text, color) => {
  expect(numberCards(numbers(rate, 1, 1), 1)[0]).toEqual({ kind: 'fillRate', text, color });
});

// The 30 is the member count passed to every case. It appears only if some other number isn't
// zero.
test.each([
  ['no activity shows no card, not even the members', numbers(0, 0, 0), []],
  ['an empty summary shows no card', [], []],
  ['zero activities show beside a fill rate', numbers(0.5, 0, 0), ['50%', '0', '30']],
  ['a fill rate of zero is left out', numbers(0, 2, 3), ['2', '3', '30']],
])('%s', (_title, summary, texts) => {
  expect(numberCards(summary, 30).map(({ text }) => text)).toEqual(texts);
});

// There are four slots, so five members leave three tiles and one slot for the rest.
test.each([
  [3, 3, false],
  [4, 4, false],
  [5, 3, true],
])('of %i active members %i get a tile', (count, tiles, hasMore) => {
  const value = ranked(Array.from({ length: count }, () => 1));
  const shown = mostActive([{ dimension: Dimensions.MostActiveRankings, referenceId: null, value }]);
  expect([shown.entries.length, shown.hasMore]).toEqual([tiles, hasMore]);
});

test('leaders are ordered by their value, ties as sent, and empty rankings last', () => {
  const summary = [[], [3, 1], [9], [], [9, 8], [0]].map((values, referenceId) => ({
    dimension: Dimensions.KudoRankings,
    referenceId,
    value: ranked(values),
  }));
  // The first values are 9 for rankings 2 and 4, 3 for 1 and 0 for 5. A leader with zero still
  // precedes the empty rankings 0 and 3.
  expect(leaders(summary, Dimensions.KudoRankings).map(({ referenceId }) => referenceId)).toEqual([
    2, 4, 1, 5, 0, 3,
  ]);
  expect(leaders(summary, Dimensions.StatRankings)).toEqual([]);
});
