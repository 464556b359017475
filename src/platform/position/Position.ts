export interface Coordinates {
  latitude: number;
  longitude: number;
}

/** The error codes of the browsers' Geolocation API. */
export const PositionFailure = { Refused: 1, Unavailable: 2, TimedOut: 3 } as const;
export type PositionFailure = (typeof PositionFailure)[keyof typeof PositionFailure];

export class PositionError extends Error {
  readonly code: PositionFailure;

  constructor(code: PositionFailure, message = 'No position') {
    super(message);
    this.code = code;
  }
}

export interface PositionOptions {
  /** In milliseconds. */
  timeout: number;
  /** The maximum age of a cached position, in milliseconds. */
  maximumAge: number;
}
