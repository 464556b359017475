import {
  type ActivityHistoryRecord,
  IndexPlayerActivityContextType,
  IndexPlayerActivitySpecialTag,
} from 'contract';
import { model, nullable, number, oneOf, plain, text } from '../base';

const { BronzeTrophy, GoldTrophy, SilverTrophy } = IndexPlayerActivitySpecialTag;

type Wire = ActivityHistoryRecord;

/** A meet or competition in which a player has played. */
export class ActivitySummary extends model({
  userId: number('userId'),
  contextType: oneOf<IndexPlayerActivityContextType>('contextType', IndexPlayerActivityContextType.Meet),
  contextId: oneOf<number | string>('contextId', 0),
  contextName: nullable(text('contextName')),
  groupId: nullable(number('groupId')),
  sportId: number('sportId'),
  communityId: number('communityId'),
  numPlayers: number('numPlayers'),
  /** None where nobody played in teams. */
  numTeams: nullable(number('numTeams')),
  numMatches: number('numMatches'),
  matchesWon: number('matchesWon'),
  specialTags: plain<Wire['specialTags']>('specialTags', []),
  timestamp: number('timestamp'),
  /** The player's own numbers; of a stat in percent a fraction. */
  statLine: plain<Wire['statLine']>('statLine', []),
  matchIds: plain<readonly string[]>('matchIds', []),
}) {
  get group() {
    return this.groupId === null ? undefined : this.states.groups.getByGroupId(this.groupId);
  }

  get community() {
    return this.storage.communities.getById(this.communityId);
  }

  /** The best one. */
  get trophy(): IndexPlayerActivitySpecialTag | undefined {
    return [GoldTrophy, SilverTrophy, BronzeTrophy].find((tag) => this.specialTags.includes(tag));
  }
}
