import { type FocusEvent, useEffect, useRef } from 'react';
import { View } from 'react-native';
import type { StackLayerProps } from './StackLayer';

/** A page whose title is loaded first may take so long to say it. */
const LATE = 600;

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
    if (!isOnTop || !isFocusLost()) return undefined;
    if (place.current?.isConnected) return place.current.focus({ preventScroll: true });
    const page = layer.current!;
    const enter = () => {
      const title = saysTitle ? page.querySelector<HTMLElement>('h1, h2') : null;
      const goal = title ?? page;
      goal.tabIndex = -1;
      goal.focus({ preventScroll: true });
    };
    enter();
    const timer = setTimeout(() => document.activeElement === page && enter(), LATE);
    return () => clearTimeout(timer);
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
