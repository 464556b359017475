const MINUTE = 60_000;

export async function restartApp(address?: string): Promise<void> {
  if (address) window.location.assign(address);
  else window.location.reload();
}

/**
 * Whether code could not be loaded because the site has been updated since this page was. A page that has only just
 * been loaded would fail again.
 */
export async function isCodeOutdated(error: unknown): Promise<boolean> {
  const { request } = error as { request?: string };
  if (!request || performance.now() < MINUTE) return false;
  const response = await fetch(request, { method: 'HEAD' }).catch(() => null);
  return response?.status === 404;
}
