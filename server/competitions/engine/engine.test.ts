import {
  CompetitionDrawFormatType as Type,
  isGenerated,
  isInBracket,
  lockingMatches,
} from '../../../contract/index.ts';
import { Random } from '../../world/random.ts';
import { results } from './results.ts';
import { circle } from './roundRobin.ts';
import { hasOverturned, isSettled } from './rules.ts';
import { Play, set } from './testing.ts';
import { byId } from './types.ts';

describe('round robin', () => {
  test.each(Array.from({ length: 31 }, (_, n) => n + 3))('%i teams', (count) => {
    const teams = Array.from({ length: count }, (_, n) => String(n));
    const rounds = circle(teams);
    expect(rounds).toHaveLength(count - 1 + (count % 2));
    for (const round of rounds) expect(new Set(round.flat()).size).toBe(round.length * 2);
    const pairs = rounds.flat().map((pair) => pair.toSorted().join());
    expect(new Set(pairs).size).toBe((count * (count - 1)) / 2);
    expect(pairs).toHaveLength((count * (count - 1)) / 2);
  });
});

const FORMATS: [name: string, format: object][] = [
  ['elimination', { draw_format: Type.SingleElimination }],
  ['elimination with a third place', { draw_format: Type.SingleElimination, third_place_match: true }],
  ['double elimination', { draw_format: Type.DoubleElimination }],
  [
    'pool play',
    {
      draw_format: Type.SinglePoolPlay,
      num_groups: 3,
      num_continue: 2,
      consolation_bracket: true,
      third_place_match: true,
    },
  ],
];

describe.each(FORMATS)('%s, played to the end', (_, format) => {
  test.each([2, 3, 4, 5, 6, 7, 8, 9, 12, 16, 17, 33])('%i teams', (count) => {
    const random = new Random(`${count}`);
    const play = new Play(count, format);
    const first = play.now;
    const played: string[] = [];
    for (let step = 1; play.open.length; step++) {
      const before = play.now;
      const id = play.playOne(random);
      if (step % 10 === 0) {
        const scores = play.now.matches.find((match) => match.id === id)!.scores;
        play.takeBack(id);
        const expected = before.matches.map((match) => (match.id === id ? { ...match, scores } : match));
        expect(play.now).toEqual({ ...before, matches: expected });
      } else played.push(id);
    }

    const { matches, teams } = play.now;
    expect(matches.every((match) => isSettled(match, byId(teams)))).toBe(true);
    expect(matches.every(({ team1_id, team2_id }) => team1_id !== team2_id || team1_id == null)).toBe(true);
    const brackets = new Set(
      matches.filter((match) => isInBracket(match, play.now.format)).map((m) => m.stage),
    );
    for (const stage of brackets) {
      const rounds = Map.groupBy(
        matches.filter((match) => match.stage === stage && isGenerated(match)),
        ({ round }) => round,
      );
      for (const round of rounds.values()) {
        const present = round.flatMap(({ team1_id, team2_id }) => [team1_id, team2_id]).filter(Boolean);
        expect(new Set(present).size).toBe(present.length);
      }
    }
    const [result] = results(play.now, true).toReversed();
    expect(result!.first_team_id).toBeTruthy();
    expect(result!.first_team_id).not.toBe(result!.second_team_id);

    for (const id of played.toReversed()) {
      play.takeBack(id);
      play.change(id, { scores: [set(null, null)] });
    }
    expect(play.now).toEqual(first);
  });
});

test.each(FORMATS.slice(0, 3))('%s: a result is locked once it has decided who plays later', (_, format) => {
  for (const count of [4, 6, 8, 13, 16]) {
    const play = new Play(count, format);
    const random = new Random(`${count}`);
    const played: string[] = [];
    while (play.open.length) {
      played.push(play.playOne(random));
      const { now } = play;
      const isOverturned = (id: string) => {
        play.takeBack(id);
        const { matches } = play.now;
        play.now = now;
        return hasOverturned(now.matches, matches);
      };
      const isLocked = (id: string) =>
        lockingMatches(
          now.matches.find((match) => match.id === id)!,
          now.matches,
          now.format,
        ).length > 0;
      expect(played.filter(isLocked)).toEqual(played.filter(isOverturned));
    }
  }
});
