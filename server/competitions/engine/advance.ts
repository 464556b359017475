import {
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  isGenerated,
  matchOutcome,
  type Uuid,
} from '../../../contract/index.ts';
import type { Slot } from './bracket.ts';
import type { DrawPosition, Format, Match, TeamsById } from './types.ts';

const { Bye, Confirmed, Pending } = CompetitionMatchTeamStatus;

/** A team id, null while undetermined, or 'nobody' if the other side has a bye. */
export type Entrant = Uuid | null | 'nobody';
type Sides = readonly [Entrant, Entrant];

export type NewMatch<M extends Match> = (position: DrawPosition) => M;

export const keyOf = ({ stage, round, number, group }: DrawPosition) =>
  [stage, group, round, number].join('.');

export const sidesOf = ({ team1_id, team2_id, team1_status, team2_status }: Match): Sides => [
  team1_status === Bye ? 'nobody' : team1_id,
  team2_status === Bye ? 'nobody' : team2_id,
];

export const teamOf = (entrant: Entrant) => (entrant === 'nobody' ? null : entrant);
const statusOf = (entrant: Entrant) => (entrant === 'nobody' ? Bye : entrant == null ? Pending : Confirmed);

/** The match with its scores cleared. Set names and line-ups are kept. */
export const cleared = <M extends Match>(match: M): M => ({
  ...match,
  // What was sent to a rating service was the former result.
  integrations: [],
  // A bye is completed immediately.
  status: sidesOf(match).includes('nobody')
    ? CompetitionMatchStatus.Completed
    : CompetitionMatchStatus.Pending,
  scores: match.scores.map((set) => ({ ...set, team1_score: null, team2_score: null })),
});

/** Assigns teams to a match. A change clears the scores, but keeps the time, court and referee. */
export function withSides<M extends Match>(match: M, [one, two]: Sides): M {
  const [before1, before2] = sidesOf(match);
  if (before1 === one && before2 === two) return match;
  return cleared({
    ...match,
    team1_id: teamOf(one),
    team2_id: teamOf(two),
    team1_status: before1 === one ? match.team1_status : statusOf(one),
    team2_status: before2 === two ? match.team2_status : statusOf(two),
    scores: match.scores.map((set) => ({ ...set, participants: [] })),
  });
}

/** The winner and loser that a match passes on to later rounds. */
export function exits(match: Match, teams: TeamsById, format: Format): { winner: Entrant; loser: Entrant } {
  const [one, two] = sidesOf(match);
  if (match.is_removed) return { winner: 'nobody', loser: 'nobody' };
  if (one === 'nobody') return { winner: two, loser: 'nobody' };
  if (two === 'nobody') return { winner: one, loser: 'nobody' };
  const outcome = matchOutcome(match, teams, format);
  if (!outcome || outcome.winner === 0) return { winner: null, loser: null };
  if (outcome.winner == null) return { winner: 'nobody', loser: 'nobody' };
  return outcome.winner === 1 ? { winner: one, loser: two } : { winner: two, loser: one };
}

const isWonBySecond = (match: Match, teams: TeamsById, format: Format) =>
  match.team2_id != null && exits(match, teams, format).winner === match.team2_id;

/**
 * Fills a bracket's later rounds from the results so far. It uses only the current state, so reverting a
 * result also removes its winner from all later rounds.
 */
export function advance<M extends Match>(
  slots: readonly Slot[],
  matches: readonly M[],
  teams: TeamsById,
  format: Format,
  newMatch: NewMatch<M>,
): M[] {
  const held = new Map(matches.filter(isGenerated).map((match) => [keyOf(match), match]));
  const filled = new Map<string, M>();
  for (const { feeds, isRematch, ...position } of slots) {
    const key = keyOf(position);
    const sources = feeds?.map(({ from }) => filled.get(keyOf(from))!);
    if (isRematch && !isWonBySecond(sources![0]!, teams, format)) continue;
    const match = held.get(key) ?? newMatch(position);
    const sides = feeds?.map(({ takes }, index): Entrant => {
      const source = sources![index]!;
      return takes === 'side' ? sidesOf(source)[index]! : exits(source, teams, format)[takes];
    });
    filled.set(key, sides ? withSides(match, sides as [Entrant, Entrant]) : match);
  }
  return [...filled.values()];
}
