/*
 * Handles the requests for giving and listing kudos and for the street cred leaderboards. A
 * request about one activity first passes through visibleActivity, and one about a board through
 * whereAndWhen, so the handlers work with checked values. Boards are ranked anew for each viewer
 * without the people in that viewer's blocked set, so two viewers can see different positions.
 */
import {
  communitiesById,
  CredLeaderboardState,
  KudoReferenceType,
  MOST_ROWS,
  sportsById,
  type CredLeaderboardRankingRecord,
  type CredLeaderboardRecord,
  type CredLeaderboardSummaryRecord,
  type Id,
  type Timeframe,
  type UserKudosRecord,
} from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { sportOfDimension } from '../core/catalogue.ts';
import { clock } from '../core/clock.ts';
import { invalid, notFound } from '../core/http/errors.ts';
import { Input, oneOf } from '../core/http/input.ts';
import { blockedFor, need } from '../core/auth/permissions.ts';
import type { Routes } from '../core/http/routes.ts';
import { activityOf, type Activity } from './activities.ts';
import { cred, ranked } from './cred.ts';
import { giveKudos } from './give.ts';
import { kudos } from './stored.ts';

/**
 * Limits the rows sent for each dimension. num_ranked still counts the whole board.
 */
const IN_SUMMARY = 50;

/**
 * An unknown activity is reported as not found, and only a known one is checked for whether the
 * viewer may see it.
 */
function visibleActivity({ input, viewer }: Call): Activity {
  const type = oneOf(KudoReferenceType, input.integer('reference_type'));
  const found = activityOf(type, input.text('reference_id') ?? '');
  if (!found) throw notFound();
  need(found.maySee(viewer));
  return found;
}

/**
 * Accepts a known community with a year or a month, such as 2027 or 2027-03, and refuses other
 * forms.
 */
function whereAndWhen(input: Input): { community_id: Id; timeframe: Timeframe } {
  const [community_id, timeframe] = [input.integer('community_id') ?? 0, input.text('timeframe') ?? ''];
  if (!communitiesById.has(community_id) || !/^\d{4}(-\d\d)?$/.test(timeframe)) throw invalid();
  return { community_id, timeframe };
}

/**
 * givers maps each giver to a number of kudos, so its keys count distinct people: two from one and
 * one from another give a num_users of 2.
 */
const rankingRecord = ({
  user_id,
  score,
  num_kudos,
  givers,
}: ReturnType<typeof ranked>[number]): CredLeaderboardRankingRecord => ({
  user_id,
  score,
  num_kudos,
  num_users: Object.keys(givers).length,
});

function praiseOf({ input, viewer }: Call): UserKudosRecord[] {
  const [user_id, { community_id, timeframe }] = [input.integer('user_id') ?? 0, whereAndWhen(input)];
  const hidden = blockedFor(viewer.id);
  // A blocked person looks like one without kudos, rather than causing an error.
  if (hidden.has(user_id)) return [];
  return cred
    .where({ user_id, timeframe })
    .filter((row) => row.community_id === community_id)
    .map(({ kudo_dimension_id, score, num_kudos, givers }) => {
      // The ranking comes from the board as this viewer sees it: third place becomes second if the
      // leader is hidden. A user who is not on the board gets 0, as findIndex returns -1.
      const board = ranked({ community_id, timeframe, kudo_dimension_id }, hidden);
      return {
        kudo_dimension_id,
        score,
        ranking: board.findIndex((row) => row.user_id === user_id) + 1,
        total_kudos: num_kudos,
        sources: Object.entries(givers)
          .map(([giver, count]) => ({ user_id: Number(giver), kudos: count }))
          .toSorted((a, b) => b.kudos - a.kudos || a.user_id - b.user_id),
      };
    });
}

export function kudosRoutes(on: Routes): void {
  on.post('/kudos', (call) => {
    // A missing id becomes 0 and then has to pass the checks in giveKudos like any other.
    const wishes = call.input.records('kudos').map((sent) => {
      const kudo = new Input(sent);
      return {
        user_id: kudo.integer('user_id') ?? 0,
        kudo_dimension_id: kudo.integer('kudo_dimension_id') ?? 0,
      };
    });
    // The giver is the viewer and not a field of the request, so nobody can give kudos in another
    // person's name.
    return giveKudos(call.viewer, visibleActivity(call), wishes);
  });

  on.get('/kudos/by-reference', (call) => {
    const { type, id } = visibleActivity(call);
    // Oldest first. Kudos with equal timestamps keep the order in which they were found.
    return kudos
      .where({ reference_type: type, reference_id: id })
      .toSorted((a, b) => a.timestamp - b.timestamp);
  });
  on.get('/kudos/by-user', praiseOf);

  on.get('/leaderboards/street-cred', ({ input, viewer }): { leaderboard: CredLeaderboardRecord } => {
    const kudo_dimension_id = input.integer('kudo_dimension_id') ?? 0;
    if (!sportOfDimension(kudo_dimension_id)) throw notFound();
    const board = { ...whereAndWhen(input), kudo_dimension_id };
    return {
      leaderboard: {
        ...board,
        state: CredLeaderboardState.Latest,
        updated_at: clock.now(),
        rankings: ranked(board, blockedFor(viewer.id)).slice(0, MOST_ROWS).map(rankingRecord),
      },
    };
  });

  on.get('/leaderboards/summary', ({ input, viewer }): CredLeaderboardSummaryRecord[] => {
    const sport = sportsById.get(input.integer('sport_id') ?? 0);
    if (!sport) throw notFound();
    const hidden = blockedFor(viewer.id);
    const scope = whereAndWhen(input);
    // A dimension without any ranked user still gets an entry, with a num_ranked of 0 and no rows.
    return sport.kudo_dimensions.map(({ id }) => {
      const board = ranked({ ...scope, kudo_dimension_id: id }, hidden);
      return {
        kudo_dimension_id: id,
        num_ranked: board.length,
        rankings: board.slice(0, IN_SUMMARY).map(rankingRecord),
      };
    });
  });
}
