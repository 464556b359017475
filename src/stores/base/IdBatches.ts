import type { APIResponse } from '~/common/http';
import { Debouncer } from '~/common/utilities';
import { inParts } from './lists';
import { ATTEMPTS, NEXT_ATTEMPT } from './requestWithRetry';

interface BatchOptions<Id> {
  /** Ids requested within this many milliseconds are sent together. */
  within: number;
  /** The maximum number of ids per request. */
  size: number;
  load: (ids: readonly Id[]) => Promise<APIResponse>;
}

/**
 * Batches loads by id. Ids that failed to load are retried with the next batch, unless the server refused them. After
 * `ATTEMPTS` failures in a row, that is left to a new request or connection.
 */
export class IdBatches<Id extends number | string> {
  private readonly options: BatchOptions<Id>;
  private readonly wanted = new Set<Id>();
  private readonly sending: Debouncer;
  private failures = 0;

  constructor(options: BatchOptions<Id>) {
    this.options = options;
    this.sending = new Debouncer(() => this.sendAll(), options.within);
  }

  add(ids: readonly Id[]): void {
    this.postpone(ids);
    if (ids.length) this.sending.call();
  }

  /** Queues ids for the next batch without scheduling one. */
  postpone(ids: readonly Id[]): void {
    for (const id of ids) this.wanted.add(id);
  }

  /** Call when the connection is restored. */
  retry(): void {
    this.failures = 0;
    if (this.wanted.size) this.sending.call();
  }

  private sendAll(): void {
    const ids = [...this.wanted];
    // An id requested again while it is loading may have changed, so it is loaded again.
    this.wanted.clear();
    for (const some of inParts(ids, this.options.size)) void this.send(some);
  }

  private async send(ids: readonly Id[]): Promise<void> {
    const { isSuccess, isOutdated, isWorthRetrying } = await this.options.load(ids);
    if (isSuccess) this.failures = 0;
    if (!isWorthRetrying || isOutdated) return;
    this.postpone(ids);
    this.failures += 1;
    // Nothing else may ask for them: a live update is sent only once.
    if (this.failures < ATTEMPTS) setTimeout(() => this.sending.call(), NEXT_ATTEMPT);
  }
}
