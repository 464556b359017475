/*
 * Holds the signed-in user's fields and derives from them what the app shows and allows. Values
 * arrive from the server through `merge` or from the offline copy through `offlineLoad`; both go
 * through `take`, which also works out whether onboarding is complete. The getters look up sport
 * and community ids in `Storage` and split the relations by direction. `reset` brings back the
 * signed-out defaults.
 */
import {
  SportCompetitionType,
  type UserRecord,
  UserPermissions,
  UserRelationsType,
  UserRole,
} from 'contract';
import { computed, observable, runInAction } from 'mobx';
import { Configuration } from '~/common/configuration';
import i18n from '~/common/i18n';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { compareNames, firstNameOf } from '~/common/utilities';
import { defaultSticker } from './defaultSticker';
import { UserBadges } from './UserBadges';
import { nobody, type UserFields, UserFieldsState } from './UserFields';
import { fromCopy, fromRecord, toCopy, type UserCopy } from './userRecord';

/** The signed-in user. */
export class UserState extends UserFieldsState {
  /** The user's record has been loaded from the server since the app started. */
  @observable accessor loaded = false;
  /**
   * Written by `take` and `reset`, not derived on reading: assigning `communityIds` directly
   * leaves it as it was.
   */
  @observable accessor onboarded = false;
  readonly badges = new UserBadges(this.states);
  override offlineLoaded = false;

  /** Merges the server's record. */
  merge(record: UserRecord): void {
    // Taken over before `loaded` is set, so whoever reacts to the flag finds the new fields in
    // place.
    this.take(fromRecord(this.states, record));
    runInAction(() => (this.loaded = true));
  }

  override async reset(): Promise<void> {
    runInAction(() => Object.assign(this, nobody(), { loaded: false, onboarded: false }));
    this.offlineLoaded = false;
  }

  override async offlineSave(): Promise<void> {
    Storage.locals.saveCopy(LocalsStorageKeys.UserState, () => toCopy(this));
  }

  override async offlineLoad(): Promise<void> {
    this.restore<UserCopy>(LocalsStorageKeys.UserState, (copy) => {
      this.take(fromCopy(this.states, copy));
      // A community already chosen in the filters takes precedence over the one in the copy.
      this.states.filters.activeCommunityId ??= this.activeCommunityId;
      this.offlineLoaded = true;
    });
    // Fills in the separately stored id only where none is set. With that id alone `publicId` is
    // still null, so `isKnown` stays false.
    runInAction(() => (this.userId ??= Storage.locals.peek<number>(LocalsStorageKeys.UserId)));
  }

  private take(values: Partial<UserFields>): void {
    runInAction(() => {
      // Fields missing from `values` keep their current value. The check below reads the merged
      // result, so it has to come second.
      Object.assign(this, values);
      // All three are required: with the terms accepted and two sport levels but no community,
      // this is false.
      this.onboarded = Boolean(
        this.termsAcceptedAt && this.sportsLevelsIds.length && this.communityIds.length,
      );
    });
  }

  /**
   * Whether the full record is available from the server or the offline copy, not just the id from sign-in.
   */
  get isKnown(): boolean {
    return this.userId !== null && this.publicId !== null;
  }

  @computed get firstName(): string {
    return firstNameOf(this.name);
  }

  /** Sorted by name in the user's language. */
  @computed get sports() {
    // Each name is translated once before sorting instead of in every comparison, and dropped
    // afterwards.
    return Storage.sports
      .getSportsByLevelIds(this.sportsLevelsIds)
      .map((sport) => ({ sport, name: i18n.s(`sports:${sport.key}`) }))
      .toSorted((a, b) => compareNames(a.name, b.name))
      .map(({ sport }) => sport);
  }

  @computed get competitiveSports() {
    return this.sports.filter((sport) => sport.competition_type !== SportCompetitionType.None);
  }

  /**
   * In the order of `sports`, so by name and not by id.
   */
  @computed get sportIds(): number[] {
    return this.sports.map(({ id }) => id);
  }

  @computed get communities() {
    // Ids that `Storage` doesn't know are left out of the result.
    const ids = new Set(this.communityIds);
    return Storage.communities
      .getAll()
      .filter(({ id }) => ids.has(id))
      .toSorted((a, b) => a.id - b.id);
  }

  /**
   * Undefined when no community is active or the active one isn't among the user's own.
   */
  get activeCommunity() {
    return this.communities.find(({ id }) => id === this.activeCommunityId);
  }

  get canManageExternalClub(): boolean {
    return this.permissions.includes(UserPermissions.ManageExternalClub);
  }

  /**
   * Admins qualify by their role, without needing the permission.
   */
  get hasPrivilegedAccess(): boolean {
    return this.role === UserRole.Admin || this.permissions.includes(UserPermissions.PrivilegedAccess);
  }

  get referralUrl(): string {
    return `${Configuration.settings.WEB_BASE_URL}?ref=u,${this.referralCode}`;
  }

  get defaultSticker(): string {
    return defaultSticker(this.sportIds, this.stats.recentSportIds);
  }

  @computed get blockedUserIds(): number[] {
    // The relations contain both directions. For user 7, a block from 7 to 9 gives 9, while one
    // from 9 to 7 has the user as its target and is skipped.
    return this.relations
      .filter(({ type, targetUserId }) => type === UserRelationsType.Block && targetUserId !== this.userId)
      .map(({ targetUserId }) => targetUserId);
  }

  @computed get blockedByUserIds(): number[] {
    // The opposite direction: for user 7, a block from 9 to 7 gives 9.
    return this.relations
      .filter(({ type, userId }) => type === UserRelationsType.Block && userId !== this.userId)
      .map(({ userId }) => userId);
  }

  @computed get favoriteUserIds(): number[] {
    // The user's own id is included to drop favourites that others gave them. For user 7 with
    // favourites 7 to 9, 7 to 12 and 9 to 7, and a block from 12 to 7, only 9 remains.
    const hidden = new Set([this.userId, ...this.blockedUserIds, ...this.blockedByUserIds]);
    return this.relations
      .filter(({ type, targetUserId }) => type === UserRelationsType.Favorite && !hidden.has(targetUserId))
      .map(({ targetUserId }) => targetUserId);
  }
}
