import { ALL_CONTENT_REACTIONS, type ContentReaction } from 'contract';
import { observable, observableRef } from 'mobx';
import { scale } from '~/common/scaling';

export const BAND_WIDTH = scale(46);
const LONG_PRESS = 300;
/** Tolerance for the jitter of a resting finger, in points. */
const SLOP = 8;

interface Point {
  x: number;
  y: number;
}

interface Host {
  /** The control's top left corner in the window, which is also where the bar's bands begin. */
  measure(report: (origin: Point) => void): void;
  onTap(): void;
  onPick(reaction: ContentReaction): void;
}

/** The gestures of one reaction control: a tap, or a long press that opens the picker, a slide and a release. */
export class ReactionPicker {
  /** "sliding" while the finger that opened it is down; "open" when it waits for another touch. */
  @observable accessor phase: 'closed' | 'sliding' | 'open' = 'closed';
  @observable accessor highlighted: ContentReaction | undefined = undefined;
  @observableRef accessor origin: Point = { x: 0, y: 0 };

  private readonly host: Host;
  private start: Point = { x: 0, y: 0 };
  private hasMoved = false;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(host: Host) {
    this.host = host;
  }

  press(point: Point): void {
    this.start = point;
    this.hasMoved = false;
    if (this.phase === 'closed') this.timer = setTimeout(() => this.show('sliding'), LONG_PRESS);
  }

  move({ x, y }: Point): void {
    this.hasMoved ||= Math.hypot(x - this.start.x, y - this.start.y) > SLOP;
    if (!this.hasMoved) return;
    // Moving before the long press is scrolling.
    if (this.phase === 'closed') clearTimeout(this.timer);
    else this.highlight(x);
  }

  highlight(x: number): void {
    const band = Math.floor((x - this.origin.x) / BAND_WIDTH);
    this.highlighted = ALL_CONTENT_REACTIONS[Math.min(Math.max(band, 0), ALL_CONTENT_REACTIONS.length - 1)];
  }

  release(): void {
    if (this.highlighted) return this.pick(this.highlighted);
    if (this.phase === 'closed' && !this.hasMoved) this.host.onTap();
    this.interrupt();
  }

  /** The touch ended without a choice. An open picker stays, and waits for a tap. */
  interrupt(): void {
    clearTimeout(this.timer);
    this.highlighted = undefined;
    if (this.phase === 'sliding') this.phase = 'open';
  }

  /** Measures again, since the list may have scrolled. */
  show(phase: 'sliding' | 'open'): void {
    clearTimeout(this.timer);
    this.hasMoved = false;
    this.host.measure((origin) => (this.origin = origin));
    this.phase = phase;
  }

  pick(reaction: ContentReaction): void {
    this.close();
    this.host.onPick(reaction);
  }

  readonly close = (): void => {
    this.interrupt();
    this.phase = 'closed';
  };
}
