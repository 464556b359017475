import { compareStructural, computed, observable } from 'mobx';

/** Lets views follow the time. */
class Clock {
  /** Unix seconds, updated on every ping. */
  @observable accessor seconds = Math.floor(Date.now() / 1000);

  /**
   * Returns a value that depends on the current time, such as "5 minutes ago". Its observers update only once
   * the value changes, not on every ping.
   */
  follow<T>(compute: () => T): T {
    const value = () => {
      void this.seconds;
      return compute();
    };
    return computed(value, { equals: compareStructural }).get();
  }
}

export const clock = new Clock();
