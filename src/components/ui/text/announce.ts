import { useEffect } from 'react';
import { AccessibilityInfo } from 'react-native';

/**
 * Has a phone's screen reader say what has just appeared: iOS has no live regions. Does nothing in browsers, which read
 * views with the role `alert` or `status` by themselves.
 */
export const announce = (text: string) => AccessibilityInfo.announceForAccessibility(text);

/** Announces the text when it appears or changes. */
export function useAnnouncement(text: string | undefined): void {
  useEffect(() => {
    if (text) announce(text);
  }, [text]);
}
