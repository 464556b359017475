/*
 * Holds the steps that the meet seeders share: choosing people and venues, creating a meet,
 * answering, deciding and playing. `plan` remembers the new meet's id under a key, and the later
 * steps find the meet through `meetOf` with that key. They are scheduled callbacks, so a meet has
 * to be planned for an earlier time than the answers to it.
 */
import {
  communitiesById,
  GroupType,
  GroupVisibility,
  MeetParticipantStatus,
  MeetParticipantType,
  sportsById,
  wallTimeAt,
  type Id,
  type MeetMatchGeneratorScheme,
  type MeetMatchRecord,
  type MeetParticipantRecord,
} from '../../../contract/index.ts';
import { clubs, type Club } from '../../groups/index.ts';
import { placesIn } from '../../maps/places.ts';
import type { Person, World } from '../../world/World.ts';
import { meets } from '../stored.ts';

export const HO_CHI_MINH_CITY = 1;
export const LOS_ANGELES = 4;
/**
 * Seconds, like the Unix times these are added to.
 */
export const HOUR = 3600;
export const DAY = 24 * HOUR;

export const Sports = {
  badminton: 1,
  tennis: 2,
  volleyball: 6,
  basketball: 8,
  football: 9,
  pickleball: 36,
  golf: 43,
};
const { badminton, basketball, football, golf, pickleball, tennis, volleyball } = Sports;

/** Matches the names of venues that suit each sport. */
const SUITS: Record<number, RegExp> = {
  [badminton]: /cầu lông|thi đấu|gym|hall|shuttle/i,
  [pickleball]: /pickle|paddle|courts/i,
  [tennis]: /quần vợt|tennis|courts/i,
  [basketball]: /bóng rổ|basketball|gym|fieldhouse/i,
  [football]: /sân bóng|futsal|field|pitch|park|green/i,
  [volleyball]: /sands|beach|công viên|park/i,
  [golf]: /golf/i,
};

/**
 * Without a venue whose name suits the sport, any place in the town will do. `turn` wraps around:
 * with three fitting venues, turn 7 gives the second. The town needs at least one place.
 */
export function venueFor(community: number, sport: number, turn: number) {
  const all = placesIn(community);
  const fitting = all.filter(({ name }) => SUITS[sport]?.test(name));
  const venues = fitting.length ? fitting : all;
  return venues[turn % venues.length]!;
}

/** The next occurrence of a weekday (Monday 1 to Sunday 7), minus `weeksAgo` weeks. */
export function weekdayAt(world: World, community: number, weekday: number, hour: number, weeksAgo: number) {
  // Today counts as the next occurrence, even if the hour has passed. On a Friday (5), Wednesday
  // (3) is (3 - 5 + 7) % 7 = 5 days ahead; one week ago makes that -2, and -1 weeks ago makes it
  // 12.
  const today = wallTimeAt(world.now, communitiesById.get(community)!.timezone).weekday;
  return world.on(community, ((weekday - today + 7) % 7) - weeksAgo * 7, hour);
}

/** The oldest public club of the town for this sport. */
export const clubFor = (community_id: number, sport: number): Club | undefined =>
  clubs
    .where({ community_id })
    .filter(
      (club) =>
        club.sport_id === sport &&
        club.type === GroupType.Standard &&
        club.visibility === GroupVisibility.Public,
    )
    .toSorted((a, b) => a.id - b.id)[0];

/** The town's people who had joined before `by`, excluding demo accounts. Players of the sport come first. */
export function crowdOf(world: World, community: number, sport: number, by = world.now): Person[] {
  // People must have joined more than a full day before `by`, not just before it.
  const people = world.of(community).filter(({ key, joined }) => key == null && joined < by - DAY);
  const plays = (person: Person) => Number(person.sports.includes(sport));
  // The sort is stable, so two calls with the same arguments give the same order, and callers can
  // take separate slices without picking somebody twice. People who don't play the sport still
  // follow at the end.
  return people.toSorted((a, b) => plays(b) - plays(a));
}

