import type { Player } from './Player';

export type { Player } from './Player';

/** A browser's bundle has a sound's address in place of its number. */
export async function loadSound(address: number): Promise<Player> {
  const element = new Audio(String(address));
  return {
    async play(volume) {
      element.volume = volume;
      element.currentTime = 0;
      await element.play();
    },
  };
}
