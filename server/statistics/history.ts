import {
  AwardType,
  DUPRIntegrationStatus,
  IndexPlayerActivityContextType as Context,
  IndexPlayerActivitySpecialTag as Tag,
  MOST_MATCH_SUMMARIES,
  type ActivityHistoryRecord,
  type Id,
  type MatchSummaryRecord,
  type Uuid,
} from '../../contract/index.ts';
import {
  competitions,
  competitionTeams,
  isForSingles,
  participantOf,
  playersOf,
  tookPart,
} from '../competitions/index.ts';
import type { Call } from '../core/http/call.ts';
import type { Frozen } from '../core/data/db.ts';
import { atMost } from '../core/http/input.ts';
import { areBlocked } from '../core/auth/permissions.ts';
import { entryOf, hasPlayed, meets } from '../meets/index.ts';
import { trophiesOf } from '../players/index.ts';
import { recountMatch, counted, factsOf, visibilityCheckFor } from './counted.ts';
import { shortened } from './facts.ts';
import { linesOf, type Line } from './ledger.ts';
import { lineIn } from './stats.ts';

type Summary = Frozen<MatchSummaryRecord>;
/** A match with many players and sets is long. */
const LONGEST_PAGE = 50;

/** The matches' summaries. In a match with many players, these users are listed first. */
const summaries = (ids: Iterable<Uuid>, users: readonly Id[]): Summary[] =>
  [...ids].flatMap((id) => {
    const facts = factsOf(id);
    return facts ? [shortened(facts.record, new Set(users))] : [];
  });

/** A head-to-head mixes meets and competitions, so `context_id` is prefixed with the type. */
export const headToHeadSummaries = (ids: Iterable<Uuid>, users: readonly Id[]): Summary[] =>
  [...ids].flatMap((id) => {
    const facts = factsOf(id);
    return facts ? [{ ...shortened(facts.record, new Set(users)), context_id: facts.activity }] : [];
  });

/** Finished matches, latest first. */
export function matchHistory({ input, viewer }: Call): Summary[] {
  const { offset, limit } = input.page(10, LONGEST_PAGE);
  const [userId, community_id] = [input.integer('user_id'), input.integer('community_id')];
  const sports = input.integers('sport_ids');
  if (userId != null && areBlocked(viewer.id, userId)) return [];
  const isSeen = visibilityCheckFor(viewer);
  const accept = (match: { sport_id: Id; community_id: Id; activity: string }) =>
    (!sports.length || sports.includes(match.sport_id)) &&
    (community_id == null || match.community_id === community_id) &&
    isSeen(match.activity);
  // The index supplies the sort order only when filtering by a single sport.
  const sport_id = community_id != null && sports.length === 1 ? sports : undefined;
  const found =
    userId == null
      ? counted.page(
          { community_id: community_id ?? undefined, sport_id },
          { order: '-time', offset, limit },
          accept,
        )
      : counted
          .all(linesOf('match', userId).map(({ about }) => about as Uuid))
          .filter(accept)
          .slice(offset, offset + limit);
  return summaries(
    found.map(({ id }) => id),
    [viewer.id, userId ?? viewer.id],
  );
}

/** The matches in which two users played against each other. */
export function headToHead(call: Call): Summary[] {
  const [one, other] = [call.id('user'), call.id('other')];
  if ([one, other].some((id) => areBlocked(call.viewer.id, id))) return [];
  const { offset, limit } = call.input.page(10, LONGEST_PAGE);
  const isSeen = visibilityCheckFor(call.viewer);
  const found = counted
    .all(linesOf('match', one).map(({ about }) => about as Uuid))
    .filter(
      ({ entries, activity }) =>
        entries.some(({ book, owner, about }) => book === 'opponent' && owner === one && about === other) &&
        isSeen(activity),
    );
  return headToHeadSummaries(
    found.slice(offset, offset + limit).map(({ id }) => id),
    [call.viewer.id, one, other],
  );
}

