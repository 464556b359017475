import { Colors } from 'contract';

/** The colours of a user's status in a meet, club or competition, shared by list pills and full pages. */
export const StatusColors = {
  answerWanted: Colors.YELLOW,
  in: Colors.GREEN,
  full: Colors.PURPLE,
  /** Waitlisted, maybe, invited. For outlines only: its contrast is too low for text or a text background. */
  waiting: Colors.ORANGE,
  stopped: Colors.RED,
  notConcerned: Colors.DARKGRAY,
} as const;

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

/** The readable text colour for a background colour of the palette. */
export const textColorOn = (ground: string) => (dark.has(ground) ? Colors.WHITE : Colors.BLACK);
