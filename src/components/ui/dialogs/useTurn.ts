import { useEffect, useState } from 'react';
import { Platform } from 'react-native';

/** An iPhone refuses a dialog while another one shows or leaves, and never shows it later. */
const ONE_AT_A_TIME = Platform.OS === 'ios';
/** A dialog that was told to go is gone after this time. */
const LEAVES = 50;

/** The dialog on show, and those that wait for it to go. */
const line: (() => void)[] = [];

/** Whether a dialog that is wanted may show already. */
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
