/** Runs an action once for many calls in a row. */
export class Debouncer {
  private readonly act: () => unknown;
  private readonly wait: number;
  private readonly longest: number;
  private timer?: ReturnType<typeof setTimeout>;
  private since = 0;

  /**
   * Runs `act` after `wait` milliseconds without a call, and at most `longest` after the first call. Without
   * `longest`, later calls do not postpone it.
   */
  constructor(act: () => unknown, wait: number, longest = wait) {
    this.act = act;
    this.wait = wait;
    this.longest = longest;
  }

  call(): void {
    const isWaiting = this.timer !== undefined;
    if (isWaiting && this.longest === this.wait) return;
    const now = Date.now();
    if (!isWaiting) this.since = now;
    clearTimeout(this.timer);
    const wait = Math.max(0, Math.min(this.wait, this.since + this.longest - now));
    this.timer = setTimeout(() => {
      this.timer = undefined;
      this.act();
    }, wait);
  }

  cancel(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
  }
}
