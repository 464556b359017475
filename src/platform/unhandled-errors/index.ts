interface Hermes {
  enablePromiseRejectionTracker?(options: {
    allRejections: boolean;
    onUnhandled(id: number, error: unknown): void;
  }): void;
}

/** Calls the handler for uncaught errors, before the default handler runs. */
export function onUnhandledError(handle: (error: unknown) => void): void {
  const next = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error, isFatal) => {
    handle(error);
    next(error, isFatal);
  });
  // Development builds already report unhandled rejections as errors.
  if (__DEV__) return;
  const { HermesInternal } = globalThis as { HermesInternal?: Hermes };
  HermesInternal?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled: (_, error) => handle(error),
  });
}
