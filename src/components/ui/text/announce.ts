import { use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { AccessibilityInfo } from 'react-native';
import { OnTopContext } from '../../base/OnTopContext';

/**
 * Has a phone's screen reader say what has just appeared: iOS has no live regions. Does nothing in browsers, which read
 * views with the role `alert` or `status` by themselves.
 */
export const announce = (text: string) => AccessibilityInfo.announceForAccessibility(text);

/**
 * Announces the text when it changes, and unless `isKnown` when it appears. What another page or tab covers is silent, as
 * live regions in browsers are.
 */
export function useAnnouncement(text: string | undefined, isKnown = false): void {
  const isOnTop = use(OnTopContext);
  const last = useRef(isKnown ? text : undefined);
  const follow = useEffectEvent(() => {
    if (text && text !== last.current && isOnTop) announce(text);
    last.current = text;
  });
  useEffect(() => follow(), [text]);
}

/** Announces a page that opens, by the first title that it has. */
export function PageAnnouncement({ title }: { title: string | undefined }) {
  const [first, setFirst] = useState(title);
  if (!first && title) setFirst(title);
  useAnnouncement(first);
  return null;
}
