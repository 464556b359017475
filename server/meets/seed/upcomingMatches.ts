import {
  CompetitionTeamContextType,
  MeetMatchGeneratorScheme,
  MeetParticipantStatus,
} from '../../../contract/index.ts';
import type { World } from '../../world/World.ts';
import {
  answers,
  crowdOf,
  DAY,
  formatFor,
  HOUR,
  LOS_ANGELES,
  meetOf,
  plan,
  playRounds,
  Sports,
  venueFor,
} from './gathering.ts';

const { PresetTeams, RotatingPartners } = MeetMatchGeneratorScheme;

interface Upcoming {
  name: string;
  notes: string;
  format?: number;
  sport: number;
  size: number;
  inDays: number;
  hour: number;
  hours: number;
}

/** A full meet that Omar hosts. Its name is also its key. */
function fill(world: World, { name, notes, format, sport, size, inDays, hour, hours }: Upcoming): void {
  const planned = world.now - 3 * DAY;
  plan(world, name, world.person('omar'), planned, {
    name,
    notes,
    sport_format_id: format,
    community_id: LOS_ANGELES,
    sport_id: sport,
    start_datetime: world.on(LOS_ANGELES, inDays, hour),
    duration: hours * HOUR,
    num_players: size,
    host_status: MeetParticipantStatus.Approved,
    location: venueFor(LOS_ANGELES, sport, 1),
  });
  answers(
    world,
    name,
    crowdOf(world, LOS_ANGELES, sport, planned).slice(0, size - 1),
    planned + HOUR,
    {},
    HOUR,
  );
}

/** Upcoming meets whose matches are already generated. */
export function upcomingMatches(world: World): void {
  const omar = world.person('omar');
  const drawn = world.now - 20 * HOUR;

  const marathon = 'All-day round robin';
  fill(world, {
    name: marathon,
    notes: 'Everybody plays with everybody. Enter your own scores, and take lunch when you have a gap.',
    sport: Sports.pickleball,
    size: 32,
    inDays: 12,
    hour: 9,
    hours: 8,
  });
  world.at(drawn, () =>
    playRounds(world, marathon, omar, { scheme: RotatingPartners, courts: 8, played: 0 }),
  );
  world.at(drawn, () =>
    world.as(omar).put(`/meets/${meetOf(world, marathon).id}/player_scoring`, { allow_player_scoring: true }),
  );

  const hoops = 'Mystery teams 3v3';
  const teams = ['red_team', 'blue_team', 'green_team', 'white_team'];
  fill(world, {
    name: hoops,
    notes: 'Four teams of three, drawn from a hat. You find out who is with you an hour before.',
    format: formatFor(Sports.basketball, 6),
    sport: Sports.basketball,
    size: 12,
    inDays: 11,
    hour: 18,
    hours: 2,
  });
  world.at(drawn, async () => {
    const { id, participants } = meetOf(world, hoops);
    const assignment = participants.map((entry, index) => ({
      id: entry.id,
      tid: teams[index % teams.length],
      pid: null,
    }));
    await world.as(omar).put(`/meets/${id}/teams`, { teams: assignment, blind_teams: HOUR });
    await playRounds(world, hoops, omar, { scheme: PresetTeams, courts: 2, teams, played: 0 });
    // A manually added challenge match, whose opponent is still open.
    const team_1 = { context_type: CompetitionTeamContextType.MeetTeam, context_id: teams[0] };
    const challenge = { round: 4, sublocation_idx: 0, team_1, scores: [{}] };
    await world.as(omar).put(`/meets/${id}/matches/generate`, { matches: [challenge], reset: false });
  });
}
