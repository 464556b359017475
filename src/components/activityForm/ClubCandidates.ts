import { DenormalizedGroupScope, GroupUserStatus } from 'contract';
import { computed, observable } from 'mobx';
import { Loader } from '~/common/loading';
import stores from '~/stores';
import type { Group } from '~/stores/groups';

const { Admin, Member } = GroupUserStatus;

/** The admins and members of a club, with a search by name. */
export class ClubCandidates {
  @observable accessor search = '';
  readonly club: Loader<Group>;

  constructor(groupId: number) {
    this.club = new Loader({
      load: () => stores.services.groups.group.loadGroupById(groupId, [DenormalizedGroupScope.Users]),
      cached: () => stores.states.groups.getByGroupId(groupId),
    });
  }

  @computed get adminIds(): number[] {
    return this.people.filter(({ status }) => status === Admin).map(({ userId }) => userId);
  }

  @computed get memberIds(): number[] {
    return this.people.filter(({ status }) => status === Member).map(({ userId }) => userId);
  }

  get foundIds(): number[] {
    const text = this.search.toLowerCase();
    return this.searchIndex.filter(({ name }) => name.includes(text)).map(({ userId }) => userId);
  }

  @computed private get people() {
    return (this.club.value?.users ?? []).filter(({ status }) => status === Admin || status === Member);
  }

  /** Computed apart from the search text, so that typing doesn't lower-case every name again. */
  @computed private get searchIndex() {
    return this.people.map(({ userId, user }) => ({ userId, name: user?.name.toLowerCase() ?? '' }));
  }
}
