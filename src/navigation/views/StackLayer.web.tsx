import { type FocusEvent, useEffect, useRef } from 'react';
import { View } from 'react-native';
import type { StackLayerProps } from './StackLayer';

/** The focus is nowhere, or on a page that has just been covered. */
const isFocusLost = () =>
  document.activeElement === document.body || document.activeElement?.closest('[inert]') != null;

/**
 * Browsers lead the Tab key through covered pages unless those are inert. The focus follows the top page: to its title
 * when it opens, which screen readers then say, and back to where it was when the page shows again.
 */
export function StackLayer({ isOnTop, saysTitle, style, children }: StackLayerProps) {
  const layer = useRef<HTMLElement>(null);
  const place = useRef<HTMLElement>(null);
  useEffect(() => {
    if (!isOnTop || !isFocusLost()) return;
    const held = place.current?.isConnected ? place.current : null;
    const title = saysTitle ? layer.current!.querySelector<HTMLElement>('h1, h2') : null;
    const goal = held ?? title ?? layer.current!;
    if (!held) goal.tabIndex = -1;
    goal.focus({ preventScroll: true });
  }, [isOnTop, saysTitle]);

  const browserOnly = {
    ref: layer,
    inert: !isOnTop,
    onFocus: ({ target }: FocusEvent<HTMLElement>) => (place.current = target),
  };
  return (
    <View style={style} aria-hidden={!isOnTop} {...(browserOnly as object)}>
      {children}
    </View>
  );
}
