export interface PerformanceMark {
  name: string;
  entryType: string;
  /** In milliseconds since startup. */
  startTime: number;
  duration: number;
}

const started = new Map<string, number>();

/** Measures durations between named start and stop marks. */
export const PerformanceMarks = {
  mark(name: string): void {
    started.set(name, performance.now());
  },

  /** Undefined when no mark of this name is open. */
  stop(name: string): PerformanceMark | undefined {
    const startTime = started.get(name);
    if (startTime === undefined) return undefined;
    started.delete(name);
    return { name, entryType: 'mark', startTime, duration: performance.now() - startTime };
  },
};
