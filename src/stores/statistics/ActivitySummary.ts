/*
 * Models one entry of a player's activity history: where it took place, how many matches were
 * played and won, and which special tags it has. The entry holds ids; its group and community are
 * looked up when the getters are read.
 */
import {
  type ActivityHistoryRecord,
  IndexPlayerActivityContextType,
  IndexPlayerActivitySpecialTag,
} from 'contract';
import { model, nullable, number, oneOf, plain, text } from '../base';

const { BronzeTrophy, GoldTrophy, SilverTrophy } = IndexPlayerActivitySpecialTag;

type Wire = ActivityHistoryRecord;

/** A meet or competition in which a player has played. */
export class ActivitySummary extends model<ActivityHistoryRecord>()({
  userId: number('userId'),
  contextType: oneOf('contextType', IndexPlayerActivityContextType.Meet as IndexPlayerActivityContextType),
  contextId: oneOf('contextId', 0 as number | string),
  contextName: nullable(text('contextName')),
  groupId: nullable(number('groupId')),
  sportId: number('sportId'),
  communityId: number('communityId'),
  numPlayers: number('numPlayers'),
  /** Null if the activity had no teams. */
  numTeams: nullable(number('numTeams')),
  numMatches: number('numMatches'),
  matchesWon: number('matchesWon'),
  specialTags: plain('specialTags', [] as Wire['specialTags']),
  timestamp: number('timestamp'),
  /** The player's own stats. Percentages are fractions. */
  statLine: plain('statLine', [] as Wire['statLine']),
  matchIds: plain('matchIds', [] as readonly string[]),
}) {
  get group() {
    return this.groupId === null ? undefined : this.states.groups.getByGroupId(this.groupId);
  }

  get community() {
    return this.storage.communities.getById(this.communityId);
  }

  /** The highest trophy won. */
  get trophy(): IndexPlayerActivitySpecialTag | undefined {
    // The array's order sets the precedence, since find stops at the first tag present: with
    // silver and bronze in specialTags it returns SilverTrophy. Other tags are ignored, and
    // without a trophy the result is undefined.
    return [GoldTrophy, SilverTrophy, BronzeTrophy].find((tag) => this.specialTags.includes(tag));
  }
}
