import i18n from '~/common/i18n';

/**
 * Hands the stores to a browser test, which defines this function before the page loads. No address, message
 * or server response can define it: that takes running a script in the page, and such a script can already do
 * all that the user can.
 */
export function connectTestHook(stores: object): void {
  const { onZumaroStarted } = window as { onZumaroStarted?: unknown };
  if (typeof onZumaroStarted === 'function') onZumaroStarted(stores, i18n);
}
