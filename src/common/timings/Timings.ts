import { observable, observableRef, runInAction } from 'mobx';
import { maskSecrets } from '../logging';
import { LocalsStorage, LocalsStorageKeys } from '../storage';
import type { PerformanceMark } from './PerformanceMarks';

export const DEV_SORT_TYPES = { Duration: 'duration', Event: 'event', Time: 'time' } as const;
export type DevSortType = (typeof DEV_SORT_TYPES)[keyof typeof DEV_SORT_TYPES];

/** Shorter durations, in milliseconds, are not recorded. */
const NOTEWORTHY = 10;
/** When the list reaches this length, the older half is dropped. */
const FULL = 2000;

const ORDER: Record<DevSortType, (a: PerformanceMark, b: PerformanceMark) => number> = {
  duration: (a, b) => b.duration - a.duration,
  event: (a, b) => (a.name === b.name ? a.startTime - b.startTime : a.name < b.name ? -1 : 1),
  time: (a, b) => a.startTime - b.startTime,
};

const ignore = () => {};

/** The durations of named operations. The developer tools show the list and toggle recording. */
class TimingList {
  /** Null until the stored setting is read. Until then, everything is recorded. */
  @observable accessor isTrackTiming: boolean | null = null;
  @observableRef accessor entries: readonly PerformanceMark[] = [];
  /** A non-observable copy of `isTrackTiming`, because every render reads it and must not observe it. */
  isOn = true;

  async init(): Promise<void> {
    this.switchTo(LocalsStorage.peek(LocalsStorageKeys.DevTimings) === 1);
  }

  /** Starts a measurement. Call the returned function to end it. */
  mark(label: string): () => void {
    if (!this.isOn) return ignore;
    const startTime = performance.now();
    return () => {
      const duration = performance.now() - startTime;
      if (this.isOn && duration >= NOTEWORTHY) this.add(label, 'mark', startTime, duration);
    };
  }

  /** Records a duration measured elsewhere, even when recording is off. */
  manualTrack(label: string, startTime: number, duration: number): void {
    this.add(label, 'manual', startTime, duration);
  }

  async toggleTrackTimings(): Promise<void> {
    this.switchTo(!this.isOn);
    LocalsStorage.put(LocalsStorageKeys.DevTimings, this.isOn ? 1 : 0);
  }

  sortBy(kind: DevSortType): void {
    runInAction(() => (this.entries = this.entries.toSorted(ORDER[kind])));
  }

  reset(): void {
    runInAction(() => (this.entries = []));
  }

  private switchTo(on: boolean): void {
    this.isOn = on;
    runInAction(() => (this.isTrackTiming = on));
  }

  private add(label: string, entryType: string, startTime: number, duration: number): void {
    const entry = { name: maskSecrets(label), entryType, startTime, duration: Math.round(duration) };
    // Deferred, because observable state must not change during a render.
    queueMicrotask(() =>
      runInAction(() => {
        const kept =
          this.entries.length < FULL ? this.entries : this.entries.toSorted(ORDER.time).slice(FULL / 2);
        this.entries = [...kept, entry];
      }),
    );
  }
}

export const Timings = new TimingList();
