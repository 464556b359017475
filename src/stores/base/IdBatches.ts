import type { APIResponse } from '~/common/http';
import { Debouncer } from '~/common/utilities';
import { inParts } from './lists';

interface BatchOptions<Id> {
  /** Milliseconds: ids that are asked for within this time travel together. */
  within: number;
  /** How many fit into one request. */
  size: number;
  load: (ids: readonly Id[]) => Promise<APIResponse>;
}

/** Gathers the ids of records to be loaded. What failed to load goes with the next call. */
export class IdBatches<Id extends number | string> {
  private readonly options: BatchOptions<Id>;
  private readonly wanted = new Set<Id>();
  private readonly sending: Debouncer;

  constructor(options: BatchOptions<Id>) {
    this.options = options;
    this.sending = new Debouncer(() => this.sendAll(), options.within);
  }

  add(ids: readonly Id[]): void {
    this.postpone(ids);
    if (ids.length) this.sending.call();
  }

  /** They go with the next call. */
  postpone(ids: readonly Id[]): void {
    for (const id of ids) this.wanted.add(id);
  }

  /** For when the way to the server is open again. */
  retry(): void {
    if (this.wanted.size) this.sending.call();
  }

  private sendAll(): void {
    const ids = [...this.wanted];
    // An id that is asked for while it loads has changed again, and is loaded once more.
    this.wanted.clear();
    for (const some of inParts(ids, this.options.size)) void this.send(some);
  }

  private async send(ids: readonly Id[]): Promise<void> {
    const { isSuccess, isOutdated } = await this.options.load(ids);
    if (!isSuccess && !isOutdated) this.postpone(ids);
  }
}
