/** Hands on what nobody caught, before the browser writes it to its console. */
export function onUnhandledError(handle: (error: unknown) => void): void {
  // Some events name no error: one of a foreign script, or a layout observer that fell behind.
  window.addEventListener('error', ({ error }) => error && handle(error));
  window.addEventListener('unhandledrejection', ({ reason }) => handle(reason));
}
