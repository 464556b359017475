import { useEffect } from 'react';
import { AccessibilityInfo } from 'react-native';

/** Words for screen readers alone, said when they change. */
export function Announcement({ text }: { text: string }) {
  useEffect(() => {
    if (text) AccessibilityInfo.announceForAccessibility(text);
  }, [text]);
  return null;
}
