import type { APIResponse } from '~/common/http';
import type { StoresServices } from '../StoresServices';
import { IdBatches } from './IdBatches';
import { requestWithRetry } from './requestWithRetry';

/**
 * For live updates, which are sent only once: what has failed to load is loaded again once the connection is restored.
 * `send` may first request only the part that has changed.
 */
export function retryWhenOnline<Id extends number | string, Response extends APIResponse>(
  { app }: StoresServices,
  load: (id: Id) => Promise<Response>,
): (id: Id, send?: () => Promise<Response>) => Promise<Response> {
  const failed = new IdBatches<Id>({ within: 300, size: 1, load: ([id]) => load(id!) });
  app.whenOnline(() => failed.retry());
  return async (id, send = () => load(id)) => {
    const response = await requestWithRetry(send);
    if (response.isWorthRetrying && !response.isOutdated) failed.postpone([id]);
    return response;
  };
}
