import { type APIResponse, noReply } from '~/common/http';

type Values = Record<string, unknown>;

/**
 * The unconfirmed optimistic updates of one object. They are sent in sequence, so that the last one also wins
 * on the server. A failed update rolls back to the last confirmed values, with later updates reapplied.
 */
export class PendingChanges {
  private static readonly byObject = new WeakMap<object, PendingChanges>();

  private readonly held: Values;
  /** The last confirmed values of the fields that pending updates change. */
  private agreed: Values = {};
  /** Oldest first. */
  private waiting: readonly Values[] = [];
  private turn?: Promise<APIResponse>;

  private constructor(held: object) {
    this.held = held as Values;
  }

  static of(held: object): PendingChanges {
    const pending = this.byObject.get(held) ?? new PendingChanges(held);
    this.byObject.set(held, pending);
    return pending;
  }

  /** Drops pending updates without a rollback: after a sign-out the object may belong to another user. */
  static forget(held: object): void {
    this.byObject.delete(held);
  }

  show(values: Values): void {
    const { shown } = this;
    for (const key in values) if (!(key in shown)) this.agreed[key] = this.held[key];
    this.waiting = [...this.waiting, values];
    Object.assign(this.held, values);
  }

  /**
   * Sends after the previous update. Updates still queued at sign-out are dropped, or they would be sent as
   * the next user.
   */
  inTurn<Body>(send: () => Promise<APIResponse<Body>>): Promise<APIResponse<Body>> {
    const turn =
      this.turn?.then((last) => (last.isOutdated ? noReply({ isOutdated: true }) : send())) ?? send();
    this.turn = turn;
    return turn;
  }

  /** Confirms an update. `merge` applies any further data from the response. */
  confirm(values: Values, merge?: () => void): void {
    this.close(values);
    Object.assign(this.held, this.agreed, values);
    merge?.();
    for (const key in { ...this.agreed, ...values }) this.agreed[key] = this.held[key];
    this.showWaiting();
  }

  refuse(values: Values): void {
    this.close(values);
    Object.assign(this.held, this.agreed);
    this.showWaiting();
  }

  private get shown(): Values {
    return Object.assign({}, this.agreed, ...this.waiting);
  }

  private close(values: Values): void {
    const { shown } = this;
    // A value that differs from the expected one was loaded meanwhile, so it counts as confirmed.
    for (const key in shown) if (this.held[key] !== shown[key]) this.agreed[key] = this.held[key];
    this.waiting = this.waiting.filter((other) => other !== values);
  }

  private showWaiting(): void {
    Object.assign(this.held, ...this.waiting);
    if (!this.waiting.length) this.agreed = {};
  }
}
