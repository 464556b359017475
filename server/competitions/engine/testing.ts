import {
  CompetitionDrawFormatType,
  CompetitionMatchSourceType,
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionPointCalculationType,
  CompetitionScoreType,
  type CompetitionStage,
  CompetitionTeamStatus,
} from '../../../contract/index.ts';
import { Random } from '../../world/random.ts';
import type { NewMatch } from './advance.ts';
import { draw } from './draw.ts';
import { progress } from './progress.ts';
import { seedsInOrderOfEntry, withSeeds } from './seeds.ts';
import type { Format, Match, Team, Tournament } from './types.ts';

export const FORMAT: Format = {
  draw_format: CompetitionDrawFormatType.SingleRoundRobin,
  num_groups: 2,
  num_continue: 1,
  forfeit_win_score: 1,
  third_place_match: false,
  consolation_bracket: false,
  point_calculation_type: CompetitionPointCalculationType.WinLoss,
  standard_win_point: 3,
  standard_loss_point: 0,
  tiebreaker_win_point: 3,
  tiebreaker_loss_point: 1,
  draw_point: 1,
  tiebreaker_1: null,
  tiebreaker_2: null,
  tiebreaker_3: null,
  tiebreaker_4: null,
};

const { Completed, Pending } = CompetitionMatchStatus;
let ids = 0;

export const set = (team1_score: number | null, team2_score: number | null, isTiebreaker = false) => ({
  score_type: isTiebreaker ? CompetitionScoreType.Tiebreaker : CompetitionScoreType.Standard,
  team1_score,
  team2_score,
  participants: [],
});

const newMatch: NewMatch<Match> = (position) => ({
  ...position,
  id: `match ${++ids}`,
  source_type: CompetitionMatchSourceType.Generated,
  team1_id: null,
  team2_id: null,
  team1_status: CompetitionMatchTeamStatus.Pending,
  team2_status: CompetitionMatchTeamStatus.Pending,
  status: Pending,
  is_removed: false,
  scores: [set(null, null)],
  integrations: [],
});

/** A test competition with teams named "01", "02" and so on, assigned to the pools in turn. */
export class Play {
  now: Tournament;

  constructor(teams: number, format: Partial<Format> = {}) {
    const whole = { ...FORMAT, ...format };
    const members = Array.from({ length: teams }, (_, index): Team => ({
      id: String(index + 1).padStart(2, '0'),
      status: CompetitionTeamStatus.Confirmed,
      seed: 0,
      group: 'ABCDEFGHIJ'[index % whole.num_groups]!,
      last_status_at: index,
    }));
    const isElimination = whole.draw_format === 4 || whole.draw_format === 5;
    const seeded = isElimination ? withSeeds(members, seedsInOrderOfEntry(members)) : members;
    const open = { format: whole, hasStarted: true, manual_seeding: false, teams: seeded, matches: [] };
    this.now = progress({ ...open, matches: draw(open, newMatch) }, newMatch);
  }

  /** The latest match between two teams. */
  match = (one: string, two: string) =>
    this.now.matches.findLast(
      ({ team1_id, team2_id }) => [team1_id, team2_id].toSorted().join() === [one, two].toSorted().join(),
    )!;

  change(id: string, change: Partial<Match>): void {
    const matches = this.now.matches.map((match) => (match.id === id ? { ...match, ...change } : match));
    this.now = progress({ ...this.now, matches }, newMatch);
  }

  changeTeam(id: string, change: Partial<Team>): void {
    const teams = this.now.teams.map((team) => (team.id === id ? { ...team, ...change } : team));
    this.now = progress({ ...this.now, teams }, newMatch);
  }

  /** `sets` are from the first team's point of view. */
  result(one: string, two: string, ...sets: ReturnType<typeof set>[]): void {
    const { id, team1_id } = this.match(one, two);
    const turned = sets.map((each) => ({
      ...each,
      team1_score: each.team2_score,
      team2_score: each.team1_score,
    }));
    this.change(id, { scores: team1_id === one ? sets : turned, status: Completed });
  }

  /** Pending matches that have both teams. */
  get open(): Match[] {
    return this.now.matches.filter(
      ({ team1_id, team2_id, status }) => team1_id && team2_id && status === Pending,
    );
  }

  /** Completes a random open match, of one stage if given. */
  playOne(random: Random, stage?: CompetitionStage): string {
    const { id } = random.pick(this.open.filter((match) => stage == null || match.stage === stage));
    const loser = random.below(10);
    this.change(id, { scores: [random.chance(0.5) ? set(11, loser) : set(loser, 11)] });
    this.change(id, { status: Completed });
    return id;
  }

  takeBack = (id: string) => this.change(id, { status: Pending });
}
