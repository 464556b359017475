import { observable, runInAction } from 'mobx';
import type { ComponentRef } from 'react';
import { Keyboard, type KeyboardEvent, Platform, type View } from 'react-native';

const IS_IPHONE = Platform.OS === 'ios';
/** iOS fires keyboard events before the keyboard moves, Android only afterwards. */
const [SHOWN, HIDDEN] = IS_IPHONE
  ? (['keyboardWillShow', 'keyboardWillHide'] as const)
  : (['keyboardDidShow', 'keyboardDidHide'] as const);

/**
 * The height that the keyboard covers at the bottom of a view. Zero on Android, where the root view avoids
 * it.
 */
export class KeyboardSpace {
  @observable accessor height = 0;
  /** On Android: the keyboard, not the system navigation bar, is below the view. */
  @observable accessor isBelow = false;
  private readonly view: { current: ComponentRef<typeof View> | null };
  private listeners: { remove(): void }[] = [];

  constructor(view: { current: ComponentRef<typeof View> | null }) {
    this.view = view;
  }

  follow(onShow: () => void): void {
    this.listeners = [
      Keyboard.addListener(SHOWN, (event) => {
        if (IS_IPHONE) this.measure(event);
        else this.isBelow = true;
        onShow();
      }),
      Keyboard.addListener(HIDDEN, () =>
        runInAction(() => {
          this.height = 0;
          this.isBelow = false;
        }),
      ),
    ];
  }

  stop(): void {
    for (const listener of this.listeners) listener.remove();
  }

  private measure({ endCoordinates }: KeyboardEvent): void {
    this.view.current?.measureInWindow(
      (_x, y, _width, height) => (this.height = Math.max(0, y + height - endCoordinates.screenY)),
    );
  }
}
