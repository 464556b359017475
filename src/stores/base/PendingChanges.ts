import { type APIResponse, noReply } from '~/common/http';

type Values = Record<string, unknown>;

/**
 * What an object shows although the server has not answered yet. The changes are sent one after another, so that the
 * last one wins there, too. One that is refused gives way to what was agreed last, and to whatever was changed since.
 */
export class PendingChanges {
  private static readonly byObject = new WeakMap<object, PendingChanges>();

  private readonly held: Values;
  /** What the object would hold without the waiting changes, as far as they touch it. */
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

  /** After a sign-out nothing is put back: the object may belong to somebody else by now. */
  static forget(held: object): void {
    this.byObject.delete(held);
  }

  show(values: Values): void {
    const { shown } = this;
    for (const key in values) if (!(key in shown)) this.agreed[key] = this.held[key];
    this.waiting = [...this.waiting, values];
    Object.assign(this.held, values);
  }

  /** What waits when the person signs out is never sent: it would go out in the name of the next one. */
  inTurn<Body>(send: () => Promise<APIResponse<Body>>): Promise<APIResponse<Body>> {
    const turn =
      this.turn?.then((last) => (last.isOutdated ? noReply({ isOutdated: true }) : send())) ?? send();
    this.turn = turn;
    return turn;
  }

  /** `merge` takes over what the answer says beyond yes. */
  agree(values: Values, merge?: () => void): void {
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
    // What differs from the waiting changes was loaded meanwhile.
    for (const key in shown) if (this.held[key] !== shown[key]) this.agreed[key] = this.held[key];
    this.waiting = this.waiting.filter((other) => other !== values);
  }

  private showWaiting(): void {
    Object.assign(this.held, ...this.waiting);
    if (!this.waiting.length) this.agreed = {};
  }
}
