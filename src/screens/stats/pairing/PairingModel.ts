import { PairingType } from 'contract';
import { actionBound, observable } from 'mobx';
import i18n from '~/common/i18n';
import { PagedList } from '~/common/paging';
import { BaseComponentModel } from '~/components/base';
import type { Pairing } from '~/stores/statistics';

export type PairingCategory = 'teammates' | 'opponents';

const OPPONENT_TYPES = [PairingType.Opponents, PairingType.Easy, PairingType.Rivals, PairingType.Challengers];

/** The players with or against whom the user has played in the active sport. */
export class PairingModel extends BaseComponentModel {
  readonly category: PairingCategory;
  @observable accessor type: PairingType;

  readonly list = new PagedList<Pairing>({
    load: async ({ offset, limit }) => {
      const { user, filters } = this.stores.states;
      if (filters.activeSportId === null) return [];
      const { statistics } = this.stores.services;
      return statistics.getPairing(user.userId!, filters.activeSportId, this.type, offset, limit);
    },
    keyOf: ({ userId }) => userId,
    pageSize: 1000,
  });

  readonly load = this.list.reload;

  constructor(category: PairingCategory) {
    super();
    this.category = category;
    this.type = category;
  }

  get filterKey(): string {
    return String(this.stores.states.filters.activeSportId);
  }

  /** The types to choose from; teammates have only one. */
  get pairings() {
    const types = this.category === 'opponents' ? OPPONENT_TYPES : [];
    return types.map((value) => ({ value, label: i18n.s(`stats:type.${value}`) }));
  }

  @actionBound onChangePairing(type: PairingType): void {
    this.type = type;
    void this.load();
  }
}
