import { action, actionBound, observable } from 'mobx';
import type { IconName } from '~/common/colors';
import { Debouncer } from '~/common/utilities';

/** The panes. A value is also the last segment of the pane's route. */
export const DiscoverFilters = {
  Meets: 'meets',
  Clubs: 'clubs',
  Players: 'players',
  Competitions: 'competitions',
  Coaches: 'coaches',
} as const;
export type DiscoverFilters = (typeof DiscoverFilters)[keyof typeof DiscoverFilters];

export const filterOptions: readonly { key: DiscoverFilters; icon: IconName; title: string }[] = [
  { key: DiscoverFilters.Meets, icon: 'ico-schedule', title: 'common:meets' },
  { key: DiscoverFilters.Clubs, icon: 'ico-people', title: 'search:tab.clubs' },
  { key: DiscoverFilters.Players, icon: 'ico-ball-boy', title: 'common:players' },
  { key: DiscoverFilters.Competitions, icon: 'ico-trophy', title: 'common:competitions' },
  { key: DiscoverFilters.Coaches, icon: 'ico-whistle', title: 'search:tab.coaches' },
];

const MIN_QUERY_LENGTH = 3;
const DEBOUNCE = 200;

export class DiscoverModel {
  /** What the search field shows. */
  @observable accessor text = '';
  /** The text, trimmed and debounced. */
  @observable accessor query = '';
  @observable accessor activeFilter: DiscoverFilters = DiscoverFilters.Meets;
  /** How often each pane was chosen again. */
  readonly choices = observable.map<DiscoverFilters, number>();
  /** The kind that the search is narrowed to. */
  @observable accessor searchFilter: DiscoverFilters | null = null;
  /** Incremented whenever the screen is on top again. */
  @observable accessor visits = 1;

  private readonly typing = new Debouncer(() => this.applyText(), DEBOUNCE, Infinity);

  get isSearching(): boolean {
    return this.query.length >= MIN_QUERY_LENGTH;
  }

  get highlightedFilter(): DiscoverFilters | null {
    return this.isSearching ? this.searchFilter : this.activeFilter;
  }

  @actionBound onSearch(text: string): void {
    this.text = text;
    this.typing.call();
  }

  @actionBound onClear(): void {
    this.typing.cancel();
    this.text = '';
    this.applyText();
  }

  @actionBound onChangeFilter(key: DiscoverFilters): void {
    if (this.isSearching) this.searchFilter = this.searchFilter === key ? null : key;
    else this.open(key);
  }

  /** For a route's `pane`. Without a known one, the pane and the search stay as they are. */
  @action showPane(pane: string | undefined): void {
    const option = filterOptions.find(({ key }) => key === pane);
    if (!option) return;
    this.onClear();
    this.open(option.key);
  }

  @action private open(key: DiscoverFilters): void {
    if (key !== this.activeFilter) this.choices.set(key, (this.choices.get(key) ?? -1) + 1);
    this.activeFilter = key;
  }

  @action private applyText(): void {
    this.query = this.text.trim();
    if (!this.query) this.searchFilter = null;
  }
}
