import {
  administersClub,
  clubPath,
  type ClubRecord,
  type ClubRole,
  createsClubMeets,
  ContentChannelType,
  DenormalizedGroupScope as Scope,
  GroupTagVisibility,
  GroupType,
  GroupUserStatus,
  GroupVisibility,
  handlesClubRequests,
  type RefusedClubRecord,
  UserStatus,
} from 'contract';
import { computed, type IComputedValue } from 'mobx';
import { model, type Wire } from '../base';
import { ContentChannel } from '../content/ContentChannel';
import type { StoresStates } from '../StoresStates';
import { groupFields } from './groupFields';
import { GroupUser } from './GroupUser';

const { Admin, Member, Invited, Request } = GroupUserStatus;

/** The parts of a response that have their own hash, by key. */
const PARTS: Record<string, Scope> = {
  users: Scope.Users,
  tags: Scope.Tags,
  media: Scope.Media,
  cover_media: Scope.CoverMedia,
  counts: Scope.Counts,
  next_activity: Scope.NextActivity,
  integrations: Scope.Integrations,
};

/** Adds the members that the list omits, such as a signed-in user who has declined. */
function withMissing(users: Wire[], admins: Wire[] = [], user?: Wire | null): Wire[] {
  const extra = user ? [...admins.filter(({ user_id }) => user_id !== user.user_id), user] : admins;
  const missing = extra.filter(({ user_id }) => !users.some((listed) => listed.user_id === user_id));
  return missing.length ? [...users, ...missing] : users;
}

/** A club: a permanent group of players for one sport in one community. */
export class Group extends model<ClubRecord | RefusedClubRecord>()(groupFields) {
  private membershipIndex?: { users: readonly GroupUser[]; byId: Map<number, GroupUser> };
  private tagsOfMembers?: IComputedValue<ReadonlyMap<number, readonly string[]>>;

  constructor(states: StoresStates, record?: Wire | null) {
    super(states, record?.counts ? record : { ...record, counts: {} });
  }

  /** Skips parts whose hash is unchanged, because a club may have thousands of members. */
  override parseJson(reply?: Wire | null): this {
    if (!reply) return this;
    const { user, admins, ...news } = reply;
    const held = this.rawValue('hashes');
    if (held) for (const key in PARTS) if (key in news && this.isHeld(PARTS[key]!, reply)) delete news[key];
    news.hashes = { ...held, ...reply.hashes };
    // Long lists stay raw records until they are accessed.
    const isWholeList = !held || news.users;
    if (isWholeList) news.users = withMissing(news.users ?? [], admins, user);
    super.parseJson(news);
    if (isWholeList) return this;
    if (admins) this.takeAdmins(admins);
    if (user !== undefined) this.takeOwn(user);
    return this;
  }

  /** Merges only the counts and the next activity. */
  parseStatsJson(reply: Wire): void {
    if (reply.counts && !this.isHeld(Scope.Counts, reply)) this.counts.parseJson(reply.counts);
    const next = reply.next_activity;
    if (next === undefined || this.isHeld(Scope.NextActivity, reply)) return;
    this.nextActivity = next && groupFields.nextActivity.build!(next, undefined, this.states);
  }

  /**
   * Keeps only the admins and the user among the members, and drops the hashes that covered the full list.
   */
  override toJSON(): Wire {
    const { access_token: _, users = [], hashes, hash, ...copy } = super.toJSON();
    const { [Scope.Users]: __, ...kept } = hashes;
    const own = this.states.user.userId;
    const few = users.filter(({ status, user_id }: Wire) => status === Admin || user_id === own);
    return { ...copy, users: few, hashes: kept, hash: few.length === users.length ? hash : '' };
  }

  /** Clears the hashes of locally changed parts, so that the next response is always merged. */
  forget(...parts: Scope[]): void {
    for (const part of parts) this.forgetPart(part);
    this.hash = '';
  }

  private forgetPart(part: Scope): void {
    if (this.hashes[part]) this.hashes = { ...this.hashes, [part]: '' };
  }

  /** The scopes that are cached, and that a reload must therefore request again. */
  get cachedScopes(): Scope[] {
    const parts = Object.keys(this.hashes) as Scope[];
    if (parts.includes(Scope.Users)) return parts;
    const holdsMembers = this.users.some((user) => !user.isAdmin && user !== this.user);
    return holdsMembers ? [...parts, Scope.Users] : parts;
  }

  getMembership(userId: number | null): GroupUser | undefined {
    const { users } = this;
    if (this.membershipIndex?.users !== users)
      this.membershipIndex = { users, byId: new Map(users.map((user) => [user.rawValue('user_id'), user])) };
    return userId === null ? undefined : this.membershipIndex.byId.get(userId);
  }

  /** Adds new memberships and updates changed ones. */
  takeMembers(records: readonly Wire[]): void {
    const changed = records.filter((record) => {
      const held = this.getMembership(record.user_id);
      return !held || Object.keys(record).some((key) => held.rawValue(key) !== record[key]);
    });
    if (!changed.length) return;
    const added: GroupUser[] = [];
    for (const record of changed) {
      const held = this.getMembership(record.user_id);
      if (held) held.parseJson(record);
      else added.push(new GroupUser(this.states, record));
    }
    if (added.length) this.users = [...this.users, ...added];
    this.forgetPart(Scope.Users);
  }

