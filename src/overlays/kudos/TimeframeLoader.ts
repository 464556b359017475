import { actionBound, observableRef } from 'mobx';
import { Loader } from '~/common/loading';
import { type Timeframe, timeframeOptions } from './timeframes';

type Load<Value> = (timeframe: string) => ReturnType<ConstructorParameters<typeof Loader<Value>>[0]['load']>;

/** Loads the figures of the selected timeframe. Those of the previous one are dropped as soon as it changes. */
export class TimeframeLoader<Value> extends Loader<Value> {
  readonly timeframes = timeframeOptions();
  @observableRef accessor timeframe: Timeframe;

  constructor(load: Load<Value>, initialValue?: string) {
    super({ load: () => load(this.timeframe.value) });
    this.timeframe = this.find(initialValue);
  }

  /** This month for a value that is not on offer, such as that of an old notification. */
  find(value: string | undefined): Timeframe {
    return this.timeframes.find((option) => option.value === value) ?? this.timeframes[0]!;
  }

  @actionBound select(value: string): void {
    this.timeframe = this.find(value);
    void this.reload();
  }
}
