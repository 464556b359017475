/*
 * Invites users to a club and tells how people already stand with it. Statuses come from the
 * members cached in the store and from the response that load keeps; merged into one map, they
 * decide both who is unavailable and what statusOf returns. All picks are sent in a single
 * request.
 */
import type { ClubUserStatusMap, GroupUserStatus } from 'contract';
import { computed, observableRef } from 'mobx';
import i18n from '~/common/i18n';
import { clubInvitation } from '~/components/sharing/clubInvitation';
import stores from '~/stores';
import { CLUB_STATUSES } from '../statuses';
import { confirmation, INVITED, type InviteTab, InviteTarget, type Picks } from './InviteTarget';

export class ClubTarget extends InviteTarget {
  override readonly showsLevels = true;
  /**
   * Tracked by reference: replace the whole object, as load does, because a change inside it would
   * not recompute `statuses`.
   */
  @observableRef private accessor idsByStatus: ClubUserStatusMap = {};

  get reference() {
    return stores.states.groups.getByGroupId(Number(this.id));
  }

  override get scope() {
    return this.reference;
  }

  /** The cached members cover the time before the response, a failed request and people who join later. */
  @computed private get statuses(): ReadonlyMap<number, GroupUserStatus> {
    const cached = (this.reference?.users ?? []).map(({ userId, status }) => [userId, status] as const);
    // Object keys are strings, hence the conversion. An entry of '2' with users 7 and 9 becomes
    // the pairs [7, 2] and [9, 2].
    const loaded = Object.entries(this.idsByStatus).flatMap(([status, userIds]) =>
      userIds.map((userId) => [userId, Number(status) as GroupUserStatus] as const),
    );
    // Later pairs win in a Map, so a loaded status replaces the cached one. Swapping the two would
    // bring stale statuses back.
    return new Map([...cached, ...loaded]);
  }

  @computed get unavailable() {
    // Any known status blocks a pick, a denied invitation included.
    return new Set(this.statuses.keys());
  }

  get tabs(): InviteTab[] {
    return ['favorites', 'suggested', 'recent_activity'];
  }

  override get invitation() {
    const { name = '', refCode: code = '' } = this.reference ?? {};
    return { message: clubInvitation(this.reference, i18n.s('share:group_copy', { name, code })) };
  }

  override statusOf(userId: number) {
    const status = this.statuses.get(userId);
    return status === undefined ? undefined : CLUB_STATUSES[status];
  }

  override async load() {
    const { model } = await stores.services.groups.groupUser.getGroupUsersStatus(Number(this.id));
    if (model) this.idsByStatus = model;
  }

  async submit({ userIds }: Picks) {
    // Without this an empty list would still be sent. Undefined means that there is no success
    // text to show.
    if (!userIds.length) return;
    return confirmation(
      [await stores.services.groups.groupUser.inviteUsers(Number(this.id), userIds)],
      INVITED,
    );
  }
}
