import type { Player } from './Player';

export type { Player } from './Player';

/** Loaded lazily, because most sessions play no sound. */
const loadKit = async () => {
  const kit = await import('expo-audio');
  // Mix with other apps' audio, and respect silent mode.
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
      // On iOS, seeking in a sound that is still loading crashes the app.
      if (player.currentTime > 0) await player.seekTo(0);
      player.play();
    },
  };
}
