import { Asset } from 'expo-asset';
import type { Player } from './Player';

export type { Player } from './Player';

export async function loadSound(file: number): Promise<Player> {
  const element = new Audio(Asset.fromModule(file).uri);
  return {
    async play(volume) {
      element.volume = volume;
      element.currentTime = 0;
      await element.play();
    },
  };
}