/** The format for that many players, such as seven a side for 14. Undefined selects the sport's default. */
export const formatFor = (sport: number, spots: number): Id | undefined =>
  sportsById.get(sport)!.formats.find(({ default_player_count }) => default_player_count === spots)?.id;

/** Creates a meet as the editor would, and registers its id under `key`. */
export function plan(world: World, key: string, host: Person, at: number, meet: object): void {
  // `meet` must contain both fields, because the format is looked up right away, before the meet
  // is created.
  const { sport_id, num_players } = meet as { sport_id: Id; num_players: number };
  const sport_format_id = formatFor(sport_id, num_players);
  // `meet` is spread last, so a caller can override the defaults, such as turning off automatic
  // approval. The key is known only after this callback has run.
  world.at(world.daytime(host.community, at), async () => {
    const { id } = await world
      .as(host)
      .post<{ id: Id }>('/meets', { auto_approval: true, allow_plus_one: true, sport_format_id, ...meet });
    world.remember(`meet ${key}`, id);
  });
}

/**
 * Call this inside a scheduled callback, not while scheduling, since the id is not remembered
 * until `plan`'s callback has run.
 */
export const meetOf = (world: World, key: string) => meets.get(world.recall<Id>(`meet ${key}`))!;

/** Schedules the people's RSVPs, a few hours apart. */
export function answers(
  world: World,
  key: string,
  people: readonly Person[],
  from: number,
  answer: object = {},
  pause = 2 * HOUR,
): void {
  // With the default pause, the third person answers four hours after `from`. `answer` is spread
  // last and can replace the status or the type of entry.
  for (const [turn, person] of people.entries())
    world.at(world.daytime(person.community, from + turn * pause), () =>
      world.as(person).post(`/meets/${meetOf(world, key).id}/participants`, {
        ref_type: MeetParticipantType.User,
        ref_id: person.id,
        status: MeetParticipantStatus.Approved,
        ...answer,
      }),
    );
}

/**
 * The person must have an entry already; otherwise this throws.
 */
export const entryIdOf = (world: World, key: string, person: Person): Id =>
  meetOf(world, key).participants.find(({ reference_id }) => reference_id === person.id)!.id;

/** A host changes a participant's entry. */
export const decide = (
  world: World,
  key: string,
  host: Person,
  person: Person,
  change: Partial<MeetParticipantRecord>,
) =>
  world.as(host).put(`/meets/${meetOf(world, key).id}/participants/${entryIdOf(world, key, person)}`, change);

interface Rounds {
  scheme: MeetMatchGeneratorScheme;
  courts: number;
  rounds?: number;
  teams?: string[];
  /** How many of the matches have a result already. */
  played?: number;
}

/** Generates matches and enters their results. */
export async function playRounds(world: World, key: string, host: Person, wish: Rounds): Promise<void> {
  const { id, participants, sport_id } = meetOf(world, key);
  const goal = sport_id === badminton ? 21 : 11;
  const path = `/meets/${id}/matches`;
  const { matches } = await world.as(host).post<{ matches: MeetMatchRecord[] }>(`${path}/generate`, {
    scheme: wish.scheme,
    sublocations: Array.from({ length: wish.courts }, (_, court) => court),
    participant_ids: participants
      .filter(({ status }) => status === MeetParticipantStatus.Approved)
      .map((entry) => entry.id),
    team_ids: wish.teams ?? [],
    limit_rounds: wish.rounds ?? null,
    ranking_criteria: 'wins',
    persist: true,
  });
  // Without `played`, the slice takes all matches, so each gets a result.
  for (const match of matches.slice(0, wish.played)) {
    // The loser stays at least two points behind: at most 9 in a game to 11, or 19 in badminton.
    const loser = world.random.between(goal - 9, goal - 2);
    const [team1_score, team2_score] = world.random.chance(0.5) ? [goal, loser] : [loser, goal];
    await world.as(host).put(`/competitions/scores/${match.scores[0]!.id}`, { team1_score, team2_score });
    await world.as(host).put(`${path}/${match.id}`, { status: 3 });
  }
}
