import { useEffect, useState } from 'react';

/**
 * Loads once what a card points to, unless that is held. True until the answer is there. Lists draw other things with
 * the same card, so it is asked anew for each reference.
 */
export function useLoading(reference: string, isHeld: boolean, load: () => Promise<unknown>): boolean {
  const [settled, settle] = useState(isHeld ? reference : null);
  useEffect(() => {
    let isShown = true;
    const done = () => {
      if (isShown) settle(reference);
    };
    if (isHeld) done();
    else void load().then(done, done);
    return () => {
      isShown = false;
    };
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [reference]);
  return !isHeld && settled !== reference;
}
