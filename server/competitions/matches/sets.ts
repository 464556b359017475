import { isDeepStrictEqual } from 'node:util';
import {
  CompetitionMatchStatus,
  CompetitionScoreType,
  CompetitionTeamMemberStatus,
  isUuid,
  MOST_SETS,
  MAX_LENGTH,
  type CompetitionScoreRecord,
  type Uuid,
} from '../../../contract/index.ts';
import type { Call } from '../../core/http/call.ts';
import { clock } from '../../core/clock.ts';
import type { Frozen } from '../../core/data/db.ts';
import { conflict, invalid, notFound } from '../../core/http/errors.ts';
import { Input, orNull, shortLine } from '../../core/http/input.ts';
import { need } from '../../core/auth/permissions.ts';
import { publish } from '../../core/live/publish.ts';
import {
  checkSeenPoints,
  competitionSets,
  matchOfSet as meetMatchOfSet,
  rememberScorer,
} from '../../meets/index.ts';
import type { User } from '../../core/data/users.ts';
import { requireVisibleCompetition } from '../access.ts';
import { hidesRoster, participantIdOf } from '../hiddenRoster.ts';
import { matchChanged } from '../hooks.ts';
import { isCaptainOf, mayManageMatch } from '../people.ts';
import { setRecord } from '../records.ts';
import { competitions, saveMatch, matches, matchOfSet, members, teams, type Match } from '../stored.ts';
import { publishMatch, scoreAudienceOf } from '../live.ts';

type Set = Match['scores'][number];

const MOST_POINTS = 100_000;

function existingMatchOfSet(call: Call): Match {
  const match = matchOfSet(call.param('set'));
  if (!match) throw notFound();
  return match;
}

function checkMayScore(call: Call, match: Match): void {
  need(mayManageMatch(match, call.viewer));
  if (match.status === CompetitionMatchStatus.Completed) throw conflict('completed');
}

/** Reads a set's scores, type and label. Absent fields keep their values. */
function pointsIn(input: Input, held: Set): Set {
  const sent = input.fields({ team1_score: 'integer', team2_score: 'integer', label: 'text' });
  for (const points of [sent.team1_score, sent.team2_score])
    if (points != null && (points < 0 || points > MOST_POINTS)) throw invalid();
  return {
    ...held,
    ...(sent.team1_score !== undefined && { team1_score: sent.team1_score }),
    ...(sent.team2_score !== undefined && { team2_score: sent.team2_score }),
    ...(sent.label !== undefined && { label: shortLine(sent.label, MAX_LENGTH.label) }),
    score_type: orNull(CompetitionScoreType, input.integer('score_type')) ?? held.score_type,
  };
}

const saveSets = (match: Match, scores: readonly Set[]): Match => {
  const kept = saveMatch({ ...match, scores, updated_at: clock.now() });
  matchChanged.emit(kept.id, kept.competition_id);
  return kept;
};

const storedSet = (match: Match, id: string): Set | null => match.scores.find((set) => set.id === id) ?? null;

/** Publishes the set itself, so that clients don't need to refetch it, unless they may not all see its players. */
function publishSet(match: Match, id: Uuid, viewer: User): Frozen<CompetitionScoreRecord> {
  const { id: match_id, competition_id } = match;
  if (hidesRoster(competitions.get(competition_id)!)) publishMatch('load_match', match);
  else {
    const payload = { score: storedSet(match, id) as CompetitionScoreRecord, match_id, competition_id };
    publish('load_score', payload, { users: scoreAudienceOf(competition_id) });
  }
  return setRecord(match, id, viewer)!;
}

competitionSets.create.implement((call) => {
  const { input } = call;
  const match = matches.get(input.text('match_id') ?? '');
  if (!match) throw notFound();
  checkMayScore(call, match);
  const id = isUuid(input.raw.id) ? input.raw.id : crypto.randomUUID();
  const held = setRecord(match, id, call.viewer);
  if (held) return held;
  if (match.scores.length >= MOST_SETS) throw conflict('too_many_sets');
  // Otherwise the stats of somebody else's set could be cleared with this one.
  if (matchOfSet(id) || meetMatchOfSet(id)) throw invalid();
  const empty: Set = {
    id,
    match_id: match.id,
    created_at: input.integer('created_at') ?? clock.now(),
    score_type: CompetitionScoreType.Standard,
    team1_score: null,
    team2_score: null,
    label: null,
    participants: [],
  };
  const set = pointsIn(input, empty);
  rememberScorer(call, set);
  return publishSet(saveSets(match, [...match.scores, set]), id, call.viewer);
});

