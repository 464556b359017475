/*
 * Wraps a method so that each call is measured under one label, fixed when the class is defined.
 * Results and errors pass through unchanged, and a call that fails adds no entry because its
 * measurement is never ended.
 */
import { Timings } from './Timings';

/** Times a method that returns a promise: `@asyncTime()` or `@asyncTime('STATES: meets.merge')`. */
export function asyncTime(label?: string) {
  return <This, Args extends unknown[], Result>(
    method: (this: This, ...args: Args) => Promise<Result>,
    { name }: ClassMethodDecoratorContext,
  ) => {
    const text = label ?? `SERVICE (async): ${String(name)}`;
    const timed = async (work: () => Promise<Result>) => {
      const end = Timings.mark(text);
      const result = await work();
      end();
      return result;
    };
    return function (this: This, ...args: Args): Promise<Result> {
      // Read at each call, so switching takes effect at once. When off, the method's own promise
      // is returned.
      return Timings.isOn ? timed(() => method.apply(this, args)) : method.apply(this, args);
    };
  };
}

/** Times a synchronous method. */
export function time(label?: string) {
  return <This, Args extends unknown[], Result>(
    method: (this: This, ...args: Args) => Result,
    { name }: ClassMethodDecoratorContext,
  ) => {
    const text = label ?? `SERVICE: ${String(name)}`;
    return function (this: This, ...args: Args): Result {
      const end = Timings.mark(text);
      const result = method.apply(this, args);
      end();
      return result;
    };
  };
}
