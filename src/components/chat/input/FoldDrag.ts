import { observable } from 'mobx';
import { verticalScale, window } from '~/common/scaling';

/** A drag must start this far above the open area; nearer ones belong to the input row. */
const RUN_UP = verticalScale(40);

/** Follows a finger that pushes the keyboard's area or the drawer down, as iOS users expect. */
export class FoldDrag {
  /** Overrides the area's height while the finger is in it. */
  @observable accessor height: number | null = null;
  private startY?: number;
  private lastY?: number;
  private isMovingUp = false;

  move(pageY: number, openHeight: number): void {
    if (!openHeight) return;
    const top = window.height - openHeight;
    this.startY ??= pageY;
    if (this.lastY !== undefined && pageY !== this.lastY) this.isMovingUp = pageY < this.lastY;
    this.lastY = pageY;
    if (this.startY < top - RUN_UP) this.height = pageY > top ? Math.max(0, window.height - pageY) : null;
  }

  /** True if the area should collapse. */
  release(): boolean {
    const shouldFold = this.height !== null && !this.isMovingUp;
    this.height = null;
    this.startY = this.lastY = undefined;
    this.isMovingUp = false;
    return shouldFold;
  }
}
