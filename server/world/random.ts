/** The same seed gives the same world. */
export class Random {
  private state: number;

  constructor(seed: string) {
    this.state = 2166136261;
    for (const letter of seed) this.state = Math.imul(this.state ^ letter.codePointAt(0)!, 16777619);
  }

  /** A number in [0, 1), by the mulberry32 algorithm. */
  next(): number {
    this.state = (this.state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(this.state ^ (this.state >>> 15), 1 | this.state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  }

  /** An integer in [0, end). */
  below = (end: number) => Math.floor(this.next() * end);
  between = (from: number, to: number) => from + this.below(to - from + 1);
  chance = (share: number) => this.next() < share;
  pick = <T>(list: readonly T[]): T => list[this.below(list.length)]!;

  /** A random sample of up to `count` distinct items. */
  some<T>(list: readonly T[], count: number): T[] {
    const rest = [...list];
    const chosen: T[] = [];
    while (chosen.length < count && rest.length) chosen.push(rest.splice(this.below(rest.length), 1)[0]!);
    return chosen;
  }
}
