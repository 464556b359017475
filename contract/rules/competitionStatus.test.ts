import { CompetitionDrawFormatType as Format, CompetitionStatus } from '../competitions.ts';
import { mayChangeStatus, takesTeams } from './competitionStatus.ts';

const { Cancelled, Ended, Open, Started } = CompetitionStatus;
const DAY = 86400;

test.each([
  [Ended, Started, 6, true],
  [Ended, Started, 8, false],
  [Cancelled, Open, 0, false],
  [Started, Open, 0, false],
])('from status %i to %i, %i days after the end: %s', (status, next, days, expected) => {
  expect(mayChangeStatus({ status, ends: 0 }, next, days * DAY)).toBe(expected);
});

test.each([
  [Open, true, true],
  [Started, true, false],
  [Cancelled, false, false],
])('in status %i, a league takes new teams: %s, and a knockout: %s', (status, ...expected) => {
  const formats = [Format.SingleRoundRobin, Format.SingleElimination];
  expect(formats.map((draw_format) => takesTeams({ status, draw_format }))).toEqual(expected);
});
