import type { CoachRecord } from 'contract';
import { observable, observableRef, runInAction } from 'mobx';
import { BaseState } from '../base';
import { Coach } from './Coach';

/** The coaches shown in lists and on coach pages. The user's own profiles are in the user state. */
export class CoachesState extends BaseState {
  @observableRef accessor coaches: readonly Coach[] = [];
  /** When a list was last requested, in Unix seconds. */
  @observable accessor lastRetrieved = 0;

  getByCoachId(id: number): Coach | undefined {
    return this.coaches.find((coach) => coach.id === id);
  }

  /** Merges server records. Cached coaches keep their identity; `replaceAll` drops all others. */
  merge(records: readonly CoachRecord[], replaceAll = false): Coach[] {
    const before = new Map(this.coaches.map((coach) => [coach.id, coach]));
    return runInAction(() => {
      const found = records.map(
        (record) => before.get(record.id)?.parseJson(record) ?? new Coach(this.states, record),
      );
      const others = replaceAll ? [] : this.coaches.filter((coach) => !found.includes(coach));
      this.coaches = [...others, ...found];
      return found;
    });
  }

  override async reset(): Promise<void> {
    runInAction(() => {
      this.coaches = [];
      this.lastRetrieved = 0;
    });
  }
}
