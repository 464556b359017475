import {
  ContentChannelParticipantRole,
  type ContentChannelRecord,
  ContentChannelType,
  ContentType,
  mayComment,
  UserPermissions,
} from 'contract';
import { SPORT_ICON_MAP, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { getCurrentTimestamp } from '~/common/time';
import { local, model, nullable, number, one, oneOf, resets, text, type Wire } from '../base';

const { Competition, Group, Sport, SportRegion, Unknown, UserReview, Zumaro } = ContentChannelType;
const { Contributor, Moderator, Subscriber } = ContentChannelParticipantRole;

/** The signed-in user's role in a feed. */
export class ContentChannelParticipant extends model<NonNullable<ContentChannelRecord['user_participant']>>()(
  {
    /** A lower value has more permissions. */
    role: oneOf('role', Subscriber as ContentChannelParticipantRole),
  },
) {}

const LOGOS: Partial<Record<ContentChannelType, IconName>> = {
  [Competition]: 'colorful-trophy',
  [Group]: 'ico-pickleball',
  [Zumaro]: 'ico-zumaro',
};

/** A feed of posts: of a club, a competition, a sport and so on. Responses always contain all its fields. */
export class ContentChannel extends model<ContentChannelRecord>()({
  /** Null for a feed that was created locally for a club or competition. */
  channelId: resets(nullable(text('channel_id'))),
  name: resets(nullable(text('name'))),
  logoUrl: resets(nullable(text('logo_url'))),
  privacy: resets(nullable(number('privacy'))),
  type: resets(oneOf('type', Unknown as ContentChannelType)),
  region: resets(nullable(text('region'))),
  sportId: resets(nullable(number('sport_id'))),
  groupId: resets(nullable(number('group_id'))),
  competitionId: resets(nullable(text('competition_id'))),
  userId: resets(nullable(number('user_id'))),
  createdAt: resets(number('created_at')),
  userParticipant: resets(one('user_participant', () => ContentChannelParticipant)),
  hash: resets(text('hash')),
  /** When it was last synced, in Unix seconds. */
  lastSynced: local('last_synced', 0),
}) {
  override parseJson(wire?: Wire | null): this {
    if (!wire) return this;
    super.parseJson(wire);
    this.lastSynced = getCurrentTimestamp();
    return this;
  }

  private get sport() {
    return this.sportId === null ? undefined : this.storage.sports.getSportById(this.sportId);
  }

  private get sportName(): string {
    return this.sport ? i18n.s(`sports:${this.sport.key}`) : '';
  }

  /** In the app's language. */
  get regionName(): string | null {
    return this.region && this.storage.communities.regionName(this.region);
  }

  private get club() {
    return this.groupId === null ? undefined : this.states.groups.getByGroupId(this.groupId);
  }

  /** The feed's name, or else the name of what it belongs to. */
  get title(): string {
    if (this.name) return this.name;
    const { competitions, players } = this.states;
    switch (this.type) {
      case Competition:
        return competitions.getCompetitionById(this.competitionId ?? '')?.name ?? '';
      case Group:
        return this.club?.name ?? '';
      case Sport:
        return this.sportName;
      case SportRegion:
        return `${this.sportName} ${this.regionName ?? ''}`.trim();
      case UserReview:
        return i18n.s('common:whose_reviews', { whose: players.getByUserId(this.userId)?.name ?? '' });
      case Zumaro:
        return 'Zumaro';
      default:
        return i18n.s('common:unknown');
    }
  }

  /** The feed's image, and a fallback icon. */
  get logoIcon(): { icon?: IconName; image: string | null } {
    const isOfSport = this.type === Sport || this.type === SportRegion;
    const icon = isOfSport ? this.sport && SPORT_ICON_MAP[this.sport.key] : LOGOS[this.type];
    return { icon, image: this.logoUrl ?? this.club?.imageUrl ?? null };
  }

  private get role(): ContentChannelParticipantRole | null {
    return this.userParticipant?.role ?? null;
  }

  /** Whoever isn't in a competition can only ask questions there, for everybody to read. */
  get isForQuestions(): boolean {
    return this.states.competitions.getCompetitionById(this.competitionId ?? '')?.mayPost === false;
  }

  /** The post types that the user may publish here. All are offered until the feed is loaded. */
  get availablePostingContentType(): readonly ContentType[] {
    const { role } = this;
    if (this.isForQuestions) return [ContentType.Question];
    if (role !== null && role > Contributor) return [];
    const types = [ContentType.Announcement, ContentType.Generic, ContentType.Question];
    return role !== null && role > Moderator ? types.slice(1) : types;
  }

  get isAbleToPostContent(): boolean {
    return this.availablePostingContentType.length > 0;
  }

  get isAbleToComment(): boolean {
    return mayComment(this.type, this.role);
  }

  /** An admin of the club has taken away the member's right to write. */
  get isMuted(): boolean {
    return this.type === Group && this.role === Subscriber;
  }

  get isAbleToDeletePost(): boolean {
    const isModerator = this.role !== null && this.role <= Moderator;
    return isModerator || this.states.user.permissions.includes(UserPermissions.ManageContent);
  }

  get isCompetitionOrGroup(): boolean {
    return this.type === Competition || this.type === Group;
  }
}