  /** Replaces the club's photos and covers with the records of the media endpoint. */
  takePictures(records: readonly Wire[]): void {
    const ofKind = (isCover: boolean) => records.filter((record) => record.is_cover === isCover);
    this.media = groupFields.media.build!(ofKind(false), this.media, this.states);
    this.coverMedia = groupFields.coverMedia.build!(ofKind(true), this.coverMedia, this.states);
    this.forget(Scope.Media, Scope.CoverMedia);
  }

  dropMember(userId: number | null): void {
    if (this.getMembership(userId)) this.dropMembers((user) => user.userId === userId);
  }

  private dropMembers(isGone: (user: GroupUser) => boolean): void {
    const left = this.users.filter((user) => !isGone(user));
    if (left.length === this.users.length) return;
    this.users = left;
    this.forgetPart(Scope.Users);
  }

  get isExternal(): boolean {
    return this.type === GroupType.External;
  }

  /** The signed-in user's membership. */
  get user(): GroupUser | undefined {
    return this.getMembership(this.states.user.userId);
  }

  get userStatus(): GroupUserStatus | null {
    return this.user?.status ?? null;
  }

  get isUserInGroup(): boolean {
    return this.userStatus === Admin || this.userStatus === Member;
  }

  private get userRole(): ClubRole {
    const { type, userStatus: status, states } = this;
    return { type, status, managesExternalClubs: states.user.canManageExternalClub };
  }

  get isUserAdmin(): boolean {
    return administersClub(this.userRole);
  }

  /** An admin can take the right to post from a member. Visitors only read the discussion. */
  get mayPost(): boolean {
    return this.isUserAdmin || (this.isUserInGroup && !this.user?.isMute);
  }

  /** Whether the user may approve join requests and invite people. */
  get isUserGated(): boolean {
    return handlesClubRequests(this.userRole, this.gateType);
  }

  /** Invited, or waiting for approval. */
  get isUserPending(): boolean {
    return this.userStatus === Invited || this.userStatus === Request;
  }

  get isUserAccessible(): boolean {
    return this.visibility === GroupVisibility.Public || this.isUserInGroup || this.isUserPending;
  }

  get canUserCreateMeet(): boolean {
    return createsClubMeets(this.userRole, this.createMeetPermission);
  }

  get community() {
    return this.storage.communities.getById(this.communityId);
  }

  get sport() {
    return this.storage.sports.getSportById(this.sportId);
  }

  get sportLevel() {
    return this.sport?.levels.find(({ id }) => id === this.sportLevelId);
  }

  get needReview(): GroupUser[] {
    return this.users.filter(({ status }) => status === Invited || status === Request);
  }

  get members(): GroupUser[] {
    return this.users.filter(({ status }) => status === Admin || status === Member);
  }

  /** Those whom the user may enter into something: no closed accounts, and nobody with a block between them. */
  get eligibleMembers(): GroupUser[] {
    const { blockedByUserIds, blockedUserIds } = this.states.user;
    const blocked = new Set([...blockedByUserIds, ...blockedUserIds]);
    return this.members.filter(
      ({ user, userId }) => !blocked.has(userId) && (!user || user.status === UserStatus.Active),
    );
  }

  /** The join requests that the user can approve. The newest comes first, since its notification opens the club. */
  get badgeCount(): GroupUser[] {
    const requests = this.isUserGated ? this.users.filter(({ status }) => status === Request) : [];
    return requests.toSorted((a, b) => b.joinedAt - a.joinedAt);
  }

  get activeTags() {
    if (this.userStatus === Admin) return this.tags;
    return this.tags.filter(({ visibility }) => visibility === GroupTagVisibility.All);
  }

  /** Whether these tags are all deleted. Only admins can tell, since others don't get every tag. */
  hasDeleted(tagIds: readonly string[]): boolean {
    if (!tagIds.length || !this.isUserAdmin || !this.cachedScopes.includes(Scope.Tags)) return false;
    return !this.tags.some(({ groupTagId }) => tagIds.includes(groupTagId));
  }

  /** The tag ids of each member, by user id. */
  get userTagsMap(): ReadonlyMap<number, readonly string[]> {
    this.tagsOfMembers ??= computed(() => {
      const held = new Map<number, string[]>();
      for (const { groupTagId, userIds } of this.tags)
        for (const userId of userIds) {
          const ids = held.get(userId);
          if (ids) ids.push(groupTagId);
          else held.set(userId, [groupTagId]);
        }
      return held;
    });
    return this.tagsOfMembers.get();
  }

  /** The link to share. An admin's link includes the access token for a private club. */
  get uri(): string {
    const token = this.userStatus === Admin && this.accessToken;
    return `${this.states.app.wwwRoot}${clubPath(this.slug)}${token ? `?at=${token}` : ''}`;
  }

  /** The feed for the club's announcements and questions. */
  get contentChannel(): ContentChannel {
    return new ContentChannel(this.states, {
      group_id: this.id,
      name: this.name,
      type: ContentChannelType.Group,
    });
  }

  private isHeld(part: Scope, { hashes }: Wire): boolean {
    return hashes?.[part] !== undefined && hashes[part] === this.hashes[part];
  }

  /** Merges the admins into the members, and drops cached admins who are missing from this list. */
  private takeAdmins(admins: Wire[]): void {
    const ids = new Set(admins.map(({ user_id }) => user_id));
    const { userId } = this.states.user;
    this.dropMembers((user) => user.isAdmin && !ids.has(user.userId) && user.userId !== userId);
    this.takeMembers(admins);
  }

  private takeOwn(own: Wire | null): void {
    if (own) this.takeMembers([own]);
    else this.dropMember(this.states.user.userId);
  }
}
