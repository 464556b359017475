import {
  BOUTS,
  buildSport as sport,
  MATCH_PLAY,
  PAIRS,
  PAIRS_AND_SINGLES,
  SCORECARDS,
  SINGLES,
  teamsOf,
  TOGETHER,
} from './buildSport.ts';
import type { Sport } from './sport.ts';

const sports: Sport[] = [
  // Rackets and nets
  sport(1, 'badminton', PAIRS_AND_SINGLES, {
    skills: 'serve smash net_play defense footwork',
    stats: 'aces winners unforced_errors',
    formats: { doubles: [120, 4], singles: [60, 2] },
    games: true,
  }),
  sport(36, 'pickleball', PAIRS_AND_SINGLES, {
    ratings: { newbie: 2, beginner: 2.5, intermediate: 3, upper_intermediate: 3.5, advanced: 4, expert: 4.5 },
    skills: 'serve return net_play defense footwork',
    stats: 'aces winners unforced_errors',
    formats: { doubles: [120, 4], singles: [60, 2] },
    games: true,
  }),
  sport(2, 'tennis', PAIRS_AND_SINGLES, {
    skills: 'serve return net_play defense footwork',
    stats: 'aces winners unforced_errors',
    formats: { doubles: [90, 4], singles: [90, 2] },
  }),
  sport(3, 'padel', PAIRS, {
    skills: 'serve return net_play defense footwork',
    stats: 'aces winners unforced_errors',
    formats: { doubles: [90, 4] },
  }),
  sport(4, 'table_tennis', PAIRS_AND_SINGLES, {
    skills: 'serve return smash defense footwork',
    stats: 'aces winners unforced_errors',
    formats: { doubles: [90, 4], singles: [60, 2] },
    games: true,
  }),
  sport(5, 'squash', SINGLES, {
    skills: 'serve accuracy defense footwork endurance',
    stats: 'aces winners unforced_errors',
    formats: { singles: [60, 2] },
    games: true,
  }),
  sport(
    6,
    'volleyball',
    { ...PAIRS, side: 6, sizes: [2, 4, 6] },
    {
      positions: 'setter outside_hitter middle_blocker opposite libero defensive_specialist',
      skills: 'serve passing setting hitting blocking defense',
      stats: 'kills aces blocks digs assists errors hitting_pct',
      formats: { sixes: [120, 12], quads: [120, 8], beach_doubles: [90, 4] },
    },
  ),
  sport(7, 'roundnet', PAIRS, {
    skills: 'serve passing hitting defense',
    stats: 'aces winners errors',
    formats: { doubles: [90, 4] },
    games: true,
  }),

  // Teams
  sport(8, 'basketball', teamsOf(5), {
    positions: 'point_guard shooting_guard small_forward power_forward center',
    skills: 'shooting passing dribbling rebounding defense',
    stats: 'points rebounds assists steals blocks turnovers',
    formats: { five_on_five: [90, 10], three_on_three: [60, 6] },
  }),
  sport(9, 'football', teamsOf(11), {
    positions: 'goalkeeper defender midfielder forward',
    skills: 'passing dribbling finishing defense goalkeeping',
    stats: 'goals assists saves',
    formats: { eleven_a_side: [120, 22], seven_a_side: [90, 14], five_a_side: [60, 10] },
  }),
  sport(10, 'futsal', teamsOf(5), {
    positions: 'goalkeeper defender winger pivot',
    skills: 'passing dribbling finishing defense goalkeeping',
    stats: 'goals assists saves',
    formats: { five_a_side: [60, 10] },
  }),
  sport(11, 'handball', teamsOf(7), {
    positions: 'goalkeeper wing back pivot',
    skills: 'passing finishing speed defense goalkeeping',
    stats: 'goals assists saves',
    formats: { game: [90, 14] },
  }),
  sport(12, 'netball', teamsOf(7), {
    positions: 'goal_shooter goal_attack wing_attack center wing_defense goal_defense goal_keeper',
    skills: 'passing finishing speed defense',
    stats: 'goals assists interceptions',
    formats: { game: [90, 14] },
  }),
  sport(26, 'american_football', teamsOf(11), {
    positions: 'quarterback running_back wide_receiver lineman linebacker defensive_back',
    skills: 'passing catching speed tackling',
    stats: 'touchdowns interceptions sacks',
    formats: { game: [120, 22] },
  }),
  sport(13, 'aussie_footy', teamsOf(18), {
    positions: 'defender midfielder forward ruck',
    skills: 'passing catching speed tackling',
    stats: 'goals points tackles',
    formats: { game: [120, 36] },
  }),
  sport(14, 'gaelic_football', teamsOf(15), {
    positions: 'goalkeeper defender midfielder forward',
    skills: 'passing catching speed tackling',
    stats: 'goals points tackles',
    formats: { game: [90, 30] },
  }),
  sport(15, 'hurling', teamsOf(15), {
    positions: 'goalkeeper defender midfielder forward',
    skills: 'passing catching speed tackling',
    stats: 'goals points tackles',
    formats: { game: [90, 30] },
  }),
  sport(16, 'rugby', teamsOf(15), {
    positions: 'forward scrum_half fly_half center wing fullback',
    skills: 'passing catching speed tackling',
    stats: 'tries tackles assists',
    formats: { game: [120, 30] },
  }),
  sport(17, 'ultimate_frisbee', teamsOf(7), {
    positions: 'handler cutter',
    skills: 'throwing catching speed defense',
    stats: 'goals assists blocks turnovers',
    formats: { game: [120, 14] },
  }),
  sport(18, 'quadball', teamsOf(7), {
    positions: 'chaser beater keeper seeker',
    skills: 'passing catching speed tackling',
    stats: 'goals assists catches',
    formats: { game: [90, 14] },
  }),
  sport(19, 'lacrosse', teamsOf(10), {
    positions: 'attack midfield defense goalie',
    skills: 'passing finishing speed defense goalkeeping',
    stats: 'goals assists saves',
    formats: { game: [90, 20] },
  }),
  sport(20, 'field_hockey', teamsOf(11), {
    positions: 'goalkeeper defender midfielder forward',
    skills: 'passing finishing speed defense goalkeeping',
    stats: 'goals assists saves',
    formats: { game: [90, 22] },
  }),
  sport(21, 'ice_hockey', teamsOf(6), {
    positions: 'goalie defense center winger',
    skills: 'passing finishing speed defense goalkeeping',
    stats: 'goals assists saves',
    formats: { game: [90, 20] },
  }),
  sport(22, 'ball_hockey', teamsOf(6), {
    positions: 'goalie defense center winger',
    skills: 'passing finishing speed defense goalkeeping',
    stats: 'goals assists saves',
    formats: { game: [90, 12] },
  }),
  sport(23, 'floorball', teamsOf(6), {
    positions: 'goalie defense center winger',
    skills: 'passing finishing speed defense goalkeeping',
    stats: 'goals assists saves',
    formats: { game: [90, 12] },
  }),
  sport(24, 'water_polo', teamsOf(7), {
    positions: 'goalkeeper center wing driver',
    skills: 'passing finishing speed defense goalkeeping',
    stats: 'goals assists saves',
    formats: { game: [60, 14] },
  }),
  sport(25, 'cricket', teamsOf(11), {
    positions: 'batter bowler all_rounder wicket_keeper',
    skills: 'batting bowling fielding',
    stats: 'runs wickets catches',
    formats: { game: [180, 22] },
  }),
  sport(27, 'softball_baseball', teamsOf(9), {
    positions: 'pitcher catcher infielder outfielder',
    skills: 'batting pitching fielding speed',
    stats: 'runs hits home_runs strikeouts',
    formats: { game: [120, 18] },
  }),
  sport(28, 'wiffle_ball', teamsOf(5), {
    positions: 'pitcher catcher infielder outfielder',
    skills: 'batting pitching fielding speed',
    stats: 'runs hits home_runs strikeouts',
    formats: { game: [90, 10] },
  }),
  sport(29, 'kickball', teamsOf(10), {
    positions: 'pitcher catcher infielder outfielder',
    skills: 'pitching fielding speed',
    stats: 'runs hits home_runs strikeouts',
    formats: { game: [60, 20] },
  }),
  sport(30, 'dodgeball', teamsOf(6), {
    skills: 'throwing catching dodging',
    stats: 'hits catches',
    formats: { game: [60, 12] },
    games: true,
  }),
  sport(31, 'roller_derby', teamsOf(5), {
    positions: 'jammer blocker pivot',
    skills: 'technique control courage',
    formats: { game: [90, 20] },
  }),
  sport(32, 'curling', teamsOf(4), {
    positions: 'lead second third skip',
    skills: 'accuracy consistency strategy focus',
    formats: { game: [120, 8] },
  }),
  sport(33, 'paintball', teamsOf(5), {
    levels: 4,
    skills: 'accuracy consistency strategy focus',
    formats: { game: [120, 10] },
    games: true,
  }),

  // One against one, or individually scored
  sport(34, 'cornhole', PAIRS_AND_SINGLES, {
    levels: 4,
    skills: 'accuracy consistency strategy focus',
    formats: { game: [60, 4] },
    games: true,
  }),
  sport(35, 'billiards', SINGLES, {
    skills: 'accuracy consistency strategy focus',
    formats: { game: [120, 4] },
    games: true,
  }),
  sport(37, 'bowling', SINGLES, {
    skills: 'accuracy consistency strategy focus',
    formats: { game: [120, 6] },
    games: true,
  }),
  sport(38, 'chess', SINGLES, {
    skills: 'strategy focus consistency',
    formats: { game: [120, 8] },
    games: true,
  }),
  sport(39, 'darts', SINGLES, {
    skills: 'accuracy consistency strategy focus',
    formats: { game: [90, 4] },
  }),
  sport(40, 'fencing', BOUTS, {
    skills: 'technique speed defense focus',
    formats: { session: [90, 8] },
  }),
  sport(41, 'combat_sports', BOUTS, {
    skills: 'technique speed defense focus',
    formats: { session: [90, 10] },
  }),
  sport(42, 'archery', SCORECARDS, {
    skills: 'accuracy consistency strategy focus',
    formats: { session: [90, 6] },
  }),
  sport(43, 'golf', MATCH_PLAY, {
    skills: 'driving short_game putting focus',
    formats: { tee_time: [270, 4], driving_range: [60, 4] },
  }),
  sport(44, 'disc_golf', MATCH_PLAY, {
    skills: 'accuracy consistency strategy focus',
    formats: { game: [120, 4] },
  }),

  // Group activities without a score
  sport(45, 'running', TOGETHER, {
    levels: 4,
    skills: 'endurance pace technique',
    formats: { session: [60, 10] },
  }),
  sport(46, 'cycling', TOGETHER, {
    levels: 4,
    skills: 'endurance pace technique',
    formats: { outing: [120, 10] },
    areas: true,
  }),
  sport(47, 'hiking', TOGETHER, {
    levels: 4,
    skills: 'endurance pace technique',
    formats: { outing: [240, 10] },
    areas: true,
  }),
  sport(48, 'swimming', TOGETHER, {
    levels: 4,
    skills: 'endurance pace technique',
    formats: { session: [60, 6] },
  }),
  sport(49, 'yoga', TOGETHER, {
    levels: 4,
    skills: 'technique strength flexibility focus',
    formats: { session: [60, 12] },
  }),
  sport(50, 'pilates', TOGETHER, {
    levels: 4,
    skills: 'technique strength flexibility focus',
    formats: { session: [60, 10] },
  }),
  sport(51, 'fitness', TOGETHER, {
    levels: 4,
    skills: 'technique strength flexibility focus',
    formats: { session: [60, 10] },
  }),
  sport(52, 'dance', TOGETHER, {
    levels: 4,
    skills: 'rhythm technique flexibility',
    formats: { session: [90, 12] },
  }),
  sport(53, 'climbing', TOGETHER, {
    levels: 4,
    skills: 'technique control courage',
    formats: { session: [120, 6] },
  }),
  sport(54, 'skateboarding', TOGETHER, {
    levels: 4,
    skills: 'technique control courage',
    formats: { session: [90, 6] },
    areas: true,
  }),
  sport(55, 'rollerskating', TOGETHER, {
    levels: 4,
    skills: 'technique control courage',
    formats: { session: [90, 8] },
  }),
  sport(56, 'surfing', TOGETHER, {
    levels: 4,
    skills: 'technique control courage',
    formats: { outing: [120, 4] },
    areas: true,
  }),
  sport(57, 'standup_paddle', TOGETHER, {
    levels: 4,
    skills: 'paddling endurance rhythm',
    formats: { outing: [120, 6] },
    areas: true,
  }),
  // A full boat: twenty paddlers, the drummer and the steerer.
  sport(58, 'dragon_boat', TOGETHER, {
    positions: 'paddler steerer drummer',
    skills: 'paddling endurance rhythm',
    formats: { session: [90, 22] },
  }),
  sport(59, 'underwater_diving', TOGETHER, {
    levels: 4,
    skills: 'technique control courage',
    formats: { outing: [240, 6] },
    areas: true,
  }),
  sport(60, 'paragliding', TOGETHER, {
    levels: 4,
    skills: 'technique control courage',
    formats: { outing: [240, 4] },
    areas: true,
  }),
  sport(61, 'motorsports', TOGETHER, {
    levels: 4,
    skills: 'technique control courage',
    formats: { outing: [180, 8] },
  }),

  // Catch-all for unlisted sports; supports competitions
  sport(62, 'other', SCORECARDS, {
    levels: 4,
    skills: 'technique focus',
    formats: { session: [90, 8] },
    areas: true,
  }),
];

export const SportsCatalogue = { sports };
export const sportsById: ReadonlyMap<number, Sport> = new Map(sports.map((each) => [each.id, each]));
