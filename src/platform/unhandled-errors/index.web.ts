/** Calls the handler for uncaught errors and unhandled rejections. */
export function onUnhandledError(handle: (error: unknown) => void): void {
  // Some events have no error: those of cross-origin scripts, and ResizeObserver loop warnings.
  window.addEventListener('error', ({ error }) => error && handle(error));
  window.addEventListener('unhandledrejection', ({ reason }) => handle(reason));
}
