import {
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionPointCalculationType,
  CompetitionStage,
  CompetitionTeamStatus,
  CompetitionTiebreaker,
} from '../../../contract/index.ts';
import { Random } from '../../world/random.ts';
import { isSettled } from './rules.ts';
import { standings } from './standings.ts';
import { Play, set } from './testing.ts';
import { byId, type Match, type Tournament } from './types.ts';

const { Completed, Pending } = CompetitionMatchStatus;
/** The value is the same for match sides and for teams. */
const FORFEIT = CompetitionMatchTeamStatus.Forfeit;

/** [sets won, sets lost, points for, points against, forfeits], computed independently of the engine. */
function notes({ format, teams }: Tournament, match: Match, id: string): number[] | null {
  const sides = [match.team1_id, match.team2_id];
  const own = sides.indexOf(id);
  const forfeitedSides = [match.team1_status, match.team2_status].map((status) => status === FORFEIT);
  if (match.status !== Completed && !forfeitedSides.includes(true)) {
    const gone = teams.filter((team) => team.status === FORFEIT && sides.includes(team.id));
    const [first] = gone.toSorted((a, b) => a.last_status_at - b.last_status_at);
    if (first) forfeitedSides[sides.indexOf(first.id)] = true;
  }
  const score = format.forfeit_win_score;
  // Every match has one set or three.
  const sets = match.scores.length > 1 ? 2 : 1;
  if (forfeitedSides[0] && forfeitedSides[1]) return [0, 0, 0, 0, 1];
  if (forfeitedSides[own]) return [0, sets, 0, score, 1];
  if (forfeitedSides[1 - own]) return [sets, 0, score, 0, 0];
  if (match.status !== Completed) return null;
  const sum = [0, 0, 0, 0, 0];
  for (const { team1_score, team2_score } of match.scores) {
    const [mine, theirs] = own ? [team2_score!, team1_score!] : [team1_score!, team2_score!];
    if (mine > theirs) sum[0]! += 1;
    if (mine < theirs) sum[1]! += 1;
    sum[2]! += mine;
    sum[3]! += theirs;
  }
  return sum;
}

/** Reference standings, ranked by points and then by score difference. */
function plainTable(now: Tournament, group: string | null) {
  const members = now.teams.filter((team) => group == null || team.group === group);
  const rows = members.map(({ id }) => {
    const row = { id, points: 0, diff: 0, wins: 0, sets: 0, forfeits: 0 };
    for (const match of now.matches) {
      const sides = [match.team1_id, match.team2_id];
      if (match.is_removed || match.stage !== CompetitionStage.Regular || !sides.includes(id)) continue;
      const noted = notes(now, match, id);
      if (!noted) continue;
      const [won, lost, scored, conceded] = noted as [number, number, number, number];
      const areBothOut = match.team1_status === FORFEIT && match.team2_status === FORFEIT;
      row.points += won > lost ? 3 : won === lost && !areBothOut ? 1 : 0;
      row.wins += won > lost ? 1 : 0;
      row.diff += scored - conceded;
      row.sets += won;
      if (noted[4]) row.forfeits += 1;
    }
    return row;
  });
  return rows.sort(
    (a, b) =>
      b.points - a.points || b.diff - a.diff || a.forfeits - b.forfeits || Number(a.id) - Number(b.id),
  );
}

/** Applies a random event to the regular stage. */
function anything(play: Play, random: Random, now: number): void {
  const match = random.pick(play.now.matches.filter(({ stage }) => stage === CompetitionStage.Regular));
  const roll = random.next();
  if (roll < 0.7 && match.team1_id && match.team2_id)
    play.change(match.id, {
      status: Completed,
      scores: [1, 2, 3].map(() => set(random.below(5), random.below(5))),
    });
  else if (roll < 0.8) play.change(match.id, { status: Pending });
  else if (roll < 0.9 && match.team1_id) play.change(match.id, { team1_status: FORFEIT });
  else if (roll < 0.95) play.change(match.id, { is_removed: !match.is_removed });
  else {
    const { id, status } = random.pick(play.now.teams);
    if (status !== FORFEIT)
      play.changeTeam(id, { status: CompetitionTeamStatus.Forfeit, last_status_at: now });
  }
}

test.each([1, 2, 3, 6, 7, 8])(
  'after random events in format %i, the standings are correct and the competition finishes',
  (draw_format) => {
    for (let day = 0; day < 25; day++) {
      const random = new Random(`${draw_format} ${day}`);
      const play = new Play(random.between(3, 9), {
        draw_format: draw_format as never,
        num_continue: random.between(1, 3),
        consolation_bracket: random.chance(0.5),
        third_place_match: random.chance(0.5),
        forfeit_win_score: random.below(4),
        point_calculation_type: CompetitionPointCalculationType.WinLoss,
        tiebreaker_1: CompetitionTiebreaker.SCOREDIFF,
      });
      for (let step = 0; step < 30; step++) anything(play, random, 100 + step);
      const groups = draw_format > 5 ? ['A', 'B'] : [null];
      const table = standings(play.now).map((rows) =>
        rows.map((row) => [row.team_id, row.points, row.score_diff, row.wins, row.sets_won]),
      );
      expect(table).toEqual(
        groups.map((group) =>
          plainTable(play.now, group).map((row) => [row.id, row.points, row.diff, row.wins, row.sets]),
        ),
      );
      while (play.open.length) play.playOne(random);
      expect(play.now.matches.every((match) => isSettled(match, byId(play.now.teams)))).toBe(true);
    }
  },
);
