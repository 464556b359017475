/*
 * Describes the browser's connection afresh for each reading and each online or offline event.
 */
import type { Connection, NetworkState } from './NetworkState';

export type { Connection } from './NetworkState';

function describe(): Connection {
  if (!navigator.onLine) return { type: 'none', isConnected: false };
  // Some browsers lack `connection`; online, they report "other".
  const { connection } = navigator as { connection?: { type?: string } };
  return { type: connection?.type ?? 'other', isConnected: true };
}

export const networkState: NetworkState = {
  read: async () => describe(),
  listen(onChange) {
    // Removing a listener takes the same function object that was added.
    const report = () => onChange(describe());
    window.addEventListener('online', report);
    window.addEventListener('offline', report);
    return () => {
      window.removeEventListener('online', report);
      window.removeEventListener('offline', report);
    };
  },
};
