import type { Call } from '../core/http/call.ts';
import { invalid, notFound } from '../core/http/errors.ts';
import { settings } from '../core/settings.ts';

const LOOPBACK = new Set(['127.0.0.1', '::1', '::ffff:127.0.0.1']);
const OWN_NAMES = new Set(['localhost', '127.0.0.1', '[::1]']);

function originHost(origin: string): string {
  if (!URL.canParse(origin)) throw invalid();
  return new URL(origin).host;
}

/**
 * These endpoints bypass authentication, so they are loopback only. Origin and Host are checked too, against
 * cross-site requests and DNS rebinding. Behind a proxy any client can look local, so all are refused.
 */
export function fromThisMachine(call: Call): void {
  const { ip, hostname, host, headers } = call.request;
  const isOwnPage = headers.origin == null || originHost(headers.origin) === host;
  const isProxied = Object.keys(headers).some((name) => /^(forwarded$|x-forwarded-)/.test(name));
  if (settings.trustedProxies || isProxied || !LOOPBACK.has(ip) || !OWN_NAMES.has(hostname) || !isOwnPage)
    throw notFound();
}
