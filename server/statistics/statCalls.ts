/*
 * Changes the stats of players in a set and serves their summary as data or as an image. A change
 * first finds out whether the set belongs to a meet or to a competition, and from then on both
 * share one context of set, match, activity and stage. That context decides under which sums the
 * stat is counted, and the summary asks for the same activity key. Changes in a competition are
 * also published live, with fresh sums for the set and the match.
 */
import {
  ALL_STAGES,
  CompetitionStage,
  CompetitionStatsSummaryFormat,
  SportStatType,
  sportsById,
  type Id,
  type Uuid,
} from '../../contract/index.ts';
import {
  scoreAudienceOf,
  competitionMatchOfSet,
  competitionParticipants,
  competitions,
  maySeeCompetition,
  mayManageMatch,
} from '../competitions/index.ts';
import type { Call } from '../core/http/call.ts';
import { clock } from '../core/clock.ts';
import { invalid, notFound } from '../core/http/errors.ts';
import { oneOf } from '../core/http/input.ts';
import { later, Reply } from '../core/http/reply.ts';
import { need } from '../core/auth/permissions.ts';
import { publish } from '../core/live/publish.ts';
import { matchOfSet, maySeeMeet, mayScore, meets } from '../meets/index.ts';
import { statsPicture } from './picture.ts';
import { addToStat, countsIn, summarised, type StatContext } from './stats.ts';

/**
 * The largest step in one request, in either direction: 1000 is accepted and 1001 refused. It is
 * no limit on the sum.
 */
const MOST = 1000;

/** Only recorded stats can be changed, not computed ones. */
function checkedStat(sportId: Id, id: Id | null): Id {
  const stat = sportsById.get(sportId)!.stats.find((each) => each.id === id);
  if (!stat || stat.type === SportStatType.Computed) throw invalid();
  return stat.id;
}

/**
 * Null means that the set isn't one of a meet, and lets the caller try the competitions. A missing
 * permission throws instead, so it doesn't lead on to that second search.
 */
function inMeet({ viewer, input }: Call, score_id: Uuid) {
  const match = matchOfSet(score_id);
  const meet = match && meets.get(match.meet_id);
  if (!match || !meet) return null;
  need(mayScore(match, meet, viewer));
  const participant = input.integer('context_id');
  // A missing or malformed id matches no participant and ends here, which is why the assertion
  // below holds.
  if (!meet.participants.some(({ id }) => id === participant)) throw invalid();
  const context: StatContext = { score_id, match_id: match.id, activity: `meet.${meet.id}`, stage: null };
  return { context, participant: participant!, sport_id: meet.sport_id, competition_id: null };
}

/**
 * The last place to look, so an unknown set is an error here and not null.
 */
function inCompetition({ viewer, input }: Call, score_id: Uuid) {
  const match = competitionMatchOfSet(score_id);
  if (!match) throw notFound();
  need(mayManageMatch(match, viewer));
  const { competition_id, id: match_id, stage } = match;
  const participant = input.text('context_id') ?? '';
  // Checks that the participant belongs to this very competition. An id from another one exists as
  // well, but must not be counted here.
  if (competitionParticipants.get(participant)?.competition_id !== competition_id) throw invalid();
  const context: StatContext = { score_id, match_id, activity: `competition.${competition_id}`, stage };
  return {
    context,
    participant,
    sport_id: competitions.get(competition_id)!.sport_id,
    competition_id,
  };
}

/** Increments or decrements a player's stat in a set. */
export function changeStat(call: Call): { count: number } {
  const { input, viewer } = call;
  const score_id = input.text('score_id') ?? '';
  const { context, participant, sport_id, competition_id } =
    inMeet(call, score_id) ?? inCompetition(call, score_id);
  const stat = checkedStat(sport_id, input.integer('sport_stat_id'));
  const diff = input.integer('diff') ?? 0;
  // A missing `diff` has become 0, which passes and returns the count without a change.
  if (Math.abs(diff) > MOST) throw invalid();
  const count = addToStat(context, participant, stat, diff);
  // Meets stop here: the live update below goes to the audience of a competition.
  if (competition_id == null) return { count };

  const { activity, match_id } = context;
  // Built after `addToStat`, so both summaries already contain the change. They are whole sums and
  // not differences, so a receiver needn't have seen the earlier ones.
  const payload = {
    score_id,
    sport_stat_id: stat,
    match_id,
    competition_id,
    timestamp: clock.nowMs(),
    source_user_id: viewer.id,
    change_id: crypto.randomUUID(),
    score_stat_summary: summarised(sport_id, countsIn({ activity, score_id })),
    match_stat_summary: summarised(sport_id, countsIn({ activity, match_id })),
  };
  publish('update_stat_summary', payload, { users: scoreAudienceOf(competition_id) });
  return { count };
}

/**
 * Null stands for no restriction, whether the stage was left out or asked for as all stages.
 */
const stageIn = (stage: string | null): CompetitionStage | null =>
  stage == null || stage === ALL_STAGES ? null : oneOf(CompetitionStage, Number(stage));

export function statsSummary({ input, viewer }: Call) {
  const [match_id, score_id] = [input.text('match_id'), input.text('score_id')];
  // A meet that is found takes precedence, and the competition id is then ignored.
  const meet = meets.get(input.integer('meet_id') ?? 0);
  const competition = meet ? null : competitions.get(input.text('competition_id') ?? '');
  if (!meet && !competition) throw notFound();
  // The permission is checked on the activity as a whole, before any filter by match, set or
  // stage.
  need(meet ? maySeeMeet(viewer, meet) : maySeeCompetition(viewer, competition!));
  const activity = meet ? `meet.${meet.id}` : `competition.${competition!.id}`;
  const { sport_id } = (meet ?? competition)!;
  const stage = stageIn(input.text('competition_stage'));
  const summary = summarised(sport_id, countsIn({ activity, match_id, score_id, stage }));
  if (input.text('format') !== CompetitionStatsSummaryFormat.JPG) return summary;
  // The rows and texts of the picture are fixed here, from the summary just read. Only the
  // rendering is put off until the reply is produced.
  const draw = statsPicture(summary, (meet ?? competition)!, viewer);
  return later(async () => new Reply(200, await draw(), { 'content-type': 'image/jpeg' }));
}
