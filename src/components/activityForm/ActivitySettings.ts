import type { Meet, settings } from '~/stores/meets';

/** The settings that the shared row groups edit in place. Draft meets and draft schedules both fit. */
export type ActivitySettings = Pick<Meet, keyof typeof settings>;

/** The props of a controlled row. */
export interface ValueProps<Value> {
  value: Value;
  onChange: (value: Value) => void;
}
