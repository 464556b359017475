import { CompetitionMatchStatus, type MeetMatchScoreRecord } from '../../../contract/index.ts';
import type { Call } from '../../core/http/call.ts';
import { hook } from '../../core/events.ts';
import { conflict, notFound } from '../../core/http/errors.ts';
import { orNull } from '../../core/http/input.ts';
import { need } from '../../core/auth/permissions.ts';
import type { Routes } from '../../core/http/routes.ts';
import { publish } from '../../core/live/publish.ts';
import { matchChanged } from '../hooks.ts';
import { maySeeMeet } from '../people.ts';
import { meets } from '../stored.ts';
import { liveAudienceOf, publishMeet, scoreAudienceOf } from '../live.ts';
import { checkSetCount, setIn } from './changes.ts';
import { isSubmitted, setRecord } from './records.ts';
import { mayScore } from './rights.ts';
import { checkSeenPoints, checkSeenSets, rememberScorer } from './seenPoints.ts';
import { saveMatch, matches, matchOfSet, type Match, type MatchDraft } from './stored.ts';

/** Competition sets share these endpoints. The competitions domain implements the hooks. */
const competitionHook = () =>
  hook<[call: Call], unknown>(() => {
    throw notFound();
  });
export const competitionSets = {
  create: competitionHook(),
  read: competitionHook(),
  change: competitionHook(),
  remove: competitionHook(),
};

const meetOf = (match: Match) => meets.get(match.meet_id)!;

function checkMayScore(call: Call, match: Match): void {
  need(mayScore(match, meetOf(match), call.viewer));
  if (isSubmitted(match)) throw conflict('submitted');
}

/**
 * Reads a set's points. A request that also completes the match is a result: whoever enters only one side means 0 for the
 * other.
 */
function pointsIn({ input }: Call, held?: MeetMatchScoreRecord): MeetMatchScoreRecord {
  const set = setIn(input.raw, held);
  if (!input.has('status')) return set;
  return { ...set, team1_score: set.team1_score ?? 0, team2_score: set.team2_score ?? 0 };
}

/** Saves the match's status together with its points, if the request has both: stats count only completed matches. */
function saveSets({ input }: Call, match: Match, change: (draft: MatchDraft) => void): Match {
  const draft = structuredClone(match) as MatchDraft;
  change(draft);
  draft.status = orNull(CompetitionMatchStatus, input.integer('status')) ?? match.status;
  const kept = saveMatch(draft);
  matchChanged.emit(kept.id, kept.meet_id);
  if (kept.status !== match.status) publishMeet('load_meet_matches', meetOf(kept));
  return kept;
}

function scoreResponse(match: Match, id: string) {
  const set = match.scores.find((held) => held.id === id);
  if (!set) throw notFound();
  return setRecord(match, set);
}

/** The response to new points, which are also sent to everybody who watches. */
function publishPoints(call: Call, match: Match, id: string) {
  const score = scoreResponse(match, id);
  rememberScorer(call, score);
  const payload = { score, match_id: match.id, meet_id: match.meet_id };
  publish('load_score', payload, { users: scoreAudienceOf(meetOf(match)) });
  return score;
}

export function setRoutes(on: Routes): void {
  on.post('/competitions/scores', (call) => {
    const match = matches.get(call.input.text('match_id') ?? '');
    if (!match) return competitionSets.create(call);
    checkMayScore(call, match);
    const held = match.scores.find(({ id }) => id === call.input.raw.id);
    if (held) return scoreResponse(match, held.id);
    checkSeenSets(call, match.scores);
    checkSetCount(match.scores.length + 1);
    const set = pointsIn(call);
    const kept = saveSets(call, match, (draft) => void draft.scores.push(set));
    return publishPoints(call, kept, set.id);
  });

  on.get('/competitions/scores/:set', (call) => {
    const match = matchOfSet(call.param('set'));
    if (!match) return competitionSets.read(call);
    need(maySeeMeet(call.viewer, meetOf(match)));
    return [scoreResponse(match, call.param('set'))];
  });

  on.put('/competitions/scores/:set', (call) => {
    const id = call.param('set');
    const match = matchOfSet(id);
    if (!match) return competitionSets.change(call);
    checkMayScore(call, match);
    const held = match.scores.find((set) => set.id === id)!;
    const wanted = pointsIn(call, held);
    checkSeenPoints(call, held, wanted);
    const kept = saveSets(call, match, (draft) => {
      draft.scores = draft.scores.map((set) => (set.id === id ? wanted : set));
    });
    return publishPoints(call, kept, id);
  });

  on.del('/competitions/scores/:set', (call) => {
    const id = call.param('set');
    const match = matchOfSet(id);
    if (!match) return competitionSets.remove(call);
    checkMayScore(call, match);
    const kept = saveSets(call, match, (draft) => {
      draft.scores = draft.scores.filter((held) => held.id !== id);
    });
    publish('load_meet_matches', { meet_id: kept.meet_id }, { users: liveAudienceOf(meetOf(kept)) });
  });
}
