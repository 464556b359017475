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
 * These calls open everything, so they answer this machine only. Any page open in the same browser could knock
 * too, be it under a name of its own that leads here: origin and host must both be ours. Behind a proxy everybody may
 * look like this machine, so nobody comes in.
 */
export function fromThisMachine(call: Call): void {
  const { ip, hostname, host, headers } = call.request;
  const isOwnPage = headers.origin == null || originHost(headers.origin) === host;
  const isProxied = Object.keys(headers).some((name) => /^(forwarded$|x-forwarded-)/.test(name));
  if (settings.trustedProxies || isProxied || !LOOPBACK.has(ip) || !OWN_NAMES.has(hostname) || !isOwnPage)
    throw notFound();
}
