import type { APIResponse } from '~/common/http';

interface BatchOptions<Id> {
  /** Milliseconds: ids that are asked for within this time travel together. */
  within: number;
  /** How many fit into one request. */
  size: number;
  load: (ids: Id[]) => Promise<APIResponse>;
}

/** Gathers the ids of records to be loaded. What failed to load goes with the next call. */
export class IdBatches<Id extends number | string> {
  private readonly options: BatchOptions<Id>;
  private readonly wanted = new Set<Id>();
  private timer?: ReturnType<typeof setTimeout>;

  constructor(options: BatchOptions<Id>) {
    this.options = options;
  }

  add(ids: readonly Id[]): void {
    if (!ids.length) return;
    for (const id of ids) this.wanted.add(id);
    this.arm();
  }

  private arm(): void {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.loadNext(), this.options.within);
  }

  private async loadNext(): Promise<void> {
    const batch = [...this.wanted].slice(0, this.options.size);
    // An id that is asked for while it loads has changed again, and is loaded once more.
    for (const id of batch) this.wanted.delete(id);
    const { isSuccess, isOutdated } = await this.options.load(batch);
    if (isOutdated) this.wanted.clear();
    else if (!isSuccess) for (const id of batch) this.wanted.add(id);
    else if (this.wanted.size) this.arm();
  }
}
