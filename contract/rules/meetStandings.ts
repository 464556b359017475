import { CompetitionTeamContextType } from '../competitions.ts';
import { CalculatedRankingCriteria } from '../meets.ts';
import type { MeetParticipantTeam } from '../meets.ts';
import type { MeetMatchRecord, MeetMatchScoreRecord } from '../wire/meets.ts';
import type { Id } from '../wire/units.ts';

type Match = Pick<MeetMatchRecord, 'team_1' | 'team_2' | 'scores'>;
type Side = MeetMatchRecord['team_1'];
type SetPoints = Pick<MeetMatchScoreRecord, 'team1_score' | 'team2_score'>;

/** A preset team of a meet, or one player. */
export interface MeetStanding {
  type: 'team' | 'player';
  id: MeetParticipantTeam | Id;
  wins: number;
  draws: number;
  /** Matches that count: won, lost or tied. */
  matches: number;
  points: number;
  /** The points of the higher-scoring side in the same matches. */
  pointsPossible: number;
  scoreDiff: number;
  /** Percentages with one decimal. */
  winPct: number;
  pointsPct: number;
  /** Starts at 1. Tied rows share a ranking, and the next ranking is not skipped. */
  ranking: number;
}

/** Sort keys, descending. Tied matches affect the row order but never the ranking. */
const SORT: Record<CalculatedRankingCriteria, (row: MeetStanding) => [number, number]> = {
  [CalculatedRankingCriteria.Wins]: (row) => [row.wins * 10 + row.scoreDiff * 0.01 + row.draws * 0.001, 0],
  [CalculatedRankingCriteria.Points]: (row) => [row.points * 100 + row.matches, 0],
  [CalculatedRankingCriteria.WinPct]: (row) => [row.winPct, row.scoreDiff],
  [CalculatedRankingCriteria.PointsPct]: (row) => [row.pointsPct, row.points],
};
const RANK: Record<CalculatedRankingCriteria, (row: MeetStanding) => [number, number]> = {
  [CalculatedRankingCriteria.Wins]: (row) => [row.wins, row.scoreDiff],
  [CalculatedRankingCriteria.Points]: (row) => [row.points, row.matches],
  [CalculatedRankingCriteria.WinPct]: (row) => [row.winPct, row.scoreDiff],
  [CalculatedRankingCriteria.PointsPct]: (row) => [row.pointsPct, row.scoreDiff],
};

const lead = (a: [number, number], b: [number, number]) => a[0] - b[0] || a[1] - b[1];
const percentage = (part: number, whole: number) => Math.round((part / Math.max(whole, 1)) * 1000) / 10;

/** Sorted best first. Team members who are not in `participantIds` are ignored. */
export function meetStandings(
  matches: readonly Match[],
  participantIds: Iterable<Id>,
  criteria: CalculatedRankingCriteria,
): MeetStanding[] {
  const known = new Set(participantIds);
  const rows = new Map<MeetStanding['id'], MeetStanding>();
  for (const { team_1, team_2 } of matches)
    for (const side of [team_1, team_2])
      for (const id of idsOf(side))
        if (!rows.has(id) && (isTeam(side) || known.has(id as Id))) rows.set(id, emptyRow(side, id));
  for (const match of matches) count(match, rows);

  const players = [...rows.values()].filter(({ type }) => type === 'player');
  const inOrder = [
    ...players.toSorted((a, b) => Number(a.id) - Number(b.id)),
    ...[...rows.values()].filter(({ type }) => type === 'team'),
  ];
  for (const row of inOrder) {
    row.winPct = percentage(row.wins, row.matches);
    row.pointsPct = percentage(row.points, row.pointsPossible);
  }
  const sorted = inOrder.toSorted((a, b) => lead(SORT[criteria](b), SORT[criteria](a)));
  for (const [index, row] of sorted.entries()) {
    const above = sorted[index - 1];
    const isBeaten = above && lead(RANK[criteria](above), RANK[criteria](row)) > 0;
    row.ranking = (above?.ranking ?? 1) + (isBeaten ? 1 : 0);
  }
  return sorted;
}

const isTeam = (side: Side) => side.context_type === CompetitionTeamContextType.MeetTeam;

function idsOf(side: Side): MeetStanding['id'][] {
  if (isTeam(side)) return side.context_id ? [side.context_id] : [];
  if (side.context_type !== CompetitionTeamContextType.MeetCustom) return [];
  return side.members.map(({ meet_participant_id }) => meet_participant_id);
}

const emptyRow = (side: Side, id: MeetStanding['id']): MeetStanding => ({
  type: isTeam(side) ? 'team' : 'player',
  id,
  wins: 0,
  draws: 0,
  matches: 0,
  points: 0,
  pointsPossible: 0,
  scoreDiff: 0,
  winPct: 0,
  pointsPct: 0,
  ranking: 0,
});

/** A set counts once both sides have points. */
export const hasCounted = (set: SetPoints): boolean => set.team1_score != null && set.team2_score != null;

/** The side with more sets wins. With equal sets won it is a draw. */
function count({ team_1, team_2, scores }: Match, rows: ReadonlyMap<MeetStanding['id'], MeetStanding>): void {
  const sets = scores.filter(hasCounted);
  if (!sets.length) return;
  const total = (side: keyof SetPoints) => sets.reduce((sum, set) => sum + set[side]!, 0);
  const totals = [total('team1_score'), total('team2_score')] as const;
  const setsLead = sets.reduce((sum, set) => sum + Math.sign(set.team1_score! - set.team2_score!), 0);

  const sides = [team_1, team_2].map((side) => idsOf(side).flatMap((id) => rows.get(id) ?? []));
  const winner = setsLead > 0 ? team_1 : team_2;
  if (setsLead !== 0 && isTeam(winner) && sides.some((side) => !side.length)) return;
  for (const [index, side] of sides.entries()) {
    const isWinner = setsLead !== 0 && index === (setsLead > 0 ? 0 : 1);
    for (const row of side) {
      row.matches += 1;
      row.points += totals[index]!;
      row.pointsPossible += Math.max(...totals);
      if (setsLead === 0) row.draws += 1;
      else row.scoreDiff += totals[index]! - totals[1 - index]!;
      if (isWinner) row.wins += 1;
    }
  }
}