/** Includes matches that have not been played yet. */
export function summariesOf({ input, viewer }: Call): Summary[] {
  const ids = atMost([...new Set(input.texts('match_ids'))], MOST_MATCH_SUMMARIES);
  if (input.flag('force_generate')) ids.forEach(recountMatch);
  return ids.flatMap((id) => {
    const facts = factsOf(id);
    return facts?.isSeenBy(viewer) ? [shortened(facts.record, new Set([viewer.id]))] : [];
  });
}

const TROPHIES = new Map<AwardType, Tag>([
  [AwardType.CompetitionFirstPlace, Tag.GoldTrophy],
  [AwardType.CompetitionSecondPlace, Tag.SilverTrophy],
  [AwardType.CompetitionThirdPlace, Tag.BronzeTrophy],
  [AwardType.CompetitionCoThirdPlace, Tag.BronzeTrophy],
]);

/** Describes an activity and its size. Teams are counted only where players entered as teams. */
function describe(activity: string, userId: Id) {
  const [, kind, id] = /^(\w+)\.(.+)$/.exec(activity)!;
  if (kind === 'meet') {
    const meet = meets.get(Number(id))!;
    const playing = meet.participants.filter(hasPlayed);
    return {
      contextType: Context.Meet,
      contextId: meet.id,
      contextName: meet.name,
      groupId: meet.groups[0]?.groupId ?? null,
      timestamp: meet.start_datetime,
      numPlayers: playing.length,
      numTeams: new Set(playing.flatMap(({ team_id }) => team_id ?? [])).size || null,
      own: entryOf(meet, userId)?.id,
    };
  }
  const competition = competitions.get(id!)!;
  const teams = competitionTeams.where({ competition_id: competition.id }).filter(tookPart);
  return {
    // Only this type opens the competition from the sheet of its matches.
    contextType: Context.CompetitionV1,
    contextId: competition.id,
    contextName: competition.name,
    groupId: competition.references[0]?.reference_id ?? null,
    timestamp: competition.start_datetime,
    numPlayers: teams.flatMap(playersOf).length,
    numTeams: isForSingles(competition) ? null : teams.length,
    own: participantOf(competition.id, userId)?.id,
  };
}

function activityOf(userId: Id, line: Line): ActivityHistoryRecord {
  const activity = String(line.about);
  const { own, ...about } = describe(activity, userId);
  const matches = counted
    .where({ activity })
    .filter(({ entries }) => entries.some(({ book, owner }) => book === 'match' && owner === userId));
  const isRated = matches.some(({ id }) =>
    factsOf(id)?.record.integrations.some(({ status }) => status === DUPRIntegrationStatus.Submitted),
  );
  const trophies = trophiesOf(userId)
    .filter(({ context_id }) => context_id === about.contextId)
    .flatMap(({ award_type }) => TROPHIES.get(award_type) ?? []);
  return {
    userId,
    ...about,
    sportId: line.sport_id,
    communityId: line.community_id,
    numMatches: line.matches,
    matchesWon: line.wins,
    specialTags: [...(isRated ? [Tag.DUPR] : []), ...trophies],
    statLine: (own == null ? [] : lineIn(activity, line.sport_id, [own])).map((stat) => ({
      sportStatId: stat.sport_stat_id,
      count: stat.count,
    })),
    matchIds: matches.map(({ id }) => id),
  };
}

export function activityHistory({ input, viewer }: Call): ActivityHistoryRecord[] {
  const userId = input.integer('user_id') ?? viewer.id;
  if (areBlocked(viewer.id, userId)) return [];
  const { offset, limit } = input.page(10, LONGEST_PAGE);
  const isSeen = visibilityCheckFor(viewer);
  return linesOf('activity', userId)
    .filter(({ about }) => isSeen(String(about)))
    .slice(offset, offset + limit)
    .map((line) => activityOf(userId, line));
}
