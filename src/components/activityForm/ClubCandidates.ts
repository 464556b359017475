import { DenormalizedGroupScope, GroupUserStatus, includesWords } from 'contract';
import { computed, observable } from 'mobx';
import { searchable } from '~/common/utilities';
import stores from '~/stores';

const { Admin, Member } = GroupUserStatus;

/** The admins and members of a club, with a search by name. */
export class ClubCandidates {
  @observable accessor search = '';
  /** Until it is `loaded`, a search without results does not mean that the person is not in the club. */
  @observable accessor state: 'loading' | 'loaded' | 'failed' = 'loaded';
  private readonly groupId: number;

  /** 0 for an activity without a club. */
  constructor(groupId: number) {
    this.groupId = groupId;
  }

  /** Loads the member list and then all names, which the search needs. */
  readonly load = async (): Promise<void> => {
    const { groups, players } = stores.services;
    this.state = 'loading';
    const club = await groups.group.loadGroupById(this.groupId, [DenormalizedGroupScope.Users]);
    const names = await players.loadMissingNames(this.people.map(({ userId }) => userId));
    this.state = club.isSuccess && names.isSuccess ? 'loaded' : 'failed';
  };

  @computed get adminIds(): number[] {
    return this.people.filter(({ status }) => status === Admin).map(({ userId }) => userId);
  }

  @computed get memberIds(): number[] {
    return this.people.filter(({ status }) => status === Member).map(({ userId }) => userId);
  }

  /** Without a club, the only candidate is the user. */
  get ownIds(): number[] {
    return this.groupId ? [] : [stores.states.user.userId!];
  }

  get foundIds(): number[] {
    const text = searchable(this.search);
    return this.searchIndex.filter(({ name }) => includesWords(name, text)).map(({ userId }) => userId);
  }

  @computed private get people() {
    return stores.states.groups.getByGroupId(this.groupId)?.eligibleMembers ?? [];
  }

  /** Computed apart from the search text, so that typing doesn't normalise every name again. */
  @computed private get searchIndex() {
    return this.people.map(({ userId, user }) => ({
      userId,
      name: user?.hasName ? searchable(user.name) : '',
    }));
  }
}
