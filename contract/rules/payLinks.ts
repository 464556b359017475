/** These run code in the payer's session or reach into their device. */
const UNSAFE_SCHEMES = new Set(['javascript', 'vbscript', 'data', 'blob', 'file', 'content', 'intent']);

/** The address that a typed pay link opens in a browser or an app, or null if it must not be opened. */
export function safePayLink(typed: string): string | null {
  // URL parsers ignore control characters, so they could hide a scheme.
  const link = typed.replaceAll(/\p{Cc}/gu, '').trim();
  if (!link) return null;
  const scheme = /^([a-z][a-z\d+.-]*):/i.exec(link)?.[1]?.toLowerCase();
  if (scheme && UNSAFE_SCHEMES.has(scheme)) return null;
  const isHostWithPort = /^[^:/]+\.[^:/]+:\d+(\/|$)/.test(link);
  return scheme && !isHostWithPort ? link : `https://${link.replace(/^\/+/, '')}`;
}
