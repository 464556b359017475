import {
  CompetitionMatchStatus,
  hasCounted,
  RACQUET_SPORTS,
  sportsById,
  type Id,
  type Uuid,
} from '../../contract/index.ts';
import { competitionMatches, competitions, maySeeCompetition } from '../competitions/index.ts';
import { clock } from '../core/clock.ts';
import { collection } from '../core/data/db.ts';
import type { User } from '../core/data/users.ts';
import { maySeeMeet, meetMatches, meets } from '../meets/index.ts';
import { competitionFacts } from './competitionFacts.ts';
import { entriesOfMatch, type Entry } from './entries.ts';
import { winnerOf, type Facts } from './facts.ts';
import { postEntries, reverseEntries, teamOf, type Stamp } from './ledger.ts';
import { meetFacts } from './meetFacts.ts';
import { playedMatches } from './played.ts';

/** A finished match's contribution to the ledger. */
interface CountedMatch extends Stamp {
  /** The match's id. */
  id: Uuid;
  activity: string;
  entries: Entry[];
}

export const counted = collection<CountedMatch>('counted_matches', {
  indexes: ['activity', 'time', ['community_id', 'time'], ['community_id', 'sport_id', 'time']],
});

/** Returns a memoised check of whether the viewer may see an activity. */
export function visibilityCheckFor(viewer: User): (activity: string) => boolean {
  const known = new Map<string, boolean>();
  return (activity) => {
    const [, kind, id] = /^(\w+)\.(.+)$/.exec(activity)!;
    const isSeen = () => {
      if (kind === 'meet') return maySeeMeet(viewer, meets.get(Number(id))!);
      return maySeeCompetition(viewer, competitions.get(id!)!);
    };
    if (!known.has(activity)) known.set(activity, isSeen());
    return known.get(activity)!;
  };
}

export function factsOf(id: Uuid): Facts | null {
  const played = playedMatches.get(id)?.sides;
  return meetFacts(id, played) ?? competitionFacts(id, played);
}

type Players = Facts['record']['team1']['players'];

interface PartialResult {
  winner: 0 | 1 | 2;
  sides: readonly [Players, Players];
}

/**
 * What counts as a match of its own. In racquet sports the sets of a team match may have different players, and each wins
 * or loses only what they played.
 */
function resultsOf({ record }: Facts): PartialResult[] {
  const { scores, sport_id, team1, team2 } = record;
  const winner = record.winner ?? 0;
  if (!RACQUET_SPORTS.includes(sportsById.get(sport_id)!.key))
    return [{ winner, sides: [team1.players, team2.players] }];
  const idsOf = (players: Players) => players.map(({ context_id }) => context_id).toSorted();
  const groups = Map.groupBy(scores.filter(hasCounted), ({ team1_players, team2_players }) =>
    JSON.stringify([idsOf(team1_players), idsOf(team2_players)]),
  );
  return [...groups.values()].map((sets) => ({
    winner: groups.size === 1 ? winner : (winnerOf(sets) ?? 0),
    sides: [sets[0]!.team1_players, sets[0]!.team2_players],
  }));
}

function sideOf(all: Players, absent: Facts['absent']): { users: Id[]; team: Id | null } {
  const players = all.filter(({ context_id }) => !absent.has(context_id));
  const users = [...new Set(players.flatMap(({ user_id }) => user_id ?? []))];
  const isKnown = users.length > 0 && users.length === players.length;
  return { users, team: isKnown ? teamOf(users) : null };
}

const matchOf = (id: Uuid) => meetMatches.get(id) ?? competitionMatches.get(id);

/** Remembers who played, until the scores are cleared: a match is reopened to correct its result. */
function recordPlayers(id: Uuid, facts: Facts | null): void {
  const before = playedMatches.get(id);
  if (facts) {
    const [one, two] = facts.definitions;
    const { team1, team2 } = facts.record;
    const sides = [
      { definition: one, players: team1.players },
      { definition: two, players: team2.players },
    ] as const;
    const now = structuredClone({ id, sides }) as never;
    if (JSON.stringify(before) !== JSON.stringify(now)) playedMatches.add(now);
  } else if (before && !matchOf(id)?.scores.some(hasCounted)) playedMatches.remove(id);
}

/** The participants who played the finished matches of an activity, without guests, and the users behind them. */
export const recordedPeople = (activity: string): [participant: Id | Uuid, user: Id | null][] =>
  playedMatches
    .all(counted.where({ activity }).map(({ id }) => id))
    .flatMap(({ sides }) => sides.flatMap(({ players }) => players))
    .filter(({ plus_one }) => !plus_one)
    .map(({ context_id, user_id }) => [context_id, user_id]);

/** Null for a match that does not count. */
function countingOf(id: Uuid): Omit<CountedMatch, 'id' | 'counted_at'> | null {
  // Fast path: most changes are to matches that are not completed.
  const found = matchOf(id)?.status === CompetitionMatchStatus.Completed ? factsOf(id) : null;
  const facts = found?.isFinished ? found : null;
  recordPlayers(id, facts);
  if (!facts) return null;
  const { activity, record } = facts;
  const { sport_id, community_id, datetime: time, context_datetime: start } = record;
  const entries = resultsOf(facts).flatMap(({ winner, sides: [one, two] }) => {
    const sides = [sideOf(one, facts.absent), sideOf(two, facts.absent)] as const;
    return entriesOfMatch({ match_id: id, activity, winner, sides });
  });
  return {
    activity,
    sport_id,
    community_id,
    time,
    start,
    entries,
  };
}

/** Reverses the match's previous ledger entries, and posts its current ones. */
export function recountMatch(id: Uuid): void {
  const before = counted.get(id);
  const now = countingOf(id);
  if (!before && !now) return;
  const counted_at = before?.counted_at ?? clock.now();
  if (before && now && JSON.stringify({ id, ...now, counted_at }) === JSON.stringify(before)) return;
  if (before) reverseEntries(before.entries, before);
  if (!now) return counted.remove(id);
  postEntries(now.entries, { ...now, counted_at });
  counted.add({ id, ...now, counted_at });
}
