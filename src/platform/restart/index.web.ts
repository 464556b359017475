import { changedForms, leaveUnasked } from '../back-key/changedForms';

const MINUTE = 60_000;

export async function restartApp(address?: string): Promise<void> {
  leaveUnasked();
  if (address) window.location.assign(address);
  else window.location.reload();
}

const hasUnsentInput = () =>
  changedForms().length > 0 || [...document.querySelectorAll('textarea')].some(({ value }) => value);

/**
 * Whether code could not be loaded because the site has been updated since this page was, and a restart would help. A
 * page that has only just been loaded would fail again, and a form or message would lose what was entered.
 */
export async function shouldRestart(error: unknown): Promise<boolean> {
  const { request } = error as { request?: string };
  if (!request || performance.now() < MINUTE || hasUnsentInput()) return false;
  const response = await fetch(request, { method: 'HEAD' }).catch(() => null);
  return response?.status === 404;
}
