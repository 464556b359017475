import { useLayoutEffect, useRef } from 'react';

const OFF = { onPress() {}, onLongPress: undefined, tabIndex: -1 } as const;

/**
 * A button with the `disabled` attribute loses the focus, and screen readers their place: after each save, since a busy
 * button is disabled too. So the control is only marked as disabled, and ignores presses.
 */
export function useDisabled(isDisabled: boolean) {
  const control = useRef<HTMLElement>(null);
  useLayoutEffect(() => {
    if (!isDisabled) return undefined;
    const element = control.current!;
    element.setAttribute('aria-disabled', 'true');
    return () => element.removeAttribute('aria-disabled');
  }, [isDisabled]);
  return { ref: control as never, ...(isDisabled && OFF) };
}
