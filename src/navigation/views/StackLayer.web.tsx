import { type FocusEvent, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { OnTopProvider } from '~/components/base/OnTopContext';
import type { StackLayerProps } from './StackLayer';

/** A page whose title is loaded first may take so long to say it. */
const LATE = 600;

/** The focus is nowhere within the page, only around it, or on another that has just been covered. */
function isFocusLost(page: HTMLElement): boolean {
  const focused = document.activeElement;
  return !focused || focused.contains(page) || focused.closest('[inert]') !== null;
}

/**
 * Browsers lead the Tab key through covered pages unless those are inert. The focus follows the top page: to its title
 * when it opens, which screen readers then say, and back to where it was when the page shows again.
 */
export function StackLayer({ isOnTop, isPage, name, style, children }: StackLayerProps) {
  const layer = useRef<HTMLElement>(null);
  const place = useRef<HTMLElement>(null);
  useEffect(() => {
    const page = layer.current!;
    if (!isOnTop || !isFocusLost(page)) return undefined;
    if (place.current?.isConnected) return place.current.focus({ preventScroll: true });
    const find = (selector: string) => page.querySelector<HTMLElement>(selector);
    const enter = () => {
      const goal = name ? page : (find('main:not([inert])') ?? find('h1, h2') ?? page);
      goal.tabIndex = -1;
      goal.focus({ preventScroll: true });
    };
    enter();
    const timer = setTimeout(() => document.activeElement === page && enter(), LATE);
    return () => clearTimeout(timer);
  }, [isOnTop, name]);

  const browserOnly = {
    ...(isPage && { role: 'main', 'aria-label': name, dataSet: { page: name ?? '' } }),
    ref: layer,
    inert: !isOnTop,
    onFocus: ({ target }: FocusEvent<HTMLElement>) => (place.current = target),
  };
  return (
    <View style={style} aria-hidden={!isOnTop} {...(browserOnly as object)}>
      <OnTopProvider isOnTop={isOnTop}>{children}</OnTopProvider>
    </View>
  );
}
