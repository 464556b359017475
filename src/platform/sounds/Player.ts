/** One sound, ready to be played. */
export interface Player {
  /** From the beginning, also while it still sounds. The volume goes from 0 to 1. */
  play(volume: number): Promise<void>;
}
