import {
  CalculatedRankingCriteria,
  CompetitionTeamContextType,
  MeetMatchGeneratorScheme,
} from '../../../contract/index.ts';
import { generate, generateLadder, totalRounds } from './generate.ts';
import type { PlayedMatch } from './ladder.ts';

const { PresetTeams, RotatingPartners, Singles } = MeetMatchGeneratorScheme;
const first = () => 0;
const numbers = (count: number, from = 0) => Array.from({ length: count }, (_, index) => index + from);
const pair = (a: number, b: number) => (a < b ? `${a}-${b}` : `${b}-${a}`);

function tally(pairs: Iterable<string>): Map<string, number> {
  const counts = new Map<string, number>();
  for (const key of pairs) counts.set(key, (counts.get(key) ?? 0) + 1);
  return counts;
}

describe.each([RotatingPartners, Singles])('%s', (scheme) => {
  test.each(numbers(29, 4))('%i players on 1 to 8 courts', (count) => {
    for (const courts of numbers(8, 1)) {
      const matches = generate(scheme, numbers(count, 100), numbers(courts, 3), first);
      const rounds = Map.groupBy(matches, ({ round }) => round);
      const played = new Map(numbers(count, 100).map((player) => [player, 0]));
      for (const round of numbers(rounds.size, 1)) {
        const games = rounds.get(round)!;
        const busy = games.flatMap(({ sides }) => sides.flat());
        expect(new Set(busy).size).toBe(busy.length);
        expect(games.map(({ court }) => court)).toEqual(numbers(games.length, 3));
        expect(games.length).toBeLessThanOrEqual(courts);
        for (const player of busy) played.set(player, played.get(player)! + 1);
        expect(Math.max(...played.values()) - Math.min(...played.values())).toBeLessThanOrEqual(3);
      }
      expect(totalRounds(scheme, count, courts)).toBe(rounds.size);
    }
  });
});

test('everybody partners everybody once and opposes everybody twice, or nearly so', () => {
  for (const count of numbers(29, 4)) {
    const games = generate(RotatingPartners, numbers(count), numbers(8), first).map(({ sides }) => sides);
    const partners = tally(games.flat().map(([a, b]) => pair(a!, b!)));
    const opponents = tally(games.flatMap(([one, two]) => one.flatMap((a) => two.map((b) => pair(a, b)))));
    const pairs = (count * (count - 1)) / 2;
    if (count % 4 < 2) {
      expect([...partners.values()]).toEqual(Array(pairs).fill(1));
      expect([...opponents.values()]).toEqual(Array(pairs).fill(2));
    } else {
      expect(games.length * 2 - partners.size).toBeLessThanOrEqual(13);
      expect(Math.max(...opponents.values())).toBeLessThanOrEqual(5);
    }
  }
});

test('five in singles on two courts: five rounds, one rests each time', () => {
  const matches = generate(Singles, numbers(5), [0, 1], first);
  expect(matches).toHaveLength(10);
  expect([...Map.groupBy(matches, ({ round }) => round).values()].map((games) => games.length)).toEqual([
    2, 2, 2, 2, 2,
  ]);
  expect(tally(matches.map(({ sides: [[a], [b]] }) => pair(a!, b!))).size).toBe(10);
});

test('nine in singles on two courts: nobody sits out three times in a row', () => {
  const matches = generate(Singles, numbers(9), [0, 1], first);
  const last = new Map(numbers(9).map((player) => [player, 0]));
  for (const { round, sides } of matches)
    for (const player of sides.flat()) {
      expect(round - last.get(player)!).toBeLessThanOrEqual(3);
      last.set(player, round);
    }
});

test('preset teams meet each other once', () => {
  const matches = generate(PresetTeams, ['red_team', 'blue_team', 'white_team'], [0], first);
  expect(matches.map(({ sides }) => sides.flat().toSorted().join())).toHaveLength(3);
});

describe('a ladder', () => {
  const side = (members: number[]) => ({
    id: '',
    context_type: CompetitionTeamContextType.MeetCustom,
    context_id: null,
    members: members.map((meet_participant_id) => ({ meet_participant_id })),
  });
  const match = (
    round: number,
    one: number[],
    two: number[],
    points1: number,
    points2: number,
  ): PlayedMatch => ({
    round,
    team_1: side(one),
    team_2: side(two),
    scores: [{ id: '', created_at: 0, team1_score: points1, team2_score: points2 }],
  });
  const wishes = { ranking: CalculatedRankingCriteria.Wins, prioritizeLeastMatches: false };
  const next = (who: number[], courts: number[], history: PlayedMatch[], more = wishes) =>
    generateLadder(who, courts, history, more).map(({ court, sides }) => [court, ...sides]);

  test('the strongest players meet on the first court, with different partners than last time', () => {
    const history = [match(1, [1, 2], [3, 4], 11, 3), match(1, [5, 6], [7, 8], 11, 9)];
    // Ranked 1, 2, 5, 6, then 7, 8, 3, 4.
    expect(next(numbers(8, 1), [0, 1], history)).toEqual([
      [0, [1, 6], [2, 5]],
      [1, [7, 4], [8, 3]],
    ]);
    // First and fourth were partners, so first goes with third.
    const again = [match(1, [1, 2], [3, 4], 11, 0), match(2, [1, 4], [2, 3], 7, 7)];
    expect(next([1, 2, 3, 4], [2], again)).toEqual([[2, [1, 3], [2, 4]]]);
  });

  test('with equal results, the winners of the last round move up', () => {
    const history = [
      match(1, [1, 2], [3, 4], 11, 0),
      match(1, [5, 6], [7, 8], 11, 0),
      match(2, [3, 4], [1, 2], 11, 9),
      match(2, [7, 8], [5, 6], 11, 9),
    ];
    const [first, second] = next(numbers(8, 1), [0, 1], history).map(([, ...sides]) => sides.flat().sort());
    expect([first, second]).toEqual([
      [3, 4, 7, 8],
      [1, 2, 5, 6],
    ]);
  });

  test('players with the fewest matches go first if requested, and always before they fall far behind', () => {
    const history = [1, 2, 3].map((round) => match(round, [1, 2], [3, 4], 11, 5));
    const least = { ...wishes, prioritizeLeastMatches: true };
    expect(next([1, 2, 3, 4, 5, 6], [0], history.slice(0, 1), least)[0]!.flat()).toEqual(
      expect.arrayContaining([5, 6]),
    );
    expect(next([1, 2, 3, 4, 5, 6], [0], history.slice(0, 1))[0]!.flat()).not.toContain(5);
    expect(next([1, 2, 3, 4, 5, 6], [0], history)[0]!.flat()).toEqual(expect.arrayContaining([5, 6]));
  });
});
