import type { APIResponse } from '~/common/http';

/**
 * Drops responses that are older than the last local change or than a response already applied. Responses
 * arrive out of order, and applying a stale one would undo what the user sees.
 */
export class StaleResponseGuard<Id> {
  /** Orders requests and changes. */
  private sequence = 0;
  /** Per object: responses to requests with a lower number are stale. */
  private readonly since = new Map<Id, number>();
  /** Per object: the writes in flight, and whether a response was skipped meanwhile. */
  private readonly changing = new Map<Id, { writes: Set<Promise<APIResponse>>; hasMissed: boolean }>();

  /** Call when a request is sent; pass the number to `isStale` and `accept` with its response. */
  startRequest(): number {
    return ++this.sequence;
  }

  isStale(id: Id, request: number): boolean {
    return request < (this.since.get(id) ?? 0);
  }

  /** Records that the response to this request has been applied. */
  accept(id: Id, request: number): void {
    this.since.set(id, request);
  }

  /** Makes every response in flight stale for this object, which was removed or changed. */
  invalidate(id: Id): void {
    this.accept(id, this.startRequest());
  }

  isChanging(id: Id): boolean {
    return this.changing.has(id);
  }

  /** True while a write is in flight: skip the response, the object is reloaded when the write ends. */
  defers(id: Id): boolean {
    const change = this.changing.get(id);
    if (change) change.hasMissed = true;
    return change !== undefined;
  }

  /** Waits until every write has been answered. False if one of them failed. */
  async settle(id: Id): Promise<boolean> {
    const writes = this.changing.get(id)?.writes;
    if (!writes) return true;
    const responses = await Promise.all(writes);
    return responses.every(({ isSuccess }) => isSuccess) && this.settle(id);
  }

  /** Sends a write. After a refusal or a timeout the server's state is unknown, so the object is reloaded. */
  async change<Body>(
    id: Id,
    send: () => Promise<APIResponse<Body>>,
    reload: () => unknown,
  ): Promise<APIResponse<Body>> {
    const change = this.changing.get(id) ?? { writes: new Set(), hasMissed: false };
    this.changing.set(id, change);
    const write = send();
    change.writes.add(write);
    const response = await write;
    change.writes.delete(write);
    this.invalidate(id);
    const isLast = !change.writes.size;
    if (isLast) this.changing.delete(id);
    const hasMissed = isLast && change.hasMissed;
    if (!response.isOutdated && (hasMissed || !response.isSuccess)) reload();
    return response;
  }
}
