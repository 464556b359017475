import type { Player } from './Player';

export type { Player } from './Player';

/** Loaded with the first sound: most visits have none. */
const loadKit = async () => {
  const kit = await import('expo-audio');
  // The effects join the music of other apps, and keep quiet when the phone does.
  await kit.setAudioModeAsync({ playsInSilentMode: false, interruptionMode: 'mixWithOthers' });
  return kit;
};
let kit: ReturnType<typeof loadKit> | undefined;

export async function loadSound(file: number): Promise<Player> {
  const { createAudioPlayer } = await (kit ??= loadKit());
  const player = createAudioPlayer(file);
  return {
    async play(volume) {
      player.volume = volume;
      player.pause();
      // An iPhone ends the app that seeks in a sound which is still loading.
      if (player.currentTime > 0) await player.seekTo(0);
      player.play();
    },
  };
}
