/** Runs an action immediately, and once more at the end of the interval if it was called again meanwhile. */
export class Throttler {
  private readonly act: () => unknown;
  private readonly interval: number;
  private timer?: ReturnType<typeof setTimeout>;
  private isPending = false;

  constructor(act: () => unknown, interval: number) {
    this.act = act;
    this.interval = interval;
  }

  call(): void {
    this.isPending = true;
    if (this.timer === undefined) this.flush();
  }

  /** Runs a pending call now. */
  flush(): void {
    if (!this.isPending) return;
    this.isPending = false;
    clearTimeout(this.timer);
    this.timer = setTimeout(() => {
      this.timer = undefined;
      this.flush();
    }, this.interval);
    this.act();
  }
}
