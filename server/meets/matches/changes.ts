import { randomUUID } from 'node:crypto';
import {
  CompetitionMatchSourceType,
  CompetitionMatchStatus,
  CompetitionScoreType,
  CompetitionTeamContextType,
  isUuid,
  MeetParticipantTeam,
  MOST_SETS,
  MOST_PICKED_PLAYERS,
  type MeetMatchRecord,
  type MeetMatchScoreRecord,
  type Uuid,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { conflict, invalid, notFound } from '../../core/http/errors.ts';
import { atMost, Input, oneOf, orNull } from '../../core/http/input.ts';
import { publish } from '../../core/live/publish.ts';
import { isOfCompetition, matchChanged } from '../hooks.ts';
import { isIn } from '../rules/spots.ts';
import type { Entry, Meet } from '../stored.ts';
import { liveAudienceOf, publishMeet } from '../live.ts';
import { isSubmitted } from './records.ts';
import {
  deleteMatch,
  saveMatch,
  matches,
  matchesOf,
  matchOfSet,
  type Match,
  type MatchDraft,
} from './stored.ts';

const { MeetCustom, MeetTeam } = CompetitionTeamContextType;
const MOST_MATCHES = 2500;

type Side = MeetMatchRecord['team_1'];
const openSide = (): Side => ({ id: randomUUID(), context_type: null, context_id: null, members: [] });

/** Reads a side: a preset team, manually picked players, or empty. Whoever is no longer in stays in their match. */
function sideIn(sent: Record<string, unknown> | null, meet: Meet, held: Match | null): Side {
  if (!sent) return openSide();
  const side = new Input(sent);
  const id = isUuid(sent.id) ? sent.id : randomUUID();
  const context_type = orNull(CompetitionTeamContextType, side.integer('context_type'));
  if (context_type === MeetTeam) {
    const context_id = oneOf(MeetParticipantTeam, side.text('context_id'));
    return { id, context_type, context_id, members: [] };
  }
  if (context_type !== MeetCustom) return { ...openSide(), id };
  const before = held ? [...held.team_1.members, ...held.team_2.members] : [];
  const played = new Set(before.map((member) => member.meet_participant_id));
  const mayPlay = (entry: Entry) => isIn(entry) || played.has(entry.id);
  const known = new Set(meet.participants.filter(mayPlay).map((entry) => entry.id));
  const picked = side
    .records('members')
    .map((member) => new Input(member).integer('meet_participant_id') ?? 0);
  const members = atMost([...new Set(picked)], MOST_PICKED_PLAYERS)
    .filter((member) => known.has(member))
    .map((meet_participant_id) => ({ meet_participant_id }));
  return { id, context_type, context_id: null, members };
}

/** Accepts a client-generated id unless it is taken, so that nobody can overwrite another match or set. */
function newId(sent: unknown): Uuid {
  if (!isUuid(sent)) return randomUUID();
  if (matches.get(sent) || matchOfSet(sent) || isOfCompetition(sent)) throw invalid();
  return sent;
}

export function checkSetCount(count: number): void {
  if (count > MOST_SETS) throw conflict('too_many_sets');
}

export function setIn(sent: Record<string, unknown>, held?: MeetMatchScoreRecord): MeetMatchScoreRecord {
  const set = new Input(sent);
  const points = set.fields({ team1_score: 'number', team2_score: 'number' });
  const checked = (value: number | null | undefined, before: number | null = null) => {
    if (value === undefined) return before;
    if (value != null && (value < 0 || value > 100_000)) throw invalid();
    return value;
  };
  const score_type =
    sent.score_type == null ? held?.score_type : oneOf(CompetitionScoreType, sent.score_type);
  return {
    ...(score_type !== undefined && { score_type }),
    id: held?.id ?? newId(sent.id),
    created_at: held?.created_at ?? set.integer('created_at') ?? clock.now(),
    team1_score: checked(points.team1_score, held?.team1_score),
    team2_score: checked(points.team2_score, held?.team2_score),
  };
}

/** Reads a match from the request. What is absent stays as it is, and so do its DUPR submissions. */
function matchIn(
  sent: Record<string, unknown>,
  meet: Meet,
  held: Match | null,
): Omit<MatchDraft, 'id' | 'place'> {
  const input = new Input(sent);
  const before = held && (structuredClone(held) as MatchDraft);
  const orHeld = <Key extends keyof MatchDraft>(key: Key, read: () => MatchDraft[Key]) =>
    before && !input.has(key) ? before[key] : read();
  const sets = input.records('scores');
  checkSetCount(sets.length);
  const setOf = (set: Record<string, unknown>) =>
    setIn(
      set,
      held?.scores.find(({ id }) => id === set.id),
    );
  return {
    meet_id: meet.id,
    name: held?.name ?? null,
    round: orHeld('round', () => input.integer('round') || null),
    sublocation_idx: orHeld('sublocation_idx', () => input.integer('sublocation_idx')),
    source_type:
      held?.source_type ??
      orNull(CompetitionMatchSourceType, input.integer('source_type')) ??
      CompetitionMatchSourceType.User,
    status:
      orNull(CompetitionMatchStatus, input.integer('status')) ??
      held?.status ??
      CompetitionMatchStatus.Pending,
    team_1: orHeld('team_1', () => sideIn(input.record('team_1'), meet, held)),
    team_2: orHeld('team_2', () => sideIn(input.record('team_2'), meet, held)),
    scores: orHeld('scores', () => sets.map(setOf)),
    integrations: before?.integrations ?? [],
  };
}

const nextPlace = (meet: Meet) => (matchesOf(meet.id).at(-1)?.place ?? 0) + 1;

export function addMatches(meet: Meet, added: readonly Omit<MatchDraft, 'id' | 'place'>[]): Match[] {
  if (matchesOf(meet.id).length + added.length > MOST_MATCHES) throw invalid('too_many');
  const first = nextPlace(meet);
  const stored = added.map((match, index) => saveMatch({ ...match, id: randomUUID(), place: first + index }));
  for (const { id } of stored) matchChanged.emit(id, meet.id);
  return stored;
}

/** Upserts the matches that the organiser created or previewed. New rounds are numbered on from `after`. */
export function saveMatches(meet: Meet, sent: readonly Record<string, unknown>[], after?: number): Match[] {
  const before = new Map(matchesOf(meet.id).map((match) => [match.id, match]));
  if (before.size + sent.length > MOST_MATCHES) throw invalid('too_many');
  let place = nextPlace(meet);
  const stored = sent.map((record) => {
    const held = before.get(record.id as Uuid) ?? null;
    // This new match is stored already: the first response was lost.
    if (held && after !== undefined) return held.id;
    const id = held?.id ?? newId(record.id);
    // The app's new matches name their meet. This one was deleted while somebody changed it.
    if (!held && record.id !== undefined && record.meet_id === undefined) throw notFound();
    if (held && isSubmitted(held)) throw conflict('submitted');
    const match = matchIn(record, meet, held);
    const round = match.round && match.round + (after ?? 0);
    saveMatch({ ...match, id, round, place: held?.place ?? place++ });
    matchChanged.emit(id, meet.id);
    return id;
  });
  publishMeet('load_meet_matches', meet);
  return matches.all(stored);
}

export function changeMatch(meet: Meet, match: Match, change: Partial<Omit<Match, 'id'>>): Match {
  if (isSubmitted(match)) throw conflict('submitted');
  const changed = saveMatch({ ...match, ...change });
  matchChanged.emit(match.id, meet.id);
  publishMeet('load_meet_matches', meet);
  return changed;
}

/** Reads the sides under the keys that the match editor uses. */
export const sidesIn = (input: Input, meet: Meet, held: Match) => ({
  ...(input.has('team1') && { team_1: sideIn(input.record('team1'), meet, held) }),
  ...(input.has('team2') && { team_2: sideIn(input.record('team2'), meet, held) }),
});

export function deleteMatches(meet: Meet, removed: readonly Match[]): void {
  const users = removed.length ? liveAudienceOf(meet) : [];
  for (const { id } of removed) {
    deleteMatch(id);
    matchChanged.emit(id, meet.id);
    publish('unload_match', { match_id: id, meet_id: meet.id }, { users });
  }
  publishMeet('load_meet_matches', meet);
}
