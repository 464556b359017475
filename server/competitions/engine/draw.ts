import {
  CompetitionMatchTeamStatus,
  CompetitionStage,
  FEWEST_FOR_THIRD_PLACE,
  isGenerated,
  type Uuid,
} from '../../../contract/index.ts';
import { advance, cleared, keyOf, withSides, type Entrant, type NewMatch } from './advance.ts';
import { doubleElimination, roundsFor, seedOrder, singleElimination, type Slot } from './bracket.ts';
import { familyOf, playingTeams, poolsOf, timesOf } from './format.ts';
import { repeatedRoundRobin, type Pairing } from './roundRobin.ts';
import { isSeedable } from './seeds.ts';
import { byId, type Match, type Tournament } from './types.ts';

const { Consolation, Playoff, Regular } = CompetitionStage;
const { Confirmed, Forfeit } = CompetitionMatchTeamStatus;

/** Resets a match to its unplayed state. */
const asUnplayed = <M extends Match>(match: M): M => ({
  ...cleared(match),
  is_removed: false,
  team1_status: match.team1_status === Forfeit ? Confirmed : match.team1_status,
  team2_status: match.team2_status === Forfeit ? Confirmed : match.team2_status,
});

/** A pairing that already exists keeps its match, with its time, court and referee, also in another pool. */
function drawMeetings<M extends Match>(
  pairings: readonly Pairing[],
  before: readonly M[],
  newMatch: NewMatch<M>,
): M[] {
  const keyOfPair = ({ round }: Match | Pairing, one: Uuid | null, two: Uuid | null) =>
    [round, ...[one, two].toSorted()].join('.');
  const held = new Map(
    before
      .filter((match) => match.stage === Regular)
      .map((match) => [keyOfPair(match, match.team1_id, match.team2_id), match]),
  );
  return pairings.map(({ sides, ...position }) => {
    const match = held.get(keyOfPair({ sides, ...position }, ...sides));
    return match ? { ...match, ...position } : withSides(newMatch(position), sides);
  });
}

/** `entrants` is in seed order, with null for an undetermined seed and 'nobody' for a team that has left. */
function drawBracket<M extends Match>(
  slots: readonly Slot[],
  entrants: readonly Entrant[],
  { teams, format }: Tournament<M>,
  before: readonly M[],
  newMatch: NewMatch<M>,
): M[] {
  const held = new Map(before.map((match) => [keyOf(match), match]));
  const firstRound = slots.filter(({ feeds }) => !feeds);
  const order = seedOrder(firstRound.length * 2);
  const entrant = (position: number): Entrant => {
    const seed = order[position]!;
    return seed > entrants.length ? 'nobody' : entrants[seed - 1]!;
  };
  const opening = firstRound.map(({ feeds: _feeds, ...position }, index) =>
    withSides(held.get(keyOf(position)) ?? newMatch(position), [entrant(2 * index), entrant(2 * index + 1)]),
  );
  const later = before.filter((match) => match.round !== 1 || match.stage !== firstRound[0]!.stage);
  return advance(slots, [...opening, ...later], byId(teams), format, newMatch);
}

const hasThirdPlace = ({ format }: Pick<Tournament, 'format'>, entrants: number) =>
  format.third_place_match && entrants >= FEWEST_FOR_THIRD_PLACE;

/** The playoffs' or consolation bracket's entrants. A team that has left keeps its seed, and its opponent goes through. */
function seededEntrants(tournament: Tournament, sign: 1 | -1): Entrant[] {
  const seeded = playingTeams(tournament).filter(({ seed }) => Math.sign(seed) === sign);
  const entrants: Entrant[] = Array(Math.max(0, ...seeded.map(({ seed }) => Math.abs(seed)))).fill('nobody');
  for (const team of seeded.filter(isSeedable(tournament))) entrants[Math.abs(team.seed) - 1] = team.id;
  return entrants;
}

/** Generates the brackets that follow the pools. Until seeding, their matches exist without teams. */
export function drawPlayoffs<M extends Match>(
  tournament: Tournament<M>,
  before: readonly M[],
  newMatch: NewMatch<M>,
): M[] {
  const { format } = tournament;
  const playing = playingTeams(tournament);
  const sizes = poolsOf(format).map((letter) => playing.filter(({ group }) => group === letter).length);
  const progress = sizes.reduce((sum, size) => sum + Math.min(size, format.num_continue), 0);
  const open = (count: number) => Array<null>(count).fill(null);
  const isSeeded = playing.some(({ seed }) => seed !== 0);
  const first = isSeeded ? seededEntrants(tournament, 1) : open(progress);
  const rest = isSeeded ? seededEntrants(tournament, -1) : open(playing.length - progress);
  const bracket = (
    stage: CompetitionStage,
    entrants: Entrant[],
    hasThird: boolean,
    planned = entrants.length,
  ) =>
    planned < 2
      ? []
      : drawBracket(
          singleElimination(stage, roundsFor(entrants.length), hasThird),
          entrants,
          tournament,
          before.filter((match) => match.stage === stage && isGenerated(match)),
          newMatch,
        );
  return [
    // The last team that hasn't left the competition wins the final.
    ...bracket(Playoff, first, hasThirdPlace(tournament, first.length), Math.max(progress, first.length)),
    ...(format.consolation_bracket ? bracket(Consolation, rest, false) : []),
  ];
}

/**
 * Generates all matches for the format, and keeps manually added ones. Stages in `reset` lose their results;
 * in other stages an unchanged pairing keeps its result.
 */
export function draw<M extends Match>(
  tournament: Tournament<M>,
  newMatch: NewMatch<M>,
  reset: ReadonlySet<CompetitionStage> = new Set(),
): M[] {
  const { format } = tournament;
  const before = tournament.matches.map((match) => (reset.has(match.stage) ? asUnplayed(match) : match));
  const generated = before.filter(isGenerated);
  const byHand = before.filter((match) => !isGenerated(match));
  const playing = playingTeams(tournament).map(({ id }) => id);
  const times = timesOf(format);
  switch (familyOf(format)) {
    case 'round robin':
      return [...drawMeetings(repeatedRoundRobin(playing, times, null), generated, newMatch), ...byHand];
    case 'pool play': {
      const pools = poolsOf(format).flatMap((letter) => {
        const members = playingTeams(tournament).filter(({ group }) => group === letter);
        return repeatedRoundRobin(
          members.map(({ id }) => id),
          times,
          letter,
        );
      });
      const regular = drawMeetings(pools, generated, newMatch);
      return [...regular, ...drawPlayoffs(tournament, generated, newMatch), ...byHand];
    }
    case 'elimination': {
      const seeded = playingTeams(tournament).filter(({ seed }) => seed > 0);
      const entrants = seeded.toSorted((a, b) => a.seed - b.seed).map(({ id }) => id);
      if (entrants.length < 2) return byHand;
      const rounds = roundsFor(entrants.length);
      const slots =
        times === 2
          ? doubleElimination(rounds)
          : singleElimination(Regular, rounds, hasThirdPlace(tournament, entrants.length));
      return [...drawBracket(slots, entrants, tournament, generated, newMatch), ...byHand];
    }
    default:
      return byHand;
  }
}
