/*
 * Holds what the invitation page works with: the picked players and club tags, the search text,
 * the filters and two paged lists of players. The target, chosen by the caller, decides who is
 * unavailable, how many may be picked and how the picks are sent. Picks start out as the target's
 * initial ones, change through the toggle methods, and reach the target through `picks`, which
 * filters them once more. `load` has to run before the suggestions and the target's own data can
 * be relied on.
 */
import type { PlayerGender } from 'contract';
import { actionBound, computed, observable, runInAction } from 'mobx';
import i18n from '~/common/i18n';
import { PagedList } from '~/common/paging';
import stores from '~/stores';
import type { GroupTag } from '~/stores/groups';
import type { Player } from '~/stores/players';
import type { InviteTab, InviteTarget, Picks } from './targets';

const PAGE_SIZE = 10;

/** The state of the invitation page: who is picked, and the lists to pick from. */
export class Invitation {
  readonly target: InviteTarget;
  /** In pick order. Players are keyed by user id (a number), club tags by tag id (a string). */
  readonly picked = observable.map<number | string, Player | GroupTag>([], { deep: false });
  @observable accessor keyword = '';
  @observable accessor levelId: number | null = null;
  @observable accessor gender: PlayerGender | null = null;
  /**
   * The keys picked at the start. It is never updated, so later changes can be told apart from
   * what was there before.
   */
  private readonly earlier: ReadonlySet<number | string>;

  readonly results = new PagedList<Player>({
    pageSize: PAGE_SIZE,
    keyOf: ({ userId }) => userId,
    load: ({ search, offset, limit }) =>
      stores.services.players.getPlayersByKeyword(search, {
        communityId: this.target.scope?.communityId,
        activeCommunity: true,
        skip: offset,
        limit,
      }),
  });

  readonly suggested = new PagedList<Player>({
    pageSize: PAGE_SIZE,
    keyOf: ({ userId }) => userId,
    load: async ({ offset, limit }) => {
      const { scope } = this.target;
      // Suggestions need a community and a sport. Without them the list is simply empty, and no
      // request is made.
      if (!scope?.sport) return [];
      return stores.services.players.getPlayersByFilter({
        communityIds: [scope.communityId],
        sportIds: [scope.sport.id],
        sportLevelIds: this.levelId === null ? undefined : [this.levelId],
        gender: this.gender ?? undefined,
        skip: offset,
        limit,
      });
    },
  });

  constructor(target: InviteTarget) {
    this.target = target;
    const { userIds, tagIds } = target.initialPicks;
    for (const player of stores.states.players.getByUserIds(userIds)) this.picked.set(player.userId, player);
    // Only tags that the linked club still has can be picked, because the tag object is taken from
    // the club. Without a club link there are none.
    for (const tag of target.clubLink?.group?.tags ?? [])
      if (tagIds.includes(tag.groupTagId)) this.picked.set(tag.groupTagId, tag);
    // Has to come after both loops, or the initial picks would count as new.
    this.earlier = new Set(this.picked.keys());
  }

  get tabs(): InviteTab[] {
    const favorites: InviteTab[] = stores.states.user.favoriteUserIds.length ? ['favorites'] : [];
    // Puts favorites first, and the set drops a second mention: `suggested, favorites` becomes
    // `favorites, suggested`.
    return [...new Set([...favorites, ...this.target.tabs])];
  }

  @computed get favorites(): Player[] {
    const { players, user } = stores.states;
    return players.getByUserIds(user.favoriteUserIds).sort((a, b) => b.lastSeen - a.lastSeen);
  }

  /** Removing the last tag or draft invitation is a change, too. */
  get canSubmit(): boolean {
    return this.picked.size > 0 || this.earlier.size > 0;
  }

  get hasNewPicks(): boolean {
    // Removing an initial pick doesn't count here, only adding somebody or something.
    return [...this.picked.keys()].some((id) => !this.earlier.has(id));
  }

  /** Leaves out people who joined after they were picked: an invitation would cost them their place. */
  get picks(): Picks {
    const ids = [...this.picked.keys()];
    const { unavailable } = this.target;
    return {
      userIds: ids.filter((id) => typeof id === 'number').filter((id) => !unavailable.has(id)),
      tagIds: ids.filter((id) => typeof id === 'string'),
    };
  }

  async load(): Promise<void> {
    await Promise.all([this.target.load(), this.suggested.load()]);
  }

  readonly isPicked = (id: number | string): boolean => this.picked.has(id);

  readonly isUnavailable = (userId: number): boolean => this.target.unavailable.has(userId);

  @actionBound togglePlayer(player: Player): void {
    const { userId } = player;
    this.keyword = '';
    // Removal is tried first, so a pick who has since become unavailable can still be taken off,
    // but not put back on.
    if (this.picked.delete(userId) || this.isUnavailable(userId)) return;
    // Counts `picks`, so neither tags nor people who have become unavailable use up the limit.
    // With a limit of 3 and two valid picks, a third is accepted and a fourth brings up the error.
    if (this.picks.userIds.length < this.target.most) this.picked.set(userId, player);
    else stores.services.app.ui.indicateError(i18n.s('common:too_many_invitations'));
  }

  @actionBound toggleTag(tag: GroupTag): void {
    if (!this.picked.delete(tag.groupTagId)) this.picked.set(tag.groupTagId, tag);
  }

  @actionBound search(keyword: string): void {
    this.keyword = keyword;
    this.results.search(keyword);
  }

  @actionBound filterByLevel(levelId: number | null): void {
    this.levelId = levelId;
    void this.suggested.reload();
  }

  @actionBound toggleGender(gender: PlayerGender): void {
    // Choosing the active gender again switches the filter off.
    this.gender = gender === this.gender ? null : gender;
    void this.suggested.reload();
  }

  readonly inviteToApp = (): void => {
    const { message, url } = this.target.invitation;
    void stores.services.players.shareInvitation(message, url);
  };

  /** Resolves to whether all were invited. The others stay picked. */
  async submit(): Promise<boolean> {
    // `null` stands for a failure; any other value, even an empty one, counts as success.
    const textKey = await this.target.submit(this.picks);
    if (textKey) stores.services.app.ui.indicate(i18n.s(textKey));
    const { unavailable } = this.target;
    runInAction(() => {
      // After a partial failure, those who got their invitation are now unavailable and are
      // dropped, leaving the rest for another try. After success the picks are left alone.
      for (const id of this.picked.keys())
        if (textKey === null && typeof id === 'number' && unavailable.has(id)) this.picked.delete(id);
    });
    return textKey !== null;
  }
}
