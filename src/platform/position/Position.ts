export interface Coordinates {
  latitude: number;
  longitude: number;
}

/** The numbers are those of the browsers. */
export const PositionFailure = { Refused: 1, Unavailable: 2, TimedOut: 3 } as const;
export type PositionFailure = (typeof PositionFailure)[keyof typeof PositionFailure];

export class PositionError extends Error {
  readonly code: PositionFailure;

  constructor(code: PositionFailure, message = 'No position') {
    super(message);
    this.code = code;
  }
}

export interface PositionWishes {
  /** Milliseconds until the attempt is given up. */
  timeout: number;
  /** How many milliseconds ago the position may have been taken. */
  maximumAge: number;
}
