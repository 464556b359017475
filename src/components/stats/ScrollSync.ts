interface Scroller {
  scrollTo(options: { x: number; animated: boolean }): void;
}

/** For this long after a scroll event, the events of the other views are echoes of it. In milliseconds. */
const ECHO_TIME = 150;

/** Keeps horizontal scroll views at the same offset. */
export class ScrollSync {
  private readonly scrollers = new Set<Scroller>();
  private x = 0;
  private leader?: Scroller;
  private lastScrollTime = 0;

  /** Returns a function that unregisters the scroller. */
  add(scroller: Scroller): () => void {
    this.scrollers.add(scroller);
    return () => void this.scrollers.delete(scroller);
  }

  /** For a view that was laid out after the others had scrolled. */
  align(scroller: Scroller): void {
    if (this.x) scroller.scrollTo({ x: this.x, animated: false });
  }

  onScroll(scroller: Scroller, x: number): void {
    const now = Date.now();
    const isEcho = scroller !== this.leader && now - this.lastScrollTime < ECHO_TIME;
    if (isEcho || x === this.x) return;
    this.x = x;
    this.leader = scroller;
    this.lastScrollTime = now;
    for (const other of this.scrollers) if (other !== scroller) other.scrollTo({ x, animated: false });
  }
}
