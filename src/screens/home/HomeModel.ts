/*
 * Turns the stores' clubs, announcements and recent activities into the two lists that the home
 * tab draws: ranked clubs and banners. `onActive` starts the loads without waiting for them. Their
 * results land in observable state, and the computed `groups` and `banners` derive their lists
 * from it again. User actions feed the same state: `skip` adds a banner's key to the hidden ones,
 * and `answer` holds a club's id while its request runs.
 */
import {
  AnnouncementType,
  CompetitionParticipantStatus,
  DenormalizedGroupScope,
  GroupUserStatus,
  KUDOS_TIME,
  MeetParticipantStatus,
  UserActivityScopes,
  UserActivityTypes,
} from 'contract';
import { computed, observable, observableRef } from 'mobx';
import { LocalsStorageKeys } from '~/common/storage';
import { getCurrentTimestamp } from '~/common/time';
import { BaseComponentModel } from '~/components/base';
import type { Group } from '~/stores/groups';

/** A banner on the home tab. */
export interface HomeBannerEntry {
  type: 'kudos_received' | 'invited_club' | 'give_kudos' | 'upgrade_app';
  /** The id of the announcement, club or past activity. */
  referenceId?: number | string;
  context?: 'meet' | 'competition';
}

/**
 * The carousel and the list of dismissed banners both use this key, so it must stay the same for
 * the same banner. Club 12 gives `invited_club.12`; the upgrade banner has no id and gives
 * `upgrade_app.default`.
 */
export const bannerKey = ({ type, referenceId = 'default' }: HomeBannerEntry) => `${type}.${referenceId}`;

interface KudoActivity {
  id: number | string;
  context: 'meet' | 'competition';
  /**
   * Only an explicit false hides the prompt. A missing value counts as yes.
   */
  show_give_kudos?: boolean;
}

const { Tags, Counts, NextActivity, CoverMedia, User } = DenormalizedGroupScope;
const { Admin, Member, Invited, Request } = GroupUserStatus;

/** The user's clubs and the banners, above the schedule. */
export class HomeModel extends BaseComponentModel {
  @observableRef accessor kudoActivities: readonly KudoActivity[] = [];
  /** The keys of dismissed banners. */
  @observable accessor skipBanners: string[] = this.storage.locals.peek(LocalsStorageKeys.SkipBanners, []);

  /** Clubs with an invitation reply in flight. Their banners stay until the server confirms. */
  @observableRef accessor answering: readonly number[] = [];

  onActive(): void {
    const { groups, user } = this.stores.services;
    user.clearBadge();
    void groups.loadUserGroups([Tags, Counts, NextActivity, CoverMedia, User]);
    void this.getKudoActivities();
  }

  /** Loads the most recently ended activity, and prunes dismissals of older ones. */
  async getKudoActivities(): Promise<void> {
    // Read once, so that both ends of the search window rest on the same moment.
    const now = getCurrentTimestamp();
    const { isSuccess, body } = await this.stores.services.user.getUserActivities({
      types: [UserActivityTypes.Meets, UserActivityTypes.Competitions],
      scopes: [UserActivityScopes.HAS_GIVEN_KUDOS],
      minEndDateTime: now - KUDOS_TIME,
      maxEndDateTime: now,
      skip: 0,
      limit: 1,
      fields: ['context', 'id'],
      meetParticipantStatus: [MeetParticipantStatus.Spectator, MeetParticipantStatus.Approved],
      competitionParticipantStatus: [CompetitionParticipantStatus.Approved],
    });
    // A failed request keeps the current banners and the stored dismissals. Treated as an empty
    // result, it would erase those dismissals below.
    if (!isSuccess) return;
    const { locals } = this.storage;
    const activities: KudoActivity[] = body?.activities ?? [];
    // Ids can be numbers or strings, so both sides are compared as strings: a stored 12 matches an
    // activity "12".
    const skipped = new Set(locals.peek<(number | string)[]>(LocalsStorageKeys.SkipKudos, []).map(String));
    const stillSkipped = activities.filter(({ id }) => skipped.has(String(id)));
    // Storage is written only when a dismissal has dropped out. With 7 and 9 stored and only
    // activity 9 returned, the sizes are 1 and 2, so [9] is written.
    if (stillSkipped.length !== skipped.size)
      locals.put(
        LocalsStorageKeys.SkipKudos,
        stillSkipped.map(({ id }) => id),
      );
    this.kudoActivities = activities.filter(
      (activity) => activity.show_give_kudos !== false && !stillSkipped.includes(activity),
    );
  }

  /** Pinned clubs first, then those that need attention; ties go to the most recently updated. */
  @computed get groups(): readonly Group[] {
    // `map` makes a new array, so the sort leaves the store's own order alone. Null ranks are
    // filtered out before the sort subtracts them.
    return this.stores.states.groups.groups
      .map((group) => ({ group, rank: rankOf(group) }))
      .filter(({ rank }) => rank !== null)
      .sort((a, b) => a.rank! - b.rank! || b.group.updatedAt - a.group.updatedAt)
      .map(({ group }) => group);
  }

  @computed get banners(): readonly HomeBannerEntry[] {
    const { announcements, app, groups } = this.stores.states;
    // The order here is the order in the carousel. Invitations go from the latest `joinedAt` to
    // the earliest, with a missing one counted as 0 and so last.
    const all: HomeBannerEntry[] = [
      ...announcements.announcements
        .filter(({ type }) => type === AnnouncementType.KudoReceived)
        .map(({ id }) => ({ type: 'kudos_received' as const, referenceId: id })),
      ...groups.groups
        .filter(({ id, userStatus }) => userStatus === Invited || this.answering.includes(id))
        .toSorted((a, b) => (b.user?.joinedAt ?? 0) - (a.user?.joinedAt ?? 0))
        .map(({ id }) => ({ type: 'invited_club' as const, referenceId: id })),
      ...this.kudoActivities.map(({ context, id }) => ({
        type: 'give_kudos' as const,
        context,
        referenceId: id,
      })),
      ...(app.versionUpgradeAvailability ? [{ type: 'upgrade_app' as const }] : []),
    ];
    return all.filter((entry) => !this.skipBanners.includes(bannerKey(entry)));
  }

  /**
   * A second reply for the same club returns without calling `send`. A rejection of `send` still
   * reaches the caller.
   */
  async answer(clubId: number, send: () => Promise<unknown>): Promise<void> {
    if (this.answering.includes(clubId)) return;
    // The list is replaced, not changed in place, because only a new reference notifies observers.
    this.answering = [...this.answering, clubId];
    // Runs on success and failure alike. It filters the list as it is by then, so a reply to
    // another club that started meanwhile stays in it.
    await send().finally(() => (this.answering = this.answering.filter((id) => id !== clubId)));
  }

  /** Dismisses the banner until the home tab is recreated. */
  readonly skip = (entry: HomeBannerEntry): void => {
    this.skipBanners.push(bannerKey(entry));
  };
}

/** Null for clubs where the user is neither a member nor pending. */
function rankOf(group: Group): number | null {
  const { user } = group;
  if (!user) return null;
  if (user.isPinned) return 1;
  if (group.isUserGated && group.counts.newRequests) return 2;
  // Gives 3 for Request, 4 for Admin and 5 for Member, after the 1 and 2 above. A status outside
  // the list has index -1 and gives null.
  const rank = [Request, Admin, Member].indexOf(user.status as never);
  return rank < 0 ? null : 3 + rank;
}
