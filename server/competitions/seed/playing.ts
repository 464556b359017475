import {
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionScoreType,
  CompetitionStatus,
  isInBracket,
} from '../../../contract/index.ts';
import { HOUR, Sports } from '../../meets/seed/gathering.ts';
import { noteStats } from '../../statistics/seed/noting.ts';
import { Random } from '../../world/random.ts';
import type { Person, World } from '../../world/World.ts';
import { lineUp } from '../matches/sides.ts';
import { competitions, matchesOf, teams, type Competition, type Match } from '../stored.ts';
import { contestOf } from './contest.ts';

const { badminton, basketball, football, pickleball, tennis, volleyball } = Sports;
/** The points needed to win a set. */
const GOAL = { [badminton]: 21, [basketball]: 21, [pickleball]: 11, [tennis]: 6, [volleyball]: 25 };

type Score = readonly [number, number];

function scoreOf(random: Random, { sport_id }: Competition, mayDraw: boolean): Score {
  if (sport_id === football) {
    const less = random.below(3);
    return [less + (mayDraw && random.chance(0.25) ? 0 : random.between(1, 2)), less];
  }
  const goal = GOAL[sport_id]!;
  return [goal, random.between(Math.floor(goal / (goal > 20 ? 2 : 4)), goal - 2)];
}

/** The first team to register always wins. Among the others, the weaker team sometimes does. */
function winnerOf(random: Random, match: Match): 1 | 2 {
  const [one, two] = [teams.get(match.team1_id!)!, teams.get(match.team2_id!)!];
  const best = Math.min(...teams.where({ competition_id: match.competition_id }).map(({ place }) => place));
  const isExpected = [one.place, two.place].includes(best) || random.chance(0.75);
  return one.place < two.place === isExpected ? 1 : 2;
}

interface Course {
  by: Person;
  from: number;
  /** `leave`: the number of matches to leave unplayed. `rounds`: the maximum number of rounds to play. */
  leave?: number;
  rounds?: number;
  hasStats?: boolean;
}

export async function playMatch(
  world: World,
  random: Random,
  match: Match,
  { by, hasStats, isClose: wanted }: Pick<Course, 'by' | 'hasStats'> & { isClose?: boolean },
): Promise<void> {
  const competition = competitions.get(match.competition_id)!;
  const winner = winnerOf(random, match);
  const needed = Math.ceil(match.scores.length / 2);
  const isClose = needed > 1 && (wanted ?? random.chance(0.35));
  for (const [index, set] of match.scores.slice(0, needed + Number(isClose)).entries()) {
    const isTiebreaker = competition.sport_id === volleyball && index === 2;
    const [more, less] = isTiebreaker
      ? [15, random.between(9, 13)]
      : scoreOf(random, competition, !isInBracket(match, competition));
    const score_type = isTiebreaker ? CompetitionScoreType.Tiebreaker : CompetitionScoreType.Standard;
    const isFirst = (winner === 1) !== (isClose && index === 0);
    const [team1_score, team2_score] = isFirst ? [more, less] : [less, more];
    await world.as(by).put(`/competitions/scores/${set.id}`, { team1_score, team2_score, score_type });
    if (hasStats)
      await noteStats(world, random, by, { sport: competition.sport_id, set: set.id }, [
        { players: lineUp(match, 1).map(({ id }) => id), points: team1_score },
        { players: lineUp(match, 2).map(({ id }) => id), points: team2_score },
      ]);
  }
  const path = `/competitions/${match.competition_id}/matches/${match.id}/finalization`;
  await world.as(by).put(path, { is_finalized: true });
}

const isOpen = (match: Match) =>
  match.team1_id != null &&
  match.team2_id != null &&
  match.status !== CompetitionMatchStatus.Completed &&
  match.team1_status !== CompetitionMatchTeamStatus.Bye &&
  match.team2_status !== CompetitionMatchTeamStatus.Bye;

/** Only the earliest open stage: the playoffs have provisional seeds, but must wait for the pools. */
function playable({ id }: Competition): Match[] {
  const open = matchesOf(id).filter(isOpen);
  return open.filter(({ stage }) => stage === open[0]!.stage);
}

/** Plays a round every half hour, until only `leave` matches remain. */
function playRound(world: World, random: Random, key: string, course: Course): void {
  const { from, leave = 0, rounds = Infinity } = course;
  world.at(from, async () => {
    const open = playable(contestOf(world, key));
    const playing = new Set<string>();
    let left = open.length;
    for (const match of open) {
      const sides = [match.team1_id!, match.team2_id!];
      if (left <= leave || sides.some((id) => playing.has(id))) continue;
      for (const id of sides) playing.add(id);
      await playMatch(world, random, match, course);
      left -= 1;
    }
    if (playing.size && rounds > 1)
      playRound(world, random, key, { ...course, from: from + HOUR / 2, rounds: rounds - 1 });
  });
}

/** Starts the competition, schedules its matches and enters the results. */
export function start(world: World, key: string, course: Course): void {
  const status = { status: CompetitionStatus.Started };
  world.at(course.from, () =>
    world.as(course.by).put(`/competitions/${contestOf(world, key).id}/status`, status),
  );
  playRound(world, new Random(key), key, { ...course, from: course.from + HOUR / 2 });
}
