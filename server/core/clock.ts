/** The only clock. Tests and the demo world move it; a job runs at the moment it was due. */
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
  /** For playing a world: whatever `act` does to the clock, afterwards it shows the time it would show anyway. */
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
