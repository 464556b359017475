import { Logger } from '~/common/logging';

type Handler = (message?: any) => unknown;

/** An event bus between otherwise unrelated modules. */
export class AppBus {
  readonly handlers = new Map<string, readonly Handler[]>();

  /** Returns a function that unsubscribes. */
  on(event: string, handler: Handler): () => void {
    this.handlers.set(event, [...this.listenersOf(event), handler]);
    return () => this.off(event, handler);
  }

  off(event: string, handler: Handler): void {
    const left = this.listenersOf(event).filter((other) => other !== handler);
    if (left.length) this.handlers.set(event, left);
    else this.handlers.delete(event);
  }

  /** Resolves when every handler has finished. A handler that throws does not affect the others. */
  async emit(event: string, message?: unknown): Promise<void> {
    await Promise.all(
      this.listenersOf(event).map(async (handler) => {
        try {
          await handler(message);
        } catch (error) {
          Logger.warn('BUS', event, error);
        }
      }),
    );
  }

  private listenersOf(event: string): readonly Handler[] {
    return this.handlers.get(event) ?? [];
  }
}
