/** Acts once a burst of calls is over. One that does not end is cut from time to time. */
export class Burst {
  private readonly act: () => unknown;
  private readonly wait: number;
  private readonly longest: number;
  private timer?: ReturnType<typeof setTimeout>;
  private since = 0;

  /** Times in milliseconds. */
  constructor(act: () => unknown, wait: number, longest: number) {
    this.act = act;
    this.wait = wait;
    this.longest = longest;
  }

  call(): void {
    const now = Date.now();
    if (this.timer === undefined) this.since = now;
    clearTimeout(this.timer);
    const wait = Math.max(0, Math.min(this.wait, this.since + this.longest - now));
    this.timer = setTimeout(() => {
      this.timer = undefined;
      this.act();
    }, wait);
  }
}
