/*
 * Holds the cached schedules in memory and mirrors them to local storage. Records from the server
 * enter through `merge`, which matches them by id, and `remove` takes schedules out; both finish
 * with a save. At a restart `offlineLoad` rebuilds the models from that copy.
 */
import { observableRef, runInAction } from 'mobx';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { time } from '~/common/timings';
import { BaseState, type Wire } from '../base';
import { Schedule } from './Schedule';

export class SchedulesState extends BaseState {
  /** Unique by id. Replaced when a schedule is added or removed. */
  @observableRef accessor schedules: readonly Schedule[] = [];
  /** The schedule that is being created or edited. */
  @observableRef accessor draftSchedule: Schedule | null = null;

  getByScheduleId(id: string): Schedule | undefined {
    return this.schedules.find((schedule) => schedule.id === id);
  }

  /** A cached schedule keeps its identity, and is updated only if its hash has changed or `force` is set. */
  @time('STATES: schedules.merge')
  merge(records: readonly (Wire | null)[] | null | undefined, force = false): Schedule[] {
    const merged = runInAction(() => {
      const held = new Map(this.schedules.map((schedule) => [schedule.id, schedule]));
      const found = (records ?? [])
        .filter((record) => record !== null)
        .map((record) => {
          let schedule = held.get(record.id);
          if (!schedule) schedule = new Schedule(this.states, record);
          else if (force || (record.hash && record.hash !== schedule.hash)) schedule.parseJson(record);
          // Stored at once, so an id that occurs twice in `records` gives one schedule and not
          // two.
          held.set(schedule.id, schedule);
          return schedule;
        });
      // The map starts from the current list and can only grow, so a different size means an
      // addition. Plain updates keep the same array.
      if (held.size !== this.schedules.length) this.schedules = [...held.values()];
      return found;
    });
    void this.offlineSave();
    return merged;
  }

  remove(gone: (schedule: Schedule) => boolean): void {
    runInAction(() => (this.schedules = this.schedules.filter((schedule) => !gone(schedule))));
    void this.offlineSave();
  }

  override async reset(): Promise<void> {
    runInAction(() => (this.schedules = []));
  }

  override async offlineSave(): Promise<void> {
    // Schedules without a hash are not written, and so do not survive a restart.
    Storage.locals.saveCopy(LocalsStorageKeys.SchedulesState, () => ({
      schedules: this.schedules.filter(({ hash }) => hash).map((schedule) => schedule.toJSON()),
    }));
  }

  @time('STATES: schedule.offlineLoad')
  override offlineLoad(): Promise<void> {
    this.restore<{ schedules?: Wire[] }>(LocalsStorageKeys.SchedulesState, ({ schedules }) => {
      if (!schedules) return;
      const rebuilt = this.restored(Schedule, schedules);
      runInAction(() => (this.schedules = rebuilt));
    });
    return super.offlineLoad();
  }
}
