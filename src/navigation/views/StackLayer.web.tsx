import { type FocusEvent, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { OnTopProvider } from '~/components/base/OnTopContext';
import { keepFocus } from './browser/keepFocus';
import type { StackLayerProps } from './StackLayer';

/** How long to wait for a page whose title has to load first. */
const LATE = 600;

/** The focus is outside the page: on an ancestor, or on a page that has just been covered. */
function isFocusLost(page: HTMLElement): boolean {
  const focused = document.activeElement;
  return !focused || focused.contains(page) || focused.closest('[inert]') !== null;
}

/**
 * Covered pages are made inert, or the Tab key would move through them. The focus follows the top page: it
 * moves to the title on opening, for screen readers to announce, and is restored when the page is uncovered.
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

  useEffect(() => (isOnTop && isPage ? keepFocus(layer.current!) : undefined), [isOnTop, isPage]);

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
