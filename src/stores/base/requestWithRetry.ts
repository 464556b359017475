import type { APIResponse } from '~/common/http';
import { timeout } from '~/common/utilities';

/** After so many failures in a row, a failing server is left alone. */
export const ATTEMPTS = 4;
/** In milliseconds. */
export const NEXT_ATTEMPT = 500;

/**
 * Retries on server and network errors, because the live update that triggered the request is not sent again. Makes no
 * further attempt after `patience` milliseconds.
 */
export async function requestWithRetry<Response extends APIResponse>(
  send: () => Promise<Response>,
  patience = Infinity,
): Promise<Response> {
  const start = Date.now();
  for (let attempt = 1; ; attempt += 1) {
    const response = await send();
    const isLast = attempt === ATTEMPTS || Date.now() - start > patience;
    if (!response.isWorthRetrying || response.isOutdated || isLast) return response;
    await timeout(NEXT_ATTEMPT);
  }
}
