import type { NetworkFaults } from './devices';

/** The same seed gives the same actions and network faults, though not the same timing. */
export function seeded(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

/** With `hangs`, this share of requests reaches the server a second late. */
export function fuzz(seed: number, { hangs = 0 } = {}) {
  const random = seeded(seed);
  const pause = (most: number) => new Promise((go) => setTimeout(go, random() * most));
  const strays: Promise<unknown>[] = [];
  /** Requests and responses get dropped, delayed and duplicated. */
  const networkFaults: NetworkFaults = async (send) => {
    const luck = random();
    if (luck < 0.1) throw new TypeError('Network request failed');
    if (luck < 0.2) strays.push(send().catch(() => {}));
    if (hangs && random() < hangs) await new Promise((go) => setTimeout(go, 1000));
    await pause(luck < 0.5 ? 40 : 0);
    const reply = await send();
    await pause(luck < 0.5 ? 40 : 0);
    if (luck > 0.9) throw new TypeError('Network request failed');
    return reply;
  };
  return {
    random,
    pause,
    networkFaults,
    pick: <T>(all: readonly T[]) => all[Math.floor(random() * all.length)]!,
    /** Resolves once the duplicated requests have arrived. */
    calm: () => Promise.all(strays),
  };
}
