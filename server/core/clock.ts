/** The server's only time source. Tests and seeding set it, and jobs run with it set to their due time. */
let ahead = 0;
let pausedAt: number | null = null;

const nowMs = () => pausedAt ?? Date.now() + ahead;

export const clock = {
  nowMs,
  /** Unix seconds. */
  now: () => Math.floor(nowMs() / 1000),

  set(ms: number): void {
    ahead = ms - Date.now();
    if (pausedAt != null) pausedAt = ms;
  },
  pause(): void {
    pausedAt ??= nowMs();
  },
  resume(): void {
    if (pausedAt != null) ahead = pausedAt - Date.now();
    pausedAt = null;
  },
  reset(): void {
    ahead = 0;
    pausedAt = null;
  },
  /** For seeding: runs `act`, then undoes any changes that it made to the clock. */
  async restoreAfter<T>(act: () => Promise<T>): Promise<T> {
    const before = [ahead, pausedAt] as const;
    try {
      return await act();
    } finally {
      [ahead, pausedAt] = before;
    }
  },
  during<T>(ms: number, act: () => T): T {
    const before = pausedAt;
    pausedAt = ms;
    try {
      return act();
    } finally {
      pausedAt = before;
    }
  },
};
