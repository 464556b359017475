import { computed, observable, reaction } from 'mobx';
import type { BaseNavigableComponent } from '~/components/base';
import { isInView } from '~/components/base/isInView';

export type TabbedComponent = Pick<BaseNavigableComponent, 'componentId' | 'selectedTab'>;

/** Calls `load` whenever the user comes to a view, and returns a disposer. */
export type OnVisit = (load: () => unknown) => () => void;

interface Options<Key extends string> {
  /** The current tabs, in order. The first is the fallback when the selected tab is missing. */
  keys(): readonly Key[];
  title(key: Key): string;
  /** Marks a tab with a dot; the text is for screen readers. */
  badge?(key: Key): string | undefined;
  /** The tab to open when the route names none, if not the first. */
  initial?(): Key;
}

/**
 * The tabs of a screen or overlay, shown by `TabStrip` and `TabPanes`. The route's `tab` parameter selects one, and the
 * browser's address follows the selection. Tabs are held by key, because they come and go with the data.
 */
export class PageTabs<Key extends string> {
  private readonly page: TabbedComponent;
  private readonly options: Options<Key>;
  @observable private accessor visits = 0;
  /** Fixed at the first visit, so that later data does not switch the tab under the user. */
  @observable private accessor initial: Key | undefined = undefined;

  constructor(page: TabbedComponent, options: Options<Key>) {
    this.page = page;
    this.options = options;
  }

  @computed get keys(): readonly Key[] {
    return this.options.keys();
  }

  get active(): Key {
    const wanted = this.page.selectedTab ?? this.initial ?? this.options.initial?.();
    return this.keys.find((key) => key === wanted) ?? this.keys[0]!;
  }

  get items(): { key: Key; label: string; badge?: string }[] {
    return this.keys.map((key) => ({
      key,
      label: this.options.title(key),
      badge: this.options.badge?.(key),
    }));
  }

  has(key: Key): boolean {
    return this.keys.includes(key);
  }

  /** The tab is active and nothing covers the page. */
  isOnShow(key: Key): boolean {
    return this.active === key && isInView(this.page);
  }

  readonly select = (key: Key): void => {
    this.page.selectedTab = key;
  };

  /** The page calls this from `onActive`, once its own data is loaded. */
  visit(): void {
    this.initial ??= this.active;
    this.visits += 1;
  }

  /** Runs `load` whenever this tab comes into view: when it is selected, or the page is visited. Returns a disposer. */
  onVisit(key: Key, load: () => unknown): () => void {
    return reaction(
      () => (this.active === key ? this.visits : 0),
      (visit) => void (visit && load()),
      { fireImmediately: true },
    );
  }
}
