import {
  CompetitionDrawFormatType,
  CompetitionResultType,
  CompetitionStage,
  CompetitionTeamStatus,
  isGenerated,
  isInBracket,
  type CompetitionResultRecord,
  type Uuid,
} from '../../../contract/index.ts';
import { exits, teamOf } from './advance.ts';
import { familyOf, playingTeams } from './format.ts';
import { standings } from './standings.ts';
import { byId, type Match, type Tournament } from './types.ts';

export type Result = Omit<CompetitionResultRecord, 'created_at'>;
type Podium = Omit<Result, 'type' | 'data'>;

const NOBODY: Podium = {
  first_team_id: null,
  second_team_id: null,
  third_team_id: null,
  co_third_team_id: null,
  fourth_team_id: null,
};

const hasResult = ({ wins, losses, draws }: { wins: number; losses: number; draws: number }) =>
  wins + losses + draws > 0;

const lastRoundOf = (matches: readonly Match[]) => Math.max(0, ...matches.map(({ round }) => round!));

/** The places that the bracket has decided so far. */
function podiumOfBracket(tournament: Tournament): Podium {
  const teams = byId(tournament.teams);
  const { format } = tournament;
  const generated = tournament.matches.filter((match) => isGenerated(match) && isInBracket(match, format));
  const bracket = generated.filter(({ stage }) => stage !== CompetitionStage.Consolation);
  const outcome = (match: Match | undefined): [Uuid | null, Uuid | null] => {
    if (!match) return [null, null];
    // A team without an opponent has won.
    const { winner, loser } = exits(match, teams, format);
    return [teamOf(winner), teamOf(loser)];
  };
  const last = lastRoundOf(bracket);
  const at = (round: number, number: number) =>
    bracket.find((match) => match.round === round && match.number === number);
  const [first_team_id, second_team_id] = outcome(at(last, 1));
  const forThird = at(last, 2);
  if (forThird) {
    const [third_team_id, fourth_team_id] = outcome(forThird);
    return { ...NOBODY, first_team_id, second_team_id, third_team_id, fourth_team_id };
  }
  const lower = generated.filter(({ stage }) => stage === CompetitionStage.Consolation);
  // In double elimination, the loser of the upper bracket's final plays on.
  const decisive =
    format.draw_format === CompetitionDrawFormatType.DoubleElimination
      ? lower.filter(({ round }) => round === lastRoundOf(lower))
      : [at(last - 1, 1), at(last - 1, 2)];
  const losers = decisive.map((match) => outcome(match)[1]);
  const [third_team_id = null, co_third_team_id = null] = losers.filter((team) => team != null);
  return { ...NOBODY, first_team_id, second_team_id, third_team_id, co_third_team_id };
}

/** False if only one team advances from the pools. */
const hasPlayoffs = ({ matches }: Tournament) =>
  matches.some((match) => match.stage === CompetitionStage.Playoff && isGenerated(match));

/** The standings and final places. Places based on standings are set only once the competition has ended. */
export function results(tournament: Tournament, hasEnded: boolean): Result[] {
  const family = familyOf(tournament.format);
  if (family == null || playingTeams(tournament).length < 2) return [];
  const rows = standings(tournament).flat();
  const isOpen = !rows.some(hasResult);
  const teams = byId(tournament.teams);
  const finishers = rows
    .map(({ team_id }) => team_id)
    .filter((id) => teams.get(id)!.status === CompetitionTeamStatus.Confirmed);
  const [first_team_id = null, second_team_id = null, third_team_id = null] =
    hasEnded && !isOpen ? finishers : [];
  const byStandings = { ...NOBODY, first_team_id, second_team_id, third_team_id };
  const table = (data: typeof rows, podium: Podium): Result => ({
    type: CompetitionResultType.Standings,
    data,
    ...podium,
  });
  const podium =
    family === 'pool play' && !hasPlayoffs(tournament) ? byStandings : podiumOfBracket(tournament);
  const bracket: Result[] = tournament.hasStarted
    ? [{ type: CompetitionResultType.Bracket, data: null, ...podium }]
    : [];
  if (family === 'elimination') return bracket;
  if (family === 'pool play') return [table(rows, NOBODY), ...bracket];
  return [table(isOpen ? [] : rows, byStandings)];
}
