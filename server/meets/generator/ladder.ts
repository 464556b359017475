import {
  CalculatedRankingCriteria,
  meetStandings,
  type Id,
  type MeetMatchRecord,
  type MeetStanding,
} from '../../../contract/index.ts';

export type PlayedMatch = Pick<MeetMatchRecord, 'team_1' | 'team_2' | 'scores' | 'round'>;

export interface LadderOptions {
  ranking: CalculatedRankingCriteria;
  /** Players with the fewest matches play first. */
  prioritizeLeastMatches: boolean;
}

/** No player falls more than this many matches behind, regardless of ranking. */
const WIDEST_GAP = 3;

const membersOf = (side: PlayedMatch['team_1']) => side.members.map((member) => member.meet_participant_id);

/**
 * The next ladder round. Players are grouped in fours by rank, the best on the first court, and in each four
 * the strongest partners the weakest.
 */
export function ladderRound(
  who: readonly Id[],
  courts: number,
  history: readonly PlayedMatch[],
  options: LadderOptions,
): [Id[], Id[]][] {
  const ranked = inRankingOrder(who, history, options.ranking);
  const seats = Math.min(courts, Math.floor(who.length / 4)) * 4;
  const playing = new Set(whoPlays(ranked, history, options.prioritizeLeastMatches).slice(0, seats));
  const seated = ranked.filter((player) => playing.has(player));
  const partners = lastPartners(history);
  return Array.from({ length: seats / 4 }, (_, court) =>
    split(seated.slice(court * 4, court * 4 + 4), partners),
  );
}

const VALUES: Record<CalculatedRankingCriteria, (row: MeetStanding) => number> = {
  [CalculatedRankingCriteria.Wins]: ({ wins }) => wins,
  [CalculatedRankingCriteria.Points]: ({ points }) => points,
  [CalculatedRankingCriteria.WinPct]: ({ winPct }) => winPct,
  [CalculatedRankingCriteria.PointsPct]: ({ pointsPct }) => pointsPct,
};

/** On a tie, the winners of the last round come first. Players without matches come last, in their given order. */
function inRankingOrder(
  who: readonly Id[],
  history: readonly PlayedMatch[],
  ranking: CalculatedRankingCriteria,
): Id[] {
  const lastRound = Math.max(...history.map(({ round }) => round ?? 0));
  const last = history.filter(({ round }) => (round ?? 0) === lastRound);
  const winners = new Set(meetStandings(last, who, ranking).flatMap(({ id, wins }) => (wins ? id : [])));
  const hasWon = ({ id }: MeetStanding) => Number(winners.has(id));
  const value = VALUES[ranking];
  const rows = meetStandings(history, who, ranking)
    .filter(({ type, matches }) => type === 'player' && matches > 0)
    .toSorted((a, b) => value(b) - value(a) || hasWon(b) - hasWon(a));
  return [...new Set([...rows.map(({ id }) => id as Id), ...who])];
}

function whoPlays(ranked: readonly Id[], history: readonly PlayedMatch[], leastFirst: boolean): Id[] {
  const played = new Map(ranked.map((player) => [player, 0]));
  for (const match of history)
    for (const player of [...membersOf(match.team_1), ...membersOf(match.team_2)])
      if (played.has(player)) played.set(player, played.get(player)! + 1);
  const most = Math.max(0, ...played.values());
  const turn = (player: Id) => {
    const count = played.get(player)!;
    return leastFirst || most - count >= WIDEST_GAP ? count : Infinity;
  };
  return ranked.toSorted((a, b) => (turn(a) === turn(b) ? 0 : turn(a) - turn(b)));
}

function lastPartners(history: readonly PlayedMatch[]): ReadonlyMap<Id, Id[]> {
  const partners = new Map<Id, Id[]>();
  for (const match of history.toSorted((a, b) => (a.round ?? 0) - (b.round ?? 0)))
    for (const side of [membersOf(match.team_1), membersOf(match.team_2)])
      for (const player of side) partners.set(player, side);
  return partners;
}

function split(four: readonly Id[], partners: ReadonlyMap<Id, Id[]>): [Id[], Id[]] {
  const [first, second, third, fourth] = four as [Id, Id, Id, Id];
  const ways: [Id[], Id[]][] = [
    [
      [first, fourth],
      [second, third],
    ],
    [
      [first, third],
      [second, fourth],
    ],
    [
      [first, second],
      [third, fourth],
    ],
  ];
  const isNew = ([a, b]: Id[]) => !partners.get(a!)?.includes(b!);
  return ways.find((way) => way.every(isNew)) ?? ways[0]!;
}
