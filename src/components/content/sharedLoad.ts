import type { APIResponse } from '~/common/http';
import stores from '~/stores';

const UNAVAILABLE = new Set([403, 404, 410]);
const REMEMBERED = 60_000;

const loads = new Map<string, { response: Promise<APIResponse>; expires: number }>();

/**
 * For attachment cards, which a list mounts again with every scroll: cards of one subject share a running request, and
 * a "not available" is remembered for a minute.
 */
export function sharedLoad<Response extends APIResponse>(
  subject: string,
  load: () => Promise<Response>,
): Promise<Response> {
  for (const [key, { expires }] of loads) if (expires <= Date.now()) loads.delete(key);
  const key = `${stores.states.user.userId} ${subject}`;
  const known = loads.get(key);
  if (known) return known.response as Promise<Response>;
  const response = load();
  const entry = { response, expires: Date.now() + REMEMBERED };
  loads.set(key, entry);
  const forget = () => loads.delete(key);
  response.then(({ status }) => UNAVAILABLE.has(status) || forget(), forget);
  return response;
}
