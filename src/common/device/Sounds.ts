/*
 * Plays a bundled clip by name and ignores a name that is not in the table; a failure to load or
 * play is logged and never reaches the caller.
 */
import { loadSound, type Player } from '~/platform/sounds';
import { Logger } from '../logging';

const FILES = {
  table_tennis_hit: require('../../../assets/sounds/table_tennis_hit.mp3'),
  table_tennis_bounce: require('../../../assets/sounds/table_tennis_bounce.mp3'),
  ding_sound: require('../../../assets/sounds/ding_sound.mp3'),
} as Record<string, number>;

/** The app's short sound effects. Each is loaded on first play. */
export class SoundEffects {
  private readonly players = new Map<string, Promise<Player>>();

  async play(name: string, volume = 0.8): Promise<void> {
    const file = FILES[name];
    if (file === undefined) return;
    const player = this.players.get(name) ?? loadSound(file);
    // The promise is stored before it settles, so two quick plays share one load. A failure
    // removes it, which makes the next play load again.
    this.players.set(name, player);
    try {
      await (await player).play(volume);
    } catch (error) {
      this.players.delete(name);
      Logger.error('SOUNDS', name, error);
    }
  }
}

export const Sounds = new SoundEffects();
