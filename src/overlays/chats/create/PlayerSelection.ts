import { action, observable, observableRef } from 'mobx';
import { Keyboard } from 'react-native';
import { PagedList } from '~/common/paging';
import stores from '~/stores';
import type { Player } from '~/stores/players';

export type PickerTab = 'favorites' | 'recent';

interface Options {
  /** Selected from the start. */
  initial?: readonly Player[];
  /** Leaves out people who cannot be picked, such as those who are already members. */
  isHidden?: (userId: number) => boolean;
}

/** The state of a `PlayerPicker`: who is selected, and the lists to pick from. */
export class PlayerSelection {
  /** In the order in which they were picked. */
  @observableRef accessor players: readonly Player[];
  @observable accessor keyword = '';
  @observable accessor tab: PickerTab = stores.states.user.favoriteUserIds.length ? 'favorites' : 'recent';
  readonly isHidden: (userId: number) => boolean;

  constructor({ initial = [], isHidden = () => false }: Options = {}) {
    this.players = initial;
    this.isHidden = isHidden;
  }

  readonly results = new PagedList<Player>({
    keyOf: ({ userId }) => userId,
    load: ({ search, offset, limit }) =>
      stores.services.players.getPlayersByKeyword(search, { skip: offset, limit }),
    isHidden: ({ userId }) => {
      const { blockedByUserIds, blockedUserIds, userId: ownId } = stores.states.user;
      const others = [ownId, ...blockedByUserIds, ...blockedUserIds, ...this.userIds];
      return others.includes(userId) || this.isHidden(userId);
    },
  });

  readonly favorites = new PagedList<Player>({
    keyOf: ({ userId }) => userId,
    load: async ({ offset }) => {
      const { players, user } = stores.states;
      const people = offset
        ? []
        : user.favoriteUserIds.filter((id) => !this.isHidden(id)).map((id) => players.getByUserId(id)!);
      return people.sort((a, b) => b.lastSeen - a.lastSeen);
    },
  });

  get userIds(): number[] {
    return this.players.map(({ userId }) => userId);
  }

  async load(): Promise<void> {
    void stores.services.players.getPlayersByUserIds(stores.states.user.favoriteUserIds);
    await this.favorites.load();
  }

  has({ userId }: Pick<Player, 'userId'>): boolean {
    return this.userIds.includes(userId);
  }

  showTab(tab: PickerTab): void {
    Keyboard.dismiss();
    this.tab = tab;
  }

  search(keyword: string): void {
    this.keyword = keyword;
    this.results.search(keyword);
  }

  @action toggle(player: Player): void {
    if (this.has(player)) {
      this.players = this.players.filter(({ userId }) => userId !== player.userId);
    } else {
      this.players = [...this.players, player];
      this.keyword = '';
      // The old results show again until those of the next search arrive.
      this.results.items = this.results.items.filter(({ userId }) => userId !== player.userId);
    }
  }
}