competitionSets.read.implement((call) => {
  const match = existingMatchOfSet(call);
  requireVisibleCompetition(call, competitions.get(match.competition_id)!);
  return [setRecord(match, call.param('set'), call.viewer)];
});

/** Throws a 409 if the points were counted for a team that has left since, and whose match others play now. */
function checkSeenTeams({ input }: Call, match: Match): void {
  const seen = new Input(input.record('seen') ?? {});
  const isOther = (name: 'team1_id' | 'team2_id') => seen.has(name) && seen.text(name) !== match[name];
  if (isOther('team1_id') || isOther('team2_id')) throw conflict('points_changed');
}

competitionSets.change.implement((call) => {
  const match = existingMatchOfSet(call);
  need(mayManageMatch(match, call.viewer));
  const id = call.param('set');
  const held = storedSet(match, id)!;
  const wanted = pointsIn(call.input, held);
  checkSeenTeams(call, match);
  // Two people often report one match. Whoever is late with the same result would worry about a refusal.
  const isFinal = match.status === CompetitionMatchStatus.Completed;
  if (isFinal && isDeepStrictEqual(wanted, held)) return setRecord(match, id, call.viewer)!;
  checkMayScore(call, match);
  checkSeenPoints(call, held, wanted);
  rememberScorer(call, wanted);
  const scores = match.scores.map((set) => (set === held ? wanted : set));
  return publishSet(saveSets(match, scores), id, call.viewer);
});

competitionSets.remove.implement((call) => {
  const match = existingMatchOfSet(call);
  checkMayScore(call, match);
  const id = call.param('set');
  const kept = saveSets(
    match,
    match.scores.filter((set) => set.id !== id),
  );
  publishMatch('load_match', kept);
});

/**
 * Sets the line-up of a set. Captains may change only their own side. `team_numbers` are the sides that the request is
 * about; the app's earlier versions send both sides, and none.
 */
export function changeLineUp(call: Call): Frozen<CompetitionScoreRecord> {
  const match = existingMatchOfSet(call);
  const { viewer, input } = call;
  const sides = [match.team1_id, match.team2_id];
  const isOpen = (side: number) => {
    const team = teams.get(sides[side - 1] ?? '');
    return mayManageMatch(match, viewer) || (team != null && isCaptainOf(team, viewer));
  };
  const isMeant = (side: number) =>
    isOpen(side) && (!input.has('team_numbers') || input.integers('team_numbers').includes(side));
  need(isOpen(1) || isOpen(2));
  const id = call.param('set');
  if (!input.has('participants')) return setRecord(match, id, viewer)!;
  const isPlayer = (side: number, participantId: string) =>
    members
      .where({ competition_participant_id: participantId })
      .some(
        ({ team_id, status }) =>
          team_id === sides[side - 1] && status === CompetitionTeamMemberStatus.Approved,
      );
  const sent = new Map(
    input.records('participants').map((record) => {
      const entry = new Input(record);
      const side = entry.integer('team_number') === 1 ? (1 as const) : (2 as const);
      return [participantIdOf(entry.text('competition_participant_id') ?? ''), side];
    }),
  );
  const participants = [
    ...storedSet(match, id)!.participants.filter(({ team_number }) => !isMeant(team_number)),
    ...Array.from(sent, ([competition_participant_id, team_number]) => ({
      competition_participant_id,
      team_number,
    })).filter(
      ({ competition_participant_id, team_number }) =>
        isMeant(team_number) && isPlayer(team_number, competition_participant_id),
    ),
  ];
  const scores = match.scores.map((each) => (each.id === id ? { ...each, participants } : each));
  return publishSet(saveSets(match, scores), id, viewer);
}
