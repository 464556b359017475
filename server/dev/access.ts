import type { Call } from '../core/http/call.ts';
import { notFound } from '../core/http/errors.ts';
import { settings } from '../core/settings.ts';

const LOOPBACK = new Set(['127.0.0.1', '::1', '::ffff:127.0.0.1']);
const OWN_NAMES = new Set(['localhost', '127.0.0.1', '[::1]']);

/**
 * These calls open everything, so they answer this machine only. Any page open in the same browser could knock
 * too, be it under a name of its own that leads here: origin and host must both be ours. Behind a proxy everybody may
 * look like this machine, so nobody comes in.
 */
export function fromThisMachine(call: Call): void {
  const { ip, hostname, host, headers } = call.request;
  const isOwnPage = headers.origin == null || new URL(headers.origin).host === host;
  if (settings.trustedProxies || !LOOPBACK.has(ip) || !OWN_NAMES.has(hostname) || !isOwnPage)
    throw notFound();
}
