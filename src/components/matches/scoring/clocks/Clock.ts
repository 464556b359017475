import { actionBound, observable } from 'mobx';
import { Sounds } from '~/common/device';

const TICK = 100;
const DEFAULT_DURATION = 30 * 60_000;

const pad = (value: number) => String(Math.floor(value)).padStart(2, '0');

/** Counts up. The time comes from the device clock, so ticks that are late or skipped in the background lose nothing. */
export class Stopwatch {
  @observable accessor isRunning = false;
  @observable accessor elapsed = 0;
  private startedAt = 0;
  private timer?: ReturnType<typeof setInterval>;

  /** "61:05.25" */
  get text(): string {
    const { elapsed } = this;
    return `${pad(elapsed / 60_000)}:${pad((elapsed / 1000) % 60)}.${pad((elapsed % 1000) / 10)}`;
  }

  @actionBound start(): void {
    if (this.isRunning) return;
    this.isRunning = true;
    this.startedAt = Date.now() - this.elapsed;
    this.timer = setInterval(() => this.tick(), TICK);
  }

  @actionBound stop(): void {
    this.isRunning = false;
    clearInterval(this.timer);
  }

  @actionBound reset(): void {
    this.stop();
    this.elapsed = 0;
  }

  protected tick(): void {
    this.elapsed = Date.now() - this.startedAt;
  }
}

/** A stopwatch that shows what is left of a duration, and rings once at the end. */
export class Countdown extends Stopwatch {
  @observable private accessor duration = DEFAULT_DURATION;

  get remaining(): number {
    return Math.max(0, this.duration - this.elapsed);
  }

  /** Whole hours, minutes and seconds. */
  get parts(): [number, number, number] {
    const seconds = Math.floor(this.remaining / 1000);
    return [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60];
  }

  override get text(): string {
    const { parts } = this;
    return parts
      .slice(parts[0] ? 0 : 1)
      .map(pad)
      .join(':');
  }

  @actionBound setDuration(milliseconds = DEFAULT_DURATION): void {
    this.reset();
    this.duration = milliseconds;
  }

  protected override tick(): void {
    super.tick();
    if (this.remaining > 0) return;
    this.stop();
    void Sounds.play('ding_sound');
  }
}
