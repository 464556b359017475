import { useEffect } from 'react';
import { AccessibilityInfo } from 'react-native';

/** A live region: screen readers announce the text when it changes. */
export function Announcement({ text }: { text: string }) {
  useEffect(() => {
    if (text) AccessibilityInfo.announceForAccessibility(text);
  }, [text]);
  return null;
}
