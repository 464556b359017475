/** The server's only time source. Tests and seeding set it, and jobs run with it set to their due time. */
let ahead = 0;
let standing: number | null = null;

const nowMs = () => standing ?? Date.now() + ahead;

export const clock = {
  nowMs,
  /** Unix seconds. */
  now: () => Math.floor(nowMs() / 1000),

  set(ms: number): void {
    ahead = ms - Date.now();
    if (standing != null) standing = ms;
  },
  pause(): void {
    standing ??= nowMs();
  },
  resume(): void {
    if (standing != null) ahead = standing - Date.now();
    standing = null;
  },
  reset(): void {
    ahead = 0;
    standing = null;
  },
  /** For seeding: runs `act`, then undoes any changes that it made to the clock. */
  async lend<T>(act: () => Promise<T>): Promise<T> {
    const before = [ahead, standing] as const;
    try {
      return await act();
    } finally {
      [ahead, standing] = before;
    }
  },
  during<T>(ms: number, act: () => T): T {
    const before = standing;
    standing = ms;
    try {
      return act();
    } finally {
      standing = before;
    }
  },
};
