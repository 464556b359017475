import { CompetitionParticipantStatus, SearchReferenceType, type SearchResultRecord } from 'contract';
import { flag, model, nullable, number, oneOf, plain, resets, text } from '../base';

const { Approved, Invited, Requested } = CompetitionParticipantStatus;
const { Coach, Competition, Group, Meet, Player } = SearchReferenceType;

export class SearchResult extends model<SearchResultRecord>()({
  referenceType: oneOf('reference_type', Player as SearchReferenceType),
  /** For a coach, the user id and the sport id, as in "12-3". */
  referenceId: plain('reference_id', '' as number | string),
  name: text('name'),
  code: nullable(text('code')),
  imageUrl: nullable(text('image_url')),
  communityId: nullable(number('community_id')),
  sportId: nullable(number('sport_id')),
  /** For a meet, its start in Unix seconds. */
  timestamp: nullable(number('timestamp')),
  isPrivate: flag('is_private'),
  data: resets(plain('data', null as SearchResultRecord['data'])),
  /** Grants access to a private result. */
  accessToken: nullable(text('access_token')),
}) {
  get community() {
    return this.communityId === null ? undefined : this.storage.communities.getById(this.communityId);
  }

  get sport() {
    return this.sportId === null ? undefined : this.storage.sports.getSportById(this.sportId);
  }

  /**
   * Whether the user may see this result. A private one is visible only if it is cached and the user belongs
   * to it.
   */
  get isVisible(): boolean {
    const { competitions, groups, meets, user } = this.states;
    if (!this.isPrivate || user.hasPrivilegedAccess) return true;
    const id = this.referenceId;
    switch (this.referenceType) {
      case Meet: {
        const own = meets.getByMeetId(id)?.userParticipant;
        return own !== undefined && (own.isConfirm || own.isHost || own.isReferee || own.isCoach);
      }
      case Group:
        return groups.getByGroupId(Number(id))?.isUserAccessible ?? false;
      case Competition: {
        const status = competitions.getCompetitionById(String(id))?.userParticipant?.status;
        return status === Approved || status === Invited || status === Requested;
      }
      case Player:
      case Coach:
        return !user.blockedByUserIds.includes(Number(String(id).split('-')[0]));
      default:
        return true;
    }
  }
}
