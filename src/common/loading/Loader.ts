import { actionBound, observable, observableRef, runInAction } from 'mobx';
import type { APIResponse } from '../http';
import { Logger } from '../logging';

export type LoadState = 'loading' | 'loaded' | 'failed' | 'gone' | 'private';

/** What a service read returns. */
export type LoadResponse<Value> = APIResponse & { model?: Value; models?: Value };

interface Options<Value> {
  load(): Promise<LoadResponse<Value>>;
  /**
   * Reads the value from a store, so that it shows before the response and follows live updates. Without
   * this, the value is the response's `model` or `models`.
   */
  cached?(): Value | null | undefined;
  /** For values that carry their own visibility, so that access can change without a new request. */
  isPrivate?(value: Value): boolean;
}

type Outcome = Exclude<LoadState, 'loading'>;

function outcomeOf({ isSuccess, status }: APIResponse): Outcome {
  if (isSuccess) return 'loaded';
  if (status === 404 || status === 410) return 'gone';
  return status === 403 ? 'private' : 'failed';
}

/**
 * Loads one value, as `PagedList` loads a list. Only the newest response counts, cached data shows in place
 * of the skeleton, and a failed refresh keeps what is shown.
 */
export class Loader<Value> {
  /** A request is in flight, whatever is shown meanwhile. */
  @observable accessor isLoading = false;
  /** For the spinner of pull to refresh. */
  @observable accessor isRefreshing = false;
  /** The last request failed. While `state` is "loaded", what is shown may be out of date. */
  @observable accessor hasFailed = false;
  /** The outcome of the last request that did not fail. */
  @observable accessor outcome: Exclude<Outcome, 'failed'> | null = null;
  @observableRef private accessor received: Value | undefined = undefined;

  private readonly options: Options<Value>;
  private newestRequest = 0;

  constructor(options: Options<Value>) {
    this.options = options;
  }

  get value(): Value | undefined {
    return this.options.cached ? (this.options.cached() ?? undefined) : this.received;
  }

  /**
   * A request has ended and none is in flight. For pages that must not show cached data before the response.
   */
  get isSettled(): boolean {
    return !this.isLoading && (this.outcome !== null || this.hasFailed);
  }

  get state(): LoadState {
    const { value, outcome, hasFailed } = this;
    const { isPrivate } = this.options;
    if (outcome === 'gone') return 'gone';
    if (value !== undefined && isPrivate) {
      if (!isPrivate(value)) return 'loaded';
      // Cached data may predate the user being granted access.
      return outcome || hasFailed ? 'private' : 'loading';
    }
    if (outcome === 'private') return 'private';
    // A batch endpoint omits what is gone, and a live update removes it from its store.
    if (outcome === 'loaded') return value === undefined ? 'gone' : 'loaded';
    // An empty list in a store may just never have been loaded.
    if (Array.isArray(value) ? value.length : value !== undefined) return 'loaded';
    return hasFailed ? 'failed' : 'loading';
  }

  /** The first load, a retry or a silent refresh. False when it failed. */
  @actionBound async load(): Promise<boolean> {
    const request = ++this.newestRequest;
    this.isLoading = true;
    this.hasFailed = false;
    const response = await this.request();
    const outcome = response ? outcomeOf(response) : 'failed';
    if (request !== this.newestRequest) return true;
    runInAction(() => {
      this.isLoading = this.isRefreshing = false;
      if (response?.isOutdated) return;
      if (!response || outcome === 'failed') this.hasFailed = true;
      else {
        this.outcome = outcome;
        if (response.status !== 304) this.received = 'model' in response ? response.model : response.models;
      }
    });
    return !this.hasFailed;
  }

  /** For pull-to-refresh. */
  @actionBound refresh(): Promise<boolean> {
    this.isRefreshing = true;
    return this.load();
  }

  /** For a changed filter or id: clears the previous value, which no longer applies. */
  @actionBound reload(): Promise<boolean> {
    this.outcome = null;
    this.received = undefined;
    return this.load();
  }

  private async request(): Promise<LoadResponse<Value> | null> {
    try {
      return await this.options.load();
    } catch (error) {
      Logger.warn('LOADER', error);
      return null;
    }
  }
}
