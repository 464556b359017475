import { randomUUID } from 'node:crypto';
import {
  CompetitionMatchSourceType,
  CompetitionMatchStatus,
  MeetMatchGeneratorScheme,
  MAX_LENGTH,
} from '../../../contract/index.ts';
import { oneOf, shortLine } from '../../core/http/input.ts';
import { clock } from '../../core/clock.ts';
import type { Call } from '../../core/http/call.ts';
import { notFound } from '../../core/http/errors.ts';
import { need } from '../../core/auth/permissions.ts';
import { later, Reply } from '../../core/http/reply.ts';
import type { Routes } from '../../core/http/routes.ts';
import { meetWithManagedMatches, visibleMeet } from '../access.ts';
import { totalRounds } from '../generator/generate.ts';
import { changeMeet } from '../changes.ts';
import { managesMatches } from '../people.ts';
import { meets, type Meet } from '../stored.ts';
import { publishMeet } from '../live.ts';
import { configIn, generatedMatches } from './generate.ts';
import { addMatches, changeMatch, deleteMatches, sidesIn, saveMatches } from './changes.ts';
import { matchRecord, matchRecords } from './records.ts';
import { mayScore } from './rights.ts';
import { matches, matchesOf, type Match } from './stored.ts';
import { summaryPicture } from './summary.ts';

function matchIn(call: Call, meet: Meet): Match {
  const match = matches.get(call.param('match'));
  if (!match || match.meet_id !== meet.id) throw notFound();
  return match;
}

const isScored = ({ scores }: Match) =>
  scores.some(({ team1_score, team2_score }) => (team1_score ?? team2_score) !== null);

const lastRoundOf = (meet: Meet) => Math.max(0, ...matchesOf(meet.id).map(({ round }) => round ?? 0));

export function matchRoutes(on: Routes): void {
  on.get('/meets/generator/stats', ({ input }) => ({
    total_rounds: totalRounds(
      oneOf(MeetMatchGeneratorScheme, input.text('scheme')),
      input.integer('num_participants') ?? 0,
      // No courts selected yet: assume an unlimited number.
      input.integer('num_sublocations') || Infinity,
    ),
  }));

  on.get('/meets/:id/matches', (call) => matchRecords(matchesOf(visibleMeet(call).id)));

  on.get('/meets/:id/matches-summary', (call) => {
    const draw = summaryPicture(visibleMeet(call), call.viewer);
    return later(async () => new Reply(200, await draw(), { 'content-type': 'image/jpeg' }));
  });

  on.post('/meets/:id/matches/generate', (call) => {
    const meet = meetWithManagedMatches(call);
    const config = configIn(call.input);
    if (!call.input.flag('persist')) {
      meets.patch(meet.id, { previewed_config: config });
      const preview = generatedMatches(meet, config, 0);
      return { matches: preview.map((match) => matchRecord({ ...match, id: randomUUID(), place: 0 })) };
    }
    addMatches(meet, generatedMatches(meet, config, lastRoundOf(meet)));
    const saved = changeMeet(meet.id, { by: call.viewer.id }, (draft) => void (draft.match_config = config));
    publishMeet('load_meet_matches', saved);
    return { matches: matchRecords(matchesOf(meet.id)) };
  });

  on.put('/meets/:id/matches/generate', (call) => {
    const meet = meetWithManagedMatches(call);
    const reset = call.input.flag('reset') || call.input.has('replaced');
    const before = matchesOf(meet.id);
    const known = new Set(before.map(({ id }) => id));
    if (reset) {
      // Earlier versions of the app replace all matches.
      const replaced = call.input.has('replaced') ? new Set(call.input.texts('replaced')) : known;
      deleteMatches(
        meet,
        before.filter((match) => replaced.has(match.id) && !isScored(match)),
      );
    }
    const stored = saveMatches(meet, call.input.records('matches'), reset ? lastRoundOf(meet) : undefined);
    // The match editor saves through this endpoint too, and its matches say nothing about the generator's
    // settings.
    const isPreview = stored.some(
      ({ id, source_type }) => !known.has(id) && source_type === CompetitionMatchSourceType.Generated,
    );
    if (isPreview && meet.previewed_config)
      changeMeet(meet.id, { by: call.viewer.id }, (draft) => {
        draft.match_config = draft.previewed_config;
        draft.previewed_config = null;
      });
    return { matches: matchRecords(reset ? matchesOf(meet.id) : stored) };
  });

  on.put('/meets/:id/matches/:match', (call) => {
    const meet = visibleMeet(call);
    const match = matchIn(call, meet);
    need(mayScore(match, meet, call.viewer));
    const { input } = call;
    const sent = input.fields({
      round: 'integer',
      sublocation_idx: 'integer',
      status: 'integer',
      name: 'text',
    });
    const result = sent.status == null ? {} : { status: oneOf(CompetitionMatchStatus, sent.status) };
    // Players may change only the result.
    if (!managesMatches(meet, call.viewer)) return matchRecord(changeMatch(meet, match, result));
    const plan = {
      ...(sent.round !== undefined && { round: sent.round || null }),
      ...(sent.sublocation_idx !== undefined && { sublocation_idx: sent.sublocation_idx }),
      ...(sent.name !== undefined && { name: shortLine(sent.name, MAX_LENGTH.name) }),
      ...sidesIn(input, meet, match),
    };
    return matchRecord(changeMatch(meet, match, { ...plan, ...result }));
  });

  on.put('/meets/:id/matches/:match/reset', (call) => {
    const meet = meetWithManagedMatches(call);
    const empty = { id: randomUUID(), created_at: clock.now(), team1_score: null, team2_score: null };
    const change = { scores: [empty], status: CompetitionMatchStatus.Pending };
    return matchRecord(changeMatch(meet, matchIn(call, meet), change));
  });

  on.del('/meets/:id/matches/:match', (call) => {
    const meet = meetWithManagedMatches(call);
    const match = matches.get(call.param('match'));
    if (match?.meet_id === meet.id) deleteMatches(meet, [match]);
  });

  on.del('/meets/:id/matches', (call) => {
    const meet = meetWithManagedMatches(call);
    deleteMatches(meet, matchesOf(meet.id));
  });
}
