import { Logger } from '~/common/logging';

type Handler = (message?: any) => unknown;

/** Carries events between parts that know nothing of each other. */
export class AppBus {
  readonly handlers = new Map<string, readonly Handler[]>();

  /** Gives back the function that ends the listening. */
  on(event: string, handler: Handler): () => void {
    this.handlers.set(event, [...this.listenersOf(event), handler]);
    return () => this.off(event, handler);
  }

  off(event: string, handler: Handler): void {
    const left = this.listenersOf(event).filter((other) => other !== handler);
    if (left.length) this.handlers.set(event, left);
    else this.handlers.delete(event);
  }

  /** Resolves when every handler is done; one that fails keeps the message from nobody else. */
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
