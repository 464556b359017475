import { useEffect, useState } from 'react';
import { Platform } from 'react-native';

/** iOS drops a dialog that is presented while another is visible or closing. */
const ONE_AT_A_TIME = Platform.OS === 'ios';
/** How long a dismissed dialog takes to close. */
const LEAVES = 50;

/** The queue of dialogs; the first is the visible one. */
const line: (() => void)[] = [];

/** Whether a requested dialog has reached the front of the queue. */
export function useTurn(isWanted: boolean): boolean {
  const [isItsTurn, setTurn] = useState(!ONE_AT_A_TIME);
  useEffect(() => {
    if (!ONE_AT_A_TIME || !isWanted) return undefined;
    const show = () => setTurn(true);
    if (line.push(show) === 1) show();
    return () => {
      setTurn(false);
      if (line[0] !== show) return void line.splice(line.indexOf(show), 1);
      setTimeout(() => {
        line.shift();
        line[0]?.();
      }, LEAVES);
    };
  }, [isWanted]);
  return isItsTurn;
}
