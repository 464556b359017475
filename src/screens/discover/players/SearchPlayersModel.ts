/*
 * Holds the state behind the player search: the section, the chosen level and a paged list of
 * suggested players. A change of section, community, sports or level changes the filter key, on
 * which usePane calls load.
 */
import { observable, observableRef } from 'mobx';
import { type Page, PagedList } from '~/common/paging';
import { BaseComponentModel } from '~/components/base';
import type { Player } from '~/stores/players';
import { communityAndSportsKey, type PaneModel } from '../usePane';

/**
 * Players without a last seen time count as 0 and come last.
 */
export const byLastSeen = (a: Player, b: Player) => (b.lastSeen ?? 0) - (a.lastSeen ?? 0);

export class SearchPlayersModel extends BaseComponentModel implements PaneModel {
  @observable accessor filter: 'favorites' | 'recent_activity' | 'sports' = 'favorites';
  @observableRef private accessor level: { id: number | null; sportId: number | null } | null = null;
  readonly suggested = new PagedList<Player>({
    pageSize: 10,
    keyOf: ({ userId }) => userId,
    load: (page) => this.loadPage(page),
  });

  /** Set when exactly one sport is filtered: only then are there levels to choose from. */
  get sportId(): number | null {
    const ids = this.stores.states.filters.filterSportIds;
    return ids.length === 1 ? ids[0]! : null;
  }

  /** A level applies only to the sport that it was chosen in. */
  get sportLevelId(): number | null {
    // A level chosen for sport 3 is ignored while sport 5 is filtered, and applies again on return
    // to sport 3.
    return this.level?.sportId === this.sportId ? this.level.id : null;
  }

  get filterKey() {
    return `${this.filter} ${communityAndSportsKey()} ${this.sportLevelId}`;
  }

  onFilter(filter: SearchPlayersModel['filter']): void {
    this.filter = filter;
  }

  readonly onChangeSportLevel = (id: number | null) => {
    this.level = { id, sportId: this.sportId };
  };

  load(): void {
    // The other sections don't use this list, so they send no request here.
    if (this.filter === 'sports') void this.suggested.reload();
  }

  private async loadPage({ offset, limit }: Page): Promise<Player[] | null> {
    const { services, states } = this.stores;
    const { models } = await services.players.getPlayersByFilter({
      sportIds: states.filters.filterSportIds,
      sportLevelIds: this.sportLevelId === null ? undefined : [this.sportLevelId],
      skip: offset,
      limit,
    });
    // Sorts within one page of up to 10; the order between pages is the server's.
    return models?.sort(byLastSeen) ?? null;
  }
}
