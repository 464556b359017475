/*
 * Checks how raw summaries become sections, player lines and rankings, on a real sport with one
 * stat altered. The `input` helper turns short tables of stat id, name and value into the shape
 * that all three row builders take. Names serve as ids, so a name missing from the first argument
 * acts as somebody whom the team filter hides.
 */
import { type Sport, sportsById, SportStatType, SportStatUnit } from 'contract';
import i18n from '~/common/i18n';
import { categorySections, playerRows, rankingRows, valueText } from './statRows';

beforeAll(() => i18n.init('en'));

// Aces and winners are worth 2 (offense), errors -1. Here the winners stand in for a computed percentage.
const pickleball = sportsById.get(36)!;
const [aces, winners, errors] = pickleball.stats as [Sport['stats'][0], Sport['stats'][0], Sport['stats'][0]];
/**
 * Only type and unit change. The id and the weight of the winners stay, so the rankings below
 * count this share with weight 2.
 */
const share = { ...winners, type: SportStatType.Computed, unit: SportStatUnit.Pct };
const sport = { ...pickleball, stats: [aces, share, errors] };

/** Participants are identified by their names. */
function input(names: string[], values: Record<number, object>, isOneTeam = false) {
  // Object keys are strings, while stats are looked up by numeric id, hence the conversion.
  // Integer-like keys also come out in ascending order, whatever order a test writes them in, and
  // that sets the order of the texts in a line.
  const summary = Object.entries(values).map(([id, byName]) => ({
    sportStatId: Number(id),
    participants: Object.entries(byName).map(([referenceId, value]) => ({
      referenceId,
      value: Number(value),
    })),
  }));
  return {
    sport,
    summary,
    isOneTeam,
    participants: new Map(names.map((name) => [name, { id: name, name }])),
  };
}

describe('by category', () => {
  // 7 and 8 are the two sides of the limit: seven entries all fit, and the eighth makes room for
  // the link. One team is not cut at all.
  test.each([
    { count: 7, isOneTeam: false, cells: 7, numMore: 0 },
    { count: 8, isOneTeam: false, cells: 7, numMore: 1 },
    { count: 20, isOneTeam: false, cells: 7, numMore: 13 },
    { count: 20, isOneTeam: true, cells: 20, numMore: 0 },
  ])('$count scorers get $cells cells, the best first', ({ count, isOneTeam, cells, numMore }) => {
    // Scores rise with the index, so the best comes last in the input and the check of the first
    // cell fails without sorting.
    const scores = Object.fromEntries(Array.from({ length: count }, (_, index) => [`p${index}`, index + 1]));
    const [section] = categorySections(input(Object.keys(scores), { [aces.id]: scores }, isOneTeam));
    expect(section!.cells).toHaveLength(cells);
    expect(section!.cells[0]!.value).toBe(count);
    expect(section!.numMore).toBe(numMore);
  });

  test('only a computed stat leaves out its zeros', () => {
    // Ana's zero aces stay and her zero share goes, which gives 2 cells and 1.
    const values = { [aces.id]: { Ana: 0, Ben: 1 }, [share.id]: { Ana: 0, Ben: 0.5 } };
    expect(categorySections(input(['Ana', 'Ben'], values)).map(({ cells }) => cells.length)).toEqual([2, 1]);
  });

  test('a team keeps every section as long as it has a value in one', () => {
    const values = { [aces.id]: { Ana: 1 }, [errors.id]: { Ben: 2, Cy: 0 } };
    // Ben and Cy are not in the team, so the errors section is empty, yet it stays because Ana has
    // an ace.
    expect(categorySections(input(['Ana'], values, true)).map(({ cells }) => cells.length)).toEqual([1, 0]);
    // Cy's only value is 0, which does not count as a value, so no section is left.
    expect(categorySections(input(['Cy'], values, true))).toEqual([]);
  });

  test('percentages have at most one decimal, and zero has no text', () => {
    const texts = [0, 0.5, 0.333, 1].map((value) => valueText(share, value, String));
    expect(texts).toEqual(['', '50%', '33.3%', '100%']);
    expect(valueText(aces, 3, (count) => `x${count}`)).toBe('x3');
  });
});

test('players with a value sort by name, with Vietnamese letters counted as plain ones', () => {
  // Zero has no row: the aces are 0, and the other value belongs to an id that the sport does not
  // have. The share of 0.456 is rounded to 0.46 before it is written, hence 46%.
  const values = {
    [aces.id]: { Đức: 1, Ánh: 2, Chi: 3, Em: 4, Zero: 0 },
    [share.id]: { Ánh: 0.456 },
    999_999: { Zero: 5 },
  };
  const rows = playerRows(input(['Em', 'Đức', 'Zero', 'Chi', 'Ánh'], values));
  expect(rows.map(({ participant }) => participant.name)).toEqual(['Ánh', 'Chi', 'Đức', 'Em']);
  expect(rows.map(({ formattedStats }) => formattedStats)).toEqual([
    '2 aces · 46% winners',
    '3 aces',
    '1 ace',
    '4 aces',
  ]);
});

test('rankings weigh the stats, drop a total of zero, and keep negative totals and the order of ties', () => {
  // Ben comes before Ana in the aces but after her in the names, which shows that ties follow the
  // order of the participants and not that of the summary.
  const stats = input(['Low', 'Even', 'Ana', 'Ben', 'Top'], {
    [aces.id]: { Ben: 1, Ana: 1, Even: 1, Top: 3 },
    [share.id]: { Top: 0.456 },
    [errors.id]: { Even: 2, Low: 3 },
  });
  const ranking = (category: 'OFF' | 'DEF' | null) =>
    rankingRows(stats, category).map(({ participant, points }) => `${participant.name} ${points}`);
  // Top has 3 × 2 + 0.456 × 2 = 6.912, rounded to 7. Even has 1 × 2 - 2 = 0 and drops out, while
  // Low keeps 3 × -1 = -3.
  expect(ranking(null)).toEqual(['Top 7', 'Ana 2', 'Ben 2', 'Low -3']);
  // Without the errors Even is back with 2, ahead of Ana by input order, and Low has no value
  // left.
  expect(ranking('OFF')).toEqual(['Top 7', 'Even 2', 'Ana 2', 'Ben 2']);
  expect(ranking('DEF')).toEqual([]);
  const thirds = input(['Ana'], { [aces.id]: { Ana: 1 }, [share.id]: { Ana: 1 / 3 } });
  // Rankings show the fraction that is multiplied, cut to three decimals, and not 33.3%.
  expect(rankingRows(thirds, null)[0]!.formattedStats).toBe('1 ace · 0.333 winners');
});
