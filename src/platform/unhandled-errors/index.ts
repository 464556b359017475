interface Hermes {
  enablePromiseRejectionTracker?(options: {
    allRejections: boolean;
    onUnhandled(id: number, error: unknown): void;
  }): void;
}

/** Hands on what nobody caught, before the system deals with it. */
export function onUnhandledError(handle: (error: unknown) => void): void {
  const next = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error, isFatal) => {
    handle(error);
    next(error, isFatal);
  });
  // A development build turns rejections into errors by itself.
  if (__DEV__) return;
  const { HermesInternal } = globalThis as { HermesInternal?: Hermes };
  HermesInternal?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled: (_, error) => handle(error),
  });
}
