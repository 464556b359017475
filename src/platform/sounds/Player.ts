/** A loaded sound. */
export interface Player {
  /** Plays from the start, even if already playing. The volume is from 0 to 1. */
  play(volume: number): Promise<void>;
}
