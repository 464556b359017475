/*
 * Wraps the browser's callback-based Geolocation API in promises that reject with `PositionError`.
 * `readPosition` doesn't ask for permission first, because the browser does so itself.
 */
import { PositionError, PositionFailure } from './Position';
import type { Coordinates, PositionOptions } from './Position';

export { type Coordinates, PositionError, PositionFailure } from './Position';

/** Browsers prompt when the position is read, so this can only detect an earlier denial. */
export async function requestPositionPermission(): Promise<void> {
  // Without the Permissions API the answer is undefined, which counts as not denied.
  const answer = await navigator.permissions?.query({ name: 'geolocation' });
  if (answer?.state === 'denied') throw new PositionError(PositionFailure.Refused);
}

export function readPosition(options: PositionOptions): Promise<Coordinates> {
  return new Promise((resolve, reject) => {
    if (!navigator.geolocation) return reject(new PositionError(PositionFailure.Unavailable));
    // The browser's error codes equal the `PositionFailure` values, so they pass through
    // unchanged.
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve(coords),
      ({ code, message }) => reject(new PositionError(code as PositionFailure, message)),
      { ...options, enableHighAccuracy: true },
    );
  });
}
