import { PairingType } from '../../contract/index.ts';
import { closeDatabase, openDatabase, sql, transaction } from '../core/data/db.ts';
import { Input } from '../core/http/input.ts';
import { Random } from '../world/random.ts';
import { entriesOfMatch, type Result } from './entries.ts';
import { winnerOf } from './facts.ts';
import { linesOf, postEntries, reverseEntries, teamOf } from './ledger.ts';
import { pairings } from './pairing.ts';

beforeEach(() => openDatabase(':memory:'));
afterAll(closeDatabase);

const stamp = { sport_id: 36, community_id: 1, time: 5, start: 5, counted_at: 6 };
const side = (...users: number[]) => ({ users, team: teamOf(users) });

test('a doubles match counts for its players, their pairings and the two teams', () => {
  const result: Result = {
    match_id: 'm',
    activity: 'meet.1',
    winner: 2,
    sides: [side(1, 2), side(4, 3)],
  };
  postEntries(entriesOfMatch(result), stamp);
  expect(linesOf('mate', 3)).toMatchObject([{ about: 4, matches: 1, wins: 1 }]);
  expect(linesOf('opponent', 1).map(({ about, wins }) => [about, wins])).toEqual([
    [3, 0],
    [4, 0],
  ]);
  const [losers, winners] = [teamOf([2, 1]), teamOf([3, 4])];
  expect(linesOf('team', winners)).toMatchObject([{ points: 3, wins: 1 }]);
  expect(linesOf('rival', losers)).toMatchObject([{ about: winners, points: 1, wins: 0 }]);
});

test('a match is won by sets, not by points', () => {
  const close = { team1_score: 11, team2_score: 9 };
  const unfinished = { team1_score: null, team2_score: 5 };
  expect(winnerOf([close, { team1_score: 0, team2_score: 11 }, close, unfinished])).toBe(1);
});

test('opponents are grouped by how often the player beats them', () => {
  const [player, beaten, equal, stronger, level] = [1, 2, 3, 4, 5];
  for (const [opponent, losses, draws] of [
    [beaten, 0, 0],
    [equal, 2, 0],
    [stronger, 4, 0],
    [level, 0, 4],
  ] as const)
    for (let match = 0; match < 4; match++) {
      const result = { match_id: `${opponent} ${match}`, activity: 'meet.1' };
      const winner = match < draws ? 0 : match < losses ? 2 : 1;
      postEntries(entriesOfMatch({ ...result, winner, sides: [side(player), side(opponent)] }), stamp);
    }
  const found = (type: PairingType) =>
    pairings({ id: () => player, viewer: { id: player }, input: new Input({ type }) } as never).map(
      ({ user_id }) => user_id,
    );
  const { Challengers, Easy, Rivals } = PairingType;
  expect([Easy, Rivals, Challengers].map(found)).toEqual([[beaten], [equal, level], [stronger]]);
});

test('reverting thousands of matches leaves the ledger empty', () => {
  const random = new Random('ledger');
  transaction(() => {
    const all = Array.from({ length: 3000 }, (_, n) => {
      const people = random.some([1, 2, 3, 4, 5, 6, 7, 8], random.between(2, 6));
      const half = random.between(1, people.length - 1);
      const result: Result = {
        match_id: `${n}`,
        activity: `meet.${random.below(40)}`,
        winner: random.pick([0, 1, 2] as const),
        sides: [side(...people.slice(0, half)), side(...people.slice(half))],
      };
      return { lines: entriesOfMatch(result), stamp: { ...stamp, sport_id: random.below(3), time: n } };
    });
    for (const { lines, stamp: at } of all) postEntries(lines, at);
    expect(linesOf('match', 1).length).toBeGreaterThan(500);
    for (const { lines, stamp: at } of random.some(all, all.length)) reverseEntries(lines, at);
  });
  expect(sql('SELECT * FROM ledger').all()).toEqual([]);
});
