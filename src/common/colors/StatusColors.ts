import { Colors } from './Colors';

/** Where a person stands with a meet, a club or a competition: the same from a pill in a list to a whole page. */
export const StatusColors = {
  answerWanted: Colors.YELLOW,
  in: Colors.GREEN,
  full: Colors.PURPLE,
  /** Waitlisted, maybe, invited. Only as an outline: no words can be read on it or in it. */
  waiting: Colors.ORANGE,
  stopped: Colors.RED,
  notConcerned: Colors.DARKGRAY,
} as const;

/** First, second and third place. */
export const PlaceColors = [Colors.YELLOW, '#C9CED8', '#F1AC87'] as const;

const dark: ReadonlySet<string> = new Set([
  Colors.BLUE,
  Colors.RED,
  Colors.PURPLE,
  Colors.DARKGRAY,
  Colors.BLACKGRAY,
  Colors.BLACK,
  Colors.DARKBLUE,
  Colors.DUPRBLUE,
  Colors.TEAL,
]);

/** The colour in which words can be read on a ground of the palette. */
export const wordsOn = (ground: string) => (dark.has(ground) ? Colors.WHITE : Colors.BLACK);
