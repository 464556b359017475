import type { APIResponse } from '~/common/http';
import { timeout } from '~/common/utilities';

const ATTEMPTS = 4;
const NEXT_ATTEMPT = 500;
/** Nobody waits for a second attempt after one that has timed out. */
const LONGEST = 10_000;

/**
 * Retries on server and network errors, because the live update that triggered the request is not sent again.
 */
export async function requestWithRetry<Response extends APIResponse>(
  send: () => Promise<Response>,
): Promise<Response> {
  const start = Date.now();
  for (let attempt = 1; ; attempt += 1) {
    const response = await send();
    const isLast = attempt === ATTEMPTS || Date.now() - start > LONGEST;
    if (!response.isWorthRetrying || response.isOutdated || isLast) return response;
    await timeout(NEXT_ATTEMPT);
  }
}
