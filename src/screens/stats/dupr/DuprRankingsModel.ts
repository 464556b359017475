import type { PlayerGender } from 'contract';
import { actionBound, observable } from 'mobx';
import { Loader } from '~/common/loading';
import { PagedList } from '~/common/paging';
import { BaseComponentModel } from '~/components/base';
import type { DuprRanking, DuprRankingsFilter } from '~/stores/statistics';

export type DuprSort = DuprRankingsFilter['sortBy'];

/** The players of a region or a community by their DUPR rating, and the user's own place among them. */
export class DuprRankingsModel extends BaseComponentModel {
  @observable accessor gender: PlayerGender | null = null;
  @observable accessor sortBy: DuprSort = 'duprDoubles';
  @observable accessor communityId: number | null = null;
  @observable accessor region: string | null = this.stores.states.filters.activeCommunity?.region ?? null;

  readonly list = new PagedList<DuprRanking>({
    load: ({ offset, limit }) =>
      this.stores.services.statistics.getDuprRankings({ ...this.filter, skip: offset, limit }),
    keyOf: ({ userId }) => userId,
    pageSize: 12,
  });

  private readonly ownPlace = new Loader({
    load: () =>
      this.stores.services.statistics.getUserDuprRanking(this.filter, this.stores.states.user.userId!),
  });

  /** 0 while it is unknown, and for a user who is not ranked under these filters. */
  get currentRanking(): number {
    return this.ownPlace.value ?? 0;
  }

  private get filter(): DuprRankingsFilter {
    const { communityId, region, gender, sortBy } = this;
    return { communityId, region, gender, sortBy };
  }

  load(): void {
    void this.list.reload();
    void this.ownPlace.reload();
  }

  @actionBound onSort(sortBy: DuprSort): void {
    this.sortBy = sortBy;
    this.load();
  }

  @actionBound onUpdateGender(gender?: PlayerGender | null): void {
    this.gender = gender ?? null;
    this.load();
  }

  @actionBound onUpdateCommunity(communityId?: number | null, region?: string | null): void {
    this.communityId = communityId ?? null;
    this.region = region ?? null;
    this.load();
  }
}
