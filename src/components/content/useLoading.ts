import { useEffect, useState } from 'react';
import stores from '~/stores';
import { ConnectionStatus } from '~/stores/app';

/**
 * Loads what a card points to, unless that is held, and once more when the connection is back. True until the first
 * answer is there. Lists draw other things with the same card, so it is asked anew for each reference. For observers.
 */
export function useLoading(reference: string, isHeld: boolean, load: () => Promise<unknown>): boolean {
  const isOnline = stores.states.app.connectionStatus === ConnectionStatus.Connected;
  const [settled, settle] = useState(isHeld ? reference : null);
  const isSettled = isHeld || settled === reference;
  useEffect(() => {
    let isShown = true;
    const done = () => {
      if (isShown) settle(reference);
    };
    if (isHeld) done();
    else if (isOnline || !isSettled) void load().then(done, done);
    return () => {
      isShown = false;
    };
    // What is held may come and go meanwhile: that alone asks for nothing.
    // oxlint-disable-next-line react/exhaustive-deps
  }, [reference, isOnline]);
  return !isSettled;
}
