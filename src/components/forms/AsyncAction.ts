import { observable } from 'mobx';
import { useState } from 'react';

/**
 * Runs one async task at a time and exposes its busy flag.
 *
 *     readonly leave = new AsyncAction(async () => { … });
 *     <Button label={…} {...this.leave.button()} />
 */
export class AsyncAction<Args extends unknown[] = []> {
  @observable accessor isBusy = false;
  private readonly task: (...args: Args) => unknown;

  constructor(task: (...args: Args) => unknown) {
    this.task = task;
  }

  /** Does nothing while an earlier run is pending, so a double tap sends one request. */
  readonly run = async (...args: Args): Promise<void> => {
    if (this.isBusy) return;
    this.isBusy = true;
    try {
      await this.task(...args);
    } finally {
      this.isBusy = false;
    }
  };

  /** Props for the button that starts the task. */
  button(...args: Args): { isBusy: boolean; onPress: () => Promise<void> } {
    return { isBusy: this.isBusy, onPress: () => this.run(...args) };
  }
}

/** The action of an observer component. Where lists recycle their rows, give the component a key. */
export const useAsyncAction = (): AsyncAction<[task: () => unknown]> =>
  useState(() => new AsyncAction<[task: () => unknown]>((task) => task()))[0];
