import type { APIResponse } from '~/common/http';
import { timeout } from '~/common/utilities';

const ATTEMPTS = 4;
const NEXT_ATTEMPT = 500;

/** Asks again while the way to the server fails. Who follows a live update will not hear of it a second time. */
export async function askUntilAnswered<Body>(
  send: () => Promise<APIResponse<Body>>,
): Promise<APIResponse<Body>> {
  for (let attempt = 1; ; attempt += 1) {
    const response = await send();
    if (!response.isWorthRetrying || response.isOutdated || attempt === ATTEMPTS) return response;
    await timeout(NEXT_ATTEMPT);
  }
}
