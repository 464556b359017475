/*
 * Checks the rules of the scoring code that run without rendering: how typed points are read, how
 * derived stats are recomputed, and how meet teams become sides. The fixtures hold just the fields
 * that the tested functions read, hence the casts.
 */
import { CompetitionTeamContextType, type Sport, SportStatType, SportStatUnit } from 'contract';
import { formatStat } from '~/components/sports/statTexts';
import type { CompetitionStatsSummary } from '~/stores/competitions';
import type { Meet, MeetMatch } from '~/stores/meets';
import { meetSides } from './players/sides';
import { parsePoints } from './points';
import { indexStats } from './stats/statValues';

test.each([
  ['7', 7],
  ['7.5', 7],
  ['7,5', 7],
  ['-2', 0],
  ['abc', 0],
  ['', 0],
  ['Infinity', 0],
])('a typed "%s" scores %d', (typed, points) => expect(parsePoints(typed)).toBe(points));

// Stats 1 and 2 both count 2, so the share is 2 / (2 + 2) = 0.5, and the 0.1 in the summary must
// be overwritten.
test('a computed stat follows the counts, not the value that the server sent before the last tap', () => {
  const formula = { add: [1], subtract: [], of: [1, 2] };
  const share = { id: 3, type: SportStatType.Computed, unit: SportStatUnit.Pct, formula };
  const sport = { stats: [{ id: 1 }, { id: 2 }, share] } as unknown as Sport;
  const summary = [2, 2, 0.1].map((value, index) => ({
    sportStatId: index + 1,
    participants: [{ referenceId: 7, value }],
  }));
  const value = indexStats(sport, summary as unknown as CompetitionStatsSummary[])
    .get(7)!
    .get(3)!;
  const stat = sport.stats[2]!;
  expect([formatStat(stat, value), formatStat(stat, value, true), formatStat(stat, 2 / 3)]).toEqual([
    '50%',
    '50.0%',
    '66.7%',
  ]);
});

// The custom team's `contextId` and the second participant's `teamId` are both null, so comparing
// them directly would wrongly put that participant on side 2.
test('a hand-picked side does not take in the players without a team, and a swap keeps the side numbers', () => {
  const meet = {
    participants: [
      { id: 1, teamId: 'red_team' },
      { id: 2, teamId: null },
    ],
  } as unknown as Meet;
  const match = {
    team1: { contextType: CompetitionTeamContextType.MeetTeam, contextId: 'red_team' },
    team2: { contextType: CompetitionTeamContextType.MeetCustom, contextId: null },
  } as MeetMatch;
  // The third argument swaps the sides, so side 2 comes first.
  const sides = meetSides(meet, match, true, () => true);
  expect(sides.map(({ number, players }) => [number, players.map(({ id }) => id)])).toEqual([
    [2, []],
    [1, [1]],
  ]);
});
