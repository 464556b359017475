/*
 * Holds what the viewer has chosen in the members pane (filter, keyword, grouping, order) and
 * derives the list rows from it and the group. The data runs one way: the users are sorted,
 * narrowed by the active filter, searched, and then cut into rows of faces with titles between
 * them. The steps are computed values, so a change recalculates only what depends on it. The
 * stored filter is only a wish; everything else reads the active one, which is checked against the
 * chips on offer.
 */
import { GroupUserStatus } from 'contract';
import { actionBound, computed, observable, reaction } from 'mobx';
import i18n from '~/common/i18n';
import { chunk } from '~/common/utilities';
import type { Group, GroupTag, GroupUser } from '~/stores/groups';
import { clubAdmins } from '../clubActions';
import { FACES_PER_ROW } from '../shared/FaceTile';
import {
  groupMembers,
  type MemberGrouping,
  type MemberOrder,
  searchMembers,
  sortByName,
} from './memberOrder';

export interface MemberFilter {
  /** "all", "needReview", "invited", or the id of a tag. */
  id: string;
  label: string;
  count: number;
}

/**
 * Each key must be unique in the whole list, as the list component uses it to tell rows apart.
 */
export type MembersRow =
  | { type: 'adminsTitle' | 'membersTitle' | 'filters' | 'search' | 'empty'; key: string }
  | { type: 'heading'; key: string; title: string }
  | { type: 'admins' | 'members'; key: string; members: GroupUser[] };

const { Invited, Request } = GroupUserStatus;

/** The state of a club's members pane, down to the rows of its list. */
export class ClubMembers {
  readonly group: Group;
  @observable accessor keyword = '';
  @observable accessor groupBy: MemberGrouping | null = null;
  @observable accessor sortBy: MemberOrder | null = null;
  @observable private accessor chosenFilter: string;

  constructor(group: Group) {
    this.group = group;
    // If the viewer turns out not to have a "needReview" chip, the active filter falls back to
    // "all" on its own.
    this.chosenFilter = group.badgeCount.length ? 'needReview' : 'all';
  }

  /**
   * Requests and invitations appear only while there are some and the viewer may handle them.
   * "All" is there in every case, so one filter means there is nothing to choose. Tags follow in
   * their own order.
   */
  @computed get filters(): MemberFilter[] {
    const { group } = this;
    const pending = [
      { id: 'needReview', label: i18n.s('common:need_review'), count: this.withStatus(Request).length },
      { id: 'invited', label: i18n.s('common:invited'), count: this.withStatus(Invited).length },
    ];
    // The tags the viewer holds. They are offered even when they are not among the active tags, as
    // with "unpaid" for its holder.
    const own = (group.user && group.userTagsMap.get(group.user.userId)) ?? [];
    // Someone outside the club gets no tags at all.
    const tags = group.tags.filter(
      (tag) => group.isUserInGroup && (group.activeTags.includes(tag) || own.includes(tag.id)),
    );
    return [
      ...pending.filter(({ count }) => count > 0 && group.isUserGated),
      { id: 'all', label: i18n.s('common:all'), count: group.members.length },
      ...tags
        .toSorted((a, b) => a.order - b.order)
        .map(({ id, tag, usersCount }) => ({ id, label: tag, count: usersCount })),
    ];
  }

  /** Falls back to "all" when its chip is gone, as after the last request was answered. */
  @computed get tagActive(): string {
    return this.filters.some(({ id }) => id === this.chosenFilter) ? this.chosenFilter : 'all';
  }

  /**
   * Undefined for "all", "needReview" and "invited", which is how the other methods tell a tag
   * from a built-in filter.
   */
  @computed get tag(): GroupTag | undefined {
    return this.group.tags.find(({ id }) => id === this.tagActive);
  }

  /** Forgets a filter whose chip is gone, so that the list does not jump back with the next request. Returns a disposer. */
  watchFilter(): () => void {
    return reaction(
      () => this.tagActive,
      (id) => (this.chosenFilter = id),
    );
  }

  @actionBound selectFilter(id: string): void {
    // Must come before the check below, which reads the tag through this new value.
    this.chosenFilter = id;
    // The search field is hidden under a tag.
    if (this.tag) this.keyword = '';
  }

  /** Apart from the search, so that typing does not sort again. */
  @computed private get sorted(): GroupUser[] {
    // The users are copied by the sort, so the store keeps its order. Newest come first by joining
    // time; no choice and "alphabetical" both give the order by name.
    const { users } = this.group;
    return this.sortBy === 'joined_at'
      ? users.toSorted((a, b) => b.joinedAt - a.joinedAt)
      : sortByName(users);
  }

  @computed get members(): readonly GroupUser[] {
    return searchMembers(this.sorted.filter(this.matcher()), this.keyword);
  }

  /**
   * The search row is added before the check for an empty result, so the field stays in place when
   * a keyword finds nobody and can be corrected. Under a tag there is no search row.
   */
  @computed get rows(): MembersRow[] {
    const single = (type: 'adminsTitle' | 'membersTitle' | 'filters' | 'search' | 'empty'): MembersRow => ({
      type,
      key: type,
    });
    // A row is named after its first member. The type goes in front because an admin also counts
    // among the members, and could start a row in both parts: "admins:1" and "members:1".
    const faces = (type: 'admins' | 'members', members: readonly GroupUser[]): MembersRow[] =>
      chunk(members, FACES_PER_ROW).map((row) => ({ type, key: `${type}:${row[0]!.userId}`, members: row }));
    const rows = [single('adminsTitle'), ...faces('admins', clubAdmins(this.group)), single('membersTitle')];
    if (this.filters.length > 1) rows.push(single('filters'));
    if (!this.tag) rows.push(single('search'));
    if (!this.members.length) return [...rows, single('empty')];
    if (!this.groupBy) return [...rows, ...faces('members', this.members)];
    // The grouping gets the chosen order too, since inside a group the joining time runs from
    // oldest to newest, unlike the flat list.
    for (const { textKey, members } of groupMembers(this.members, this.groupBy, this.sortBy))
      rows.push(
        { type: 'heading', key: textKey, title: `${i18n.s(textKey)} • ${members.length}` },
        ...faces('members', members),
      );
    return rows;
  }

  /**
   * Builds the test once per pass, so the set of tag holders is not made anew for each member. The
   * pending filters are checked first, which keeps a search inside them. A keyword of spaces only
   * does not count as a search.
   */
  private matcher(): (member: GroupUser) => boolean {
    const { tagActive, tag } = this;
    if (tagActive === 'needReview') return ({ status }) => status === Request;
    if (tagActive === 'invited') return ({ status }) => status === Invited;
    // A search also finds those who asked or were invited.
    if (!tag && this.keyword.trim()) return ({ status }) => status !== GroupUserStatus.Denied;
    const holders = tag && new Set(tag.userIds);
    // Without a tag there are no holders, and the fallback lets each admin and member through.
    return ({ isAdmin, status, userId }) =>
      (isAdmin || status === GroupUserStatus.Member) && (holders?.has(userId) ?? true);
  }

  private withStatus(wanted: GroupUserStatus): GroupUser[] {
    return this.group.users.filter(({ status }) => status === wanted);
  }
}
