import { MOST_ROWS } from 'contract';
import { actionBound, observable, observableRef, runInAction } from 'mobx';
import { Logger } from '../logging';

export interface Page {
  /** The number of items received so far. */
  offset: number;
  limit: number;
  search: string;
}

/** What a list read of a service resolves to: it has no `models` when it failed. */
interface ListResponse<Item> {
  isSuccess: boolean;
  status?: number;
  /** The server cut the list short. */
  hasMore?: boolean;
  models?: readonly Item[];
}

interface Part<Item> {
  items: readonly Item[];
  hasMore: boolean;
}

interface Options<Item> {
  /**
   * Loads one page with the current filters: a service's response, or the items themselves (null for a
   * failure).
   */
  load(page: Page): Promise<ListResponse<Item> | readonly Item[] | null>;
  /** The item's unique key. */
  keyOf(item: Item): unknown;
  /** Hides items. Filtering in `load` would shorten a page, which would then be taken for the last one. */
  isHidden?(item: Item): boolean;
  pageSize?: number;
}

/** Debounces the search, so that not every keystroke sends a request. */
const PAUSE_IN_TYPING = 250;
/** The least time between a page's failure and the next automatic request for it, in milliseconds. */
const PAUSE_AFTER_FAILURE = 5000;

/**
 * A paginated list with search and filters. Only the response to the newest request is used, so slow or
 * out-of-order responses never mix.
 */
export class PagedList<Item> {
  @observableRef accessor items: readonly Item[] = [];
  /**
   * The state of the whole list. It stays "ready", with the old items visible, while they are being replaced.
   */
  @observable accessor state: 'loading' | 'ready' | 'empty' | 'failed' = 'loading';
  /** While `state` is "failed": the server refuses the list to this user, so a retry would not help. */
  @observable accessor isPrivate = false;
  /** The state of the list's footer. */
  @observable accessor more: 'waiting' | 'loading' | 'failed' | 'none' = 'none';
  /** For the spinner of pull to refresh. */
  @observable accessor isRefreshing = false;
  @observable accessor searchText = '';
  /** The items do not reflect `searchText` yet. */
  @observable accessor isSearchPending = false;

  private readonly options: Options<Item>;
  private readonly pageSize: number;
  private newestRequest = 0;
  private offset = 0;
  /** The last page was received. While the list is refreshed, `more` does not tell. */
  private isComplete = false;
  private lastFailure = 0;
  /** The visible items belong to an earlier search or filter. */
  private isOutdated = false;
  private typing?: ReturnType<typeof setTimeout>;

  constructor(options: Options<Item>) {
    this.options = options;
    this.pageSize = options.pageSize ?? 20;
  }

  /** For list views, which need string keys. */
  readonly keyOf = (item: Item): string => String(this.options.keyOf(item));

  /** Loads the first page. Call initially and whenever a filter changes. */
  @actionBound load(): Promise<boolean> {
    this.isOutdated = true;
    return this.renew(this.pageSize);
  }

  /**
   * As `load`, for lists whose rows would mislead under the new filter: the skeleton replaces them at once.
   */
  @actionBound reload(): Promise<boolean> {
    this.clear();
    return this.load();
  }

  /** Replaces the rows with the skeleton while the next ones load. */
  @actionBound clear(): void {
    this.items = [];
    this.state = 'loading';
  }

  /** For pull to refresh. On failure it resolves to false and keeps the items. */
  @actionBound refresh(): Promise<boolean> {
    this.isRefreshing = this.items.length > 0;
    return this.renew(this.pageSize);
  }

  /** Refetches all loaded items, so that a user who returns to the list keeps their scroll position. */
  @actionBound refreshAll(): Promise<boolean> {
    // Whole pages with room to spare: exactly as many items as asked for would mean that more may follow.
    const expected = this.isComplete ? this.offset + 1 : this.offset;
    return this.renew(Math.max(Math.ceil(expected / this.pageSize), 1) * this.pageSize);
  }

