import type { APIResponse } from '~/common/http';
import { timeout } from '~/common/utilities';

const ATTEMPTS = 4;
const NEXT_ATTEMPT = 500;

/**
 * Retries on server and network errors, because the live update that triggered the request is not sent again.
 */
export async function requestWithRetry<Response extends APIResponse>(
  send: () => Promise<Response>,
): Promise<Response> {
  for (let attempt = 1; ; attempt += 1) {
    const response = await send();
    if (!response.isWorthRetrying || response.isOutdated || attempt === ATTEMPTS) return response;
    await timeout(NEXT_ATTEMPT);
  }
}
