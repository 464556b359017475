import type { CoachRecord } from 'contract';
import { observable, observableRef, runInAction } from 'mobx';
import { BaseState } from '../base';
import { Coach } from './Coach';

/** The coaches that lists and coach pages show; the user's own profiles are with the user. */
export class CoachesState extends BaseState {
  @observableRef accessor coaches: readonly Coach[] = [];
  /** When a list was asked for last, in Unix seconds. */
  @observable accessor lastRetrieved = 0;

  getByCoachId(id: number): Coach | undefined {
    return this.coaches.find((coach) => coach.id === id);
  }

  /** Takes over records of the server; a held coach stays the same object. With `replaceAll` the others go. */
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