  private async renew(limit: number): Promise<boolean> {
    clearTimeout(this.typing);
    const hasItems = this.items.length > 0;
    if (!hasItems) this.state = 'loading';
    this.more = 'none';
    const request = ++this.newestRequest;
    const { searchText } = this;
    const page = await this.askInParts(limit);
    if (request !== this.newestRequest) return true;
    runInAction(() => {
      this.isRefreshing = false;
      if (searchText === this.searchText) this.isSearchPending = false;
      if (page) this.take(page, [], 0);
      else if (hasItems && !this.isOutdated) this.more = this.isComplete ? 'none' : 'waiting';
      else {
        this.items = [];
        this.state = 'failed';
      }
    });
    return page !== null;
  }

  @actionBound search(text: string): void {
    this.searchText = text;
    this.isSearchPending = true;
    clearTimeout(this.typing);
    this.typing = setTimeout(this.load, PAUSE_IN_TYPING);
  }

  /**
   * For the end of the scroll view, which may call this at every render. A user who scrolls back to a page that failed
   * asks for it again, after a pause.
   */
  @actionBound async loadMore(): Promise<void> {
    const hasPaused = performance.now() - this.lastFailure >= PAUSE_AFTER_FAILURE;
    if (this.more === 'waiting' || (this.more === 'failed' && hasPaused)) await this.loadNextPage();
  }

  /** For the retry button. */
  @actionBound async retry(): Promise<void> {
    if (this.state === 'failed') await this.refresh();
    else if (this.more === 'failed') await this.loadNextPage();
  }

  /** Removes an item that was also deleted on the server, and lowers the offset to match. */
  @actionBound remove(key: unknown): void {
    const left = this.items.filter((item) => this.options.keyOf(item) !== key);
    this.offset -= this.items.length - left.length;
    this.items = left;
    if (!left.length && this.state === 'ready') this.state = 'empty';
  }

  private async loadNextPage(): Promise<void> {
    runInAction(() => (this.more = 'loading'));
    const request = ++this.newestRequest;
    const page = await this.ask(this.offset);
    if (request !== this.newestRequest) return;
    runInAction(() => {
      if (page) return this.take(page, this.items, this.offset);
      this.more = 'failed';
      this.lastFailure = performance.now();
    });
  }

  /** The first `limit` items, in requests of at most as many rows as the server sends at once. */
  private async askInParts(limit: number): Promise<Part<Item> | null> {
    const { pageSize } = this;
    const most = Math.max(pageSize, MOST_ROWS - (MOST_ROWS % pageSize));
    const items: Item[] = [];
    for (;;) {
      const size = Math.min(limit - items.length, most);
      // oxlint-disable-next-line no-await-in-loop -- the next part starts where this one ends
      const part = await this.ask(items.length, size);
      if (!part) return null;
      items.push(...part.items);
      if (!part.hasMore || !part.items.length || items.length >= limit)
        return { items, hasMore: part.hasMore };
    }
  }

  private async ask(offset: number, limit = this.pageSize): Promise<Part<Item> | null> {
    try {
      const result = await this.options.load({ offset, limit, search: this.searchText.trim() });
      const isResponse = result && 'isSuccess' in result;
      const items = isResponse ? result.models : result;
      runInAction(() => (this.isPrivate = isResponse === true && result.status === 403));
      if (!items) return null;
      return { items, hasMore: items.length >= limit || (isResponse && result.hasMore) === true };
    } catch (error) {
      Logger.warn('PAGING', error);
      return null;
    }
  }

  private take({ items: page, hasMore }: Part<Item>, before: readonly Item[], offset: number): void {
    const known = new Set(before.map(this.options.keyOf));
    const added = page.filter((item) => {
      const key = this.options.keyOf(item);
      return !known.has(key) && known.add(key);
    });
    this.items = [...before, ...added.filter((item) => !this.options.isHidden?.(item))];
    this.offset = offset + page.length;
    this.isOutdated = false;
    this.state = this.items.length ? 'ready' : 'empty';
    // Stop at a full page without new items, or paging would never end.
    this.isComplete = !hasMore || !added.length;
    this.more = this.isComplete ? 'none' : 'waiting';
  }
}
