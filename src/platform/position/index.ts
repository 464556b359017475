/*
 * Gets the phone's coordinates, from a recent cached position if there is one and otherwise from a
 * new high-accuracy reading with a time limit. Permission comes first, so a denial rejects before
 * any position is read.
 */
import {
  Accuracy,
  getCurrentPositionAsync,
  getLastKnownPositionAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';
import { PositionError, PositionFailure } from './Position';
import type { Coordinates, PositionOptions } from './Position';

export { type Coordinates, PositionError, PositionFailure } from './Position';

/** Prompts the user, unless they have already granted or denied it. Rejects if denied. */
export async function requestPositionPermission(): Promise<void> {
  const { granted } = await requestForegroundPermissionsAsync();
  if (!granted) throw new PositionError(PositionFailure.Refused);
}

export async function readPosition({ timeout, maximumAge }: PositionOptions): Promise<Coordinates> {
  await requestPositionPermission();
  const recent = await getLastKnownPositionAsync({ maxAge: maximumAge });
  if (recent) return recent.coords;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const tooLate = new Promise<never>((_, fail) => {
    timer = setTimeout(() => fail(new PositionError(PositionFailure.TimedOut)), timeout);
  });
  try {
    // Losing the race doesn't stop the reading; its late result is just ignored.
    const { coords } = await Promise.race([getCurrentPositionAsync({ accuracy: Accuracy.High }), tooLate]);
    return coords;
  } catch (error) {
    // The timeout keeps its own code, while other failures of the reading count as unavailable.
    throw error instanceof PositionError
      ? error
      : new PositionError(PositionFailure.Unavailable, String(error));
  } finally {
    clearTimeout(timer);
  }
}
